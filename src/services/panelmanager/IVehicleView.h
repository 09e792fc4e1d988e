#pragma once

#include <string>

#include "services/panelmanager/IUIController.h"
#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Common::PanelManager::UI {

/// What the player has at hand in a vehicle.
class IVehicleView : public virtual IView {
public:
    virtual void CrossHairToggle(bool status) = 0;
    virtual void MainShootButtonToggle(bool status) = 0;
    virtual void SecondShootButtonToggle(bool status) = 0;
    virtual void SetMainShootButtonIcon(const std::string& drawing) = 0;
    virtual void SetSecondShootButtonIcon(const std::string& drawing) = 0;
    virtual void ToggleInteractButton(bool status) = 0;
};

class IVehicleUIController : public virtual IUIController {
public:
    virtual void ToggleInteractButton(bool enable) = 0;
};

}  // namespace Vontra::Zan::Common::PanelManager::UI
