#include "services/panelmanager/VehicleBaseView.h"
#include "ui/hud/vehicles/ICarUIController.h"
#include "ui/hud/vehicles/ICarView.h"
#include "ui/hud/vehicles/SteeredPanel.h"

namespace Vontra::Zan::Mission::Hud {

namespace {

/// What only some kinds of vehicles can do.
struct VehicleControlPanel {
    VehiclePrototype FIELD(vehiclePrototype);
    Ref<Object> FIELD(panel);
};

}  // namespace

class CarView final : public VehicleBaseView, public virtual ICarView {
    COMPONENT()

    Inject<ICarUIController> controller;

    std::vector<VehicleControlPanel> FIELD(vehicleControlPanels);
    std::vector<SteeredPanel> FIELD(controllPanels);

    ViewType GetViewType() const override { return ViewType::Content; }
    IUIController* GetCurrentController() override { return &*controller; }

    void SetControllType(UIVehicleControlType type) override { ShowPanelsFor(type, controllPanels); }
    void SetVehicleControlPanel(VehiclePrototype vehiclePrototype) override {
        for (const VehicleControlPanel& each : vehicleControlPanels) {
            each.panel->SetActive(each.vehiclePrototype == vehiclePrototype);
        }
    }
};

}  // namespace Vontra::Zan::Mission::Hud
