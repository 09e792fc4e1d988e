#include "standins/hud/IWalkHint.h"
#include "standins/hud/NoControls.h"

namespace Vontra::StandIns {

/// The player can look and walk about: there is nothing else to be done on foot yet.
class StreetControls final : public NoControls {
    COMPONENT()

    Inject<IWalkHint> walkHint;

    bool isHintShown = false;

    ViewType GetViewType() const override { return ViewType::Content; }
    void Open() override {
        BaseView::Open();
        if (!std::exchange(isHintShown, true)) walkHint->Open();
    }

    void ChangeRightContollPanel(RightControllPanelType) override {}
    void ToggleInteractButton(bool) override {}
    void SetInteractButtonSprite(const std::string&) override {}
    void ToggleAerostatBind(bool) override {}
    void ToggleAerostatUnbind(bool) override {}
    void ToggleJumpInWaterButton(bool) override {}
    void ToggleParachuteButton(bool) override {}
    void ToggleJetpackButton(bool) override {}
    void ToggleSelfieStickButton(bool) override {}
    void SetShootButtonState(bool) override {}
    void ToggleCrosshair(bool) override {}
    void SetCrosshairScatter(float) override {}
    void ControllHitMark(bool, float, bool) override {}
};

}  // namespace Vontra::StandIns
