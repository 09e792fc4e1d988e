#pragma once

#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Mission::Hud {

class IYouDiedView : public virtual IView {
public:
    virtual void OpenForArrest() = 0;  ///< the police led him away
};

}  // namespace Vontra::Zan::Mission::Hud

namespace Vontra {
using namespace Zan::Mission::Hud;
}
