/*
 * Swallows the control calls of the view on foot, so that StreetControls and TutorialScreen, which
 * derive from it, need to write only what they do differently, such as their view type.
 */
#pragma once

#include "services/panelmanager/BaseView.h"
#include "ui/hud/IDefaultView.h"

namespace Vontra::StandIns {

/// There is nothing to press on it.
class NoControls : public BaseView, public virtual IDefaultView {
    // These overrides are private, as no access is given in the class. Virtual calls through a
    // public interface still reach them.
    void ChangeRightContollPanel(RightControllPanelType) override {}
    void ToggleInteractButton(bool) override {}
    void SetInteractButtonSprite(const std::string&, const std::string&) override {}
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
