#include "standins/hud/NoVehicleControls.h"
#include "ui/hud/ICarView.h"
#include "ui/hud/ITankView.h"

namespace Vontra::StandIns {

class CarControls final : public NoVehicleControls, public virtual ICarView, public virtual ITankView {
    COMPONENT()

    void SetControllType(UIVehicleControlType) override {}
    void SetVehicleControlPanel(VehiclePrototype) override {}
};

}  // namespace Vontra::StandIns
