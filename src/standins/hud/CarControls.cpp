#include "services/panelmanager/BaseView.h"
#include "ui/hud/ICarView.h"

namespace Vontra::StandIns {

/// The player's hands at the wheel: nothing of it is drawn, keys and mouse work it.
class CarControls final : public BaseView, public virtual ICarView {
    COMPONENT()
    Ref<Object> PART(interact);

    ViewType GetViewType() const override { return ViewType::Content; }
    bool CanBeClosedWithBackButton() const override { return false; }
    void CrossHairToggle(bool) override {}
    void MainShootButtonToggle(bool) override {}
    void SecondShootButtonToggle(bool) override {}
    void SetMainShootButtonIcon(const std::string&) override {}
    void SetSecondShootButtonIcon(const std::string&) override {}
    void ToggleInteractButton(bool status) override { interact->SetActive(status); }
    void SetControllType(UIVehicleControlType) override {}
    void SetVehicleControlPanel(VehiclePrototype) override {}
};

}  // namespace Vontra::StandIns
