#pragma once

#include <string>

#include "services/panelmanager/IView.h"
#include "ui/hud/RightControllPanelType.h"

namespace Vontra::Zan::Mission::Hud {

/// Shows the controls of a player who is on foot, swims or flies by himself.
class IDefaultView : public virtual IView {
public:
    /// Which controls lie at his right hand.
    virtual void ChangeRightContollPanel(RightControllPanelType type) = 0;
    virtual void ToggleInteractButton(bool status) = 0;
    virtual void SetInteractButtonSprite(const std::string& drawing, const std::string& text) = 0;
    virtual void ToggleAerostatBind(bool status) = 0;
    virtual void ToggleAerostatUnbind(bool status) = 0;
    virtual void ToggleJumpInWaterButton(bool status) = 0;
    virtual void ToggleParachuteButton(bool status) = 0;
    virtual void ToggleJetpackButton(bool status) = 0;
    virtual void ToggleSelfieStickButton(bool status) = 0;
    virtual void SetShootButtonState(bool state) = 0;

    virtual void ToggleCrosshair(bool status) = 0;
    virtual void SetCrosshairScatter(float value) = 0;  ///< 0: as small as it gets, 1: twice as wide
    virtual void ControllHitMark(bool status, float alpha, bool isCritical) = 0;
};

}  // namespace Vontra::Zan::Mission::Hud

namespace Vontra {
using namespace Zan::Mission::Hud;
}
