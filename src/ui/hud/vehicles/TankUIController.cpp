#include "ui/hud/vehicles/ITankUIController.h"
#include "ui/hud/vehicles/ITankView.h"
#include "ui/hud/vehicles/SteeringUIController.h"

namespace Vontra::Zan::Mission::Hud {

class TankUIController final : public SteeringUIController<ITankUIController, ITankView> {
    COMPONENT()
};

}  // namespace Vontra::Zan::Mission::Hud
