#pragma once

#include "engine/math/Vec3.h"
#include "services/panelmanager/IUIController.h"
#include "ui/hud/InteractButtonType.h"
#include "world/balloons/AerostatButtonType.h"

namespace Vontra::Zan::Mission::Hud {

using Aerostat::AerostatButtonType;

/// What the player's hands can do while he is on foot, swims or flies by himself.
class IDefaultUIController : public virtual IUIController {
public:
    virtual void ToggleInteractButton(bool status) = 0;
    virtual void ChangeInteractButtonType(InteractButtonType newType) = 0;
    virtual void ToggleAerostatButton(AerostatButtonType newType) = 0;
    virtual void ToggleParachuteButton(bool status) = 0;
    virtual void ToggleSelfieStickButton(bool status) = 0;

    virtual void SetCrosshairScatter(float value) = 0;  ///< 0: as small as it gets, 1: twice as wide
    /// He has hit someone.
    virtual void ActivateHitMark(bool isCritical) = 0;
    virtual void OnScreenClick(Vec3 screenPoint) = 0;  ///< in pixels
};

}  // namespace Vontra::Zan::Mission::Hud

namespace Vontra {
using namespace Zan::Mission::Hud;
}
