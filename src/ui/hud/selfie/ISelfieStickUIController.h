#pragma once

#include "services/panelmanager/IUIController.h"

namespace Vontra::Zan::Mission::Hud {

class ISelfieStickUIController : public virtual IUIController {
public:
    virtual void OpenView() = 0;
    virtual void CloseView() = 0;
};

}  // namespace Vontra::Zan::Mission::Hud

namespace Vontra {
using namespace Zan::Mission::Hud;
}
