#include "services/panelmanager/VehicleBaseView.h"
#include "ui/hud/vehicles/IAircraftUIController.h"
#include "ui/hud/vehicles/IAircraftView.h"

namespace Vontra::Zan::Mission::Hud {

class AircraftView final : public VehicleBaseView, public virtual IAircraftView {
    COMPONENT()

    Inject<IAircraftUIController> controller;

    ViewType GetViewType() const override { return ViewType::Content; }
    IUIController* GetCurrentController() override { return &*controller; }
};

}  // namespace Vontra::Zan::Mission::Hud
