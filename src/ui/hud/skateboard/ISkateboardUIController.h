#pragma once

#include "services/panelmanager/IUIController.h"
#include "ui/hud/InteractButtonType.h"

namespace Vontra::Zan::Mission::Hud {

class ISkateboardUIController : public virtual IUIController {
public:
    virtual void ToggleInteractButton(bool status) = 0;
    virtual void ChangeInteractButtonType(InteractButtonType newType) = 0;
};

}  // namespace Vontra::Zan::Mission::Hud

namespace Vontra {
using namespace Zan::Mission::Hud;
}
