#pragma once

#include "core/container/Bean.h"

namespace Vontra::Zan::Common::PanelManager::UI {

/// What a screen does, beside the view that shows it. See BaseUIController.
class IUIController : public virtual IBean {
public:
    virtual void OnOpen() = 0;
    virtual void OnClose() = 0;
    virtual void OnFocus() = 0;
    virtual void OnFocusLost() = 0;
    virtual void OnClosedByBackButton() = 0;
};

}  // namespace Vontra::Zan::Common::PanelManager::UI

namespace Vontra {
using namespace Zan::Common::PanelManager::UI;
}
