#include "ui/hud/vehicles/ICarUIController.h"
#include "ui/hud/vehicles/ICarView.h"
#include "ui/hud/vehicles/SteeringUIController.h"

namespace Vontra::Zan::Mission::Hud {

class CarUIController final : public SteeringUIController<ICarUIController, ICarView> {
    COMPONENT()

    void SetVehicleControlPanel(VehiclePrototype prototype) override { view->SetVehicleControlPanel(prototype); }
};

}  // namespace Vontra::Zan::Mission::Hud
