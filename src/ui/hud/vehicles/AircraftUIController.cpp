#include "core/Manager.h"
#include "services/panelmanager/BaseUIController.h"
#include "ui/hud/vehicles/IAircraftUIController.h"
#include "ui/hud/vehicles/IAircraftView.h"

namespace Vontra::Zan::Mission::Hud {

class AircraftUIController final : public BaseUIController, public virtual IAircraftUIController {
    COMPONENT()

    Inject<IAircraftView> view;

    void ToggleInteractButton(bool enable) override { view->ToggleInteractButton(enable); }
};

}  // namespace Vontra::Zan::Mission::Hud
