#pragma once

#include "services/panelmanager/IVehicleView.h"
#include "vehicles/physics/UIVehicleControlType.h"
#include "vehicles/vehicle/VehiclePrototype.h"

namespace Vontra::Zan::Mission::Hud {

/// The controls of a car, a motorcycle or a bicycle.
class ICarView : public virtual IVehicleView {
public:
    /// How the player wants to steer.
    virtual void SetControllType(UIVehicleControlType type) = 0;
    virtual void SetVehicleControlPanel(VehiclePrototype vehiclePrototype) = 0;
};

}  // namespace Vontra::Zan::Mission::Hud

namespace Vontra {
using namespace Zan::Mission::Hud;
}
