#include "services/panelmanager/VehicleBaseView.h"
#include "ui/hud/vehicles/IAirUIController.h"
#include "ui/hud/vehicles/IAirView.h"

namespace Vontra::Zan::Mission::Hud {

class AirView final : public VehicleBaseView, public virtual IAirView {
    COMPONENT()

    Inject<IAirUIController> controller;

    ViewType GetViewType() const override { return ViewType::Content; }
    IUIController* GetCurrentController() override { return &*controller; }
};

}  // namespace Vontra::Zan::Mission::Hud
