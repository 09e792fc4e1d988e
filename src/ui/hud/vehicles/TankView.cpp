#include "services/panelmanager/VehicleBaseView.h"
#include "ui/hud/vehicles/ITankUIController.h"
#include "ui/hud/vehicles/ITankView.h"
#include "ui/hud/vehicles/SteeredPanel.h"

namespace Vontra::Zan::Mission::Hud {

class TankView final : public VehicleBaseView, public virtual ITankView {
    COMPONENT()

    Inject<ITankUIController> controller;

    std::vector<SteeredPanel> FIELD(controllPanels);

    ViewType GetViewType() const override { return ViewType::Content; }
    IUIController* GetCurrentController() override { return &*controller; }
    void SetControllType(UIVehicleControlType type) override { ShowPanelsFor(type, controllPanels); }
};

}  // namespace Vontra::Zan::Mission::Hud
