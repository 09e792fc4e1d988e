#pragma once

#include "services/panelmanager/IVehicleView.h"
#include "vehicles/physics/UIVehicleControlType.h"

namespace Vontra::Zan::Mission::Hud {

class ITankUIController : public virtual IVehicleUIController {
public:
    /// How the player wants to steer.
    virtual void SetControllType(UIVehicleControlType type) = 0;
};

}  // namespace Vontra::Zan::Mission::Hud

namespace Vontra {
using namespace Zan::Mission::Hud;
}
