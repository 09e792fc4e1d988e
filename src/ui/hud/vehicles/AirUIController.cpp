#include "core/Manager.h"
#include "services/panelmanager/BaseUIController.h"
#include "ui/hud/vehicles/IAirUIController.h"
#include "ui/hud/vehicles/IAirView.h"

namespace Vontra::Zan::Mission::Hud {

class AirUIController final : public BaseUIController, public virtual IAirUIController {
    COMPONENT()

    Inject<IAirView> view;

    void ToggleInteractButton(bool enable) override { view->ToggleInteractButton(enable); }
};

}  // namespace Vontra::Zan::Mission::Hud
