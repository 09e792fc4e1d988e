#pragma once

#include "core/Manager.h"
#include "services/panelmanager/BaseUIController.h"
#include "vehicles/physics/IVehicleGlobalControlManager.h"

namespace Vontra::Zan::Mission::Hud {

/// Of a vehicle that is steered with a stick or with buttons, as the player wants it.
template <class Interface, class View>
class SteeringUIController : public BaseUIController, public virtual Interface, public virtual IPostResolved {
protected:
    Inject<View> view;

private:
    Inject<IVehicleGlobalControlManager> vehicleGlobalControlManager;

    void PostResolved() override {
        vehicleGlobalControlManager->template AddListener<VehicleControllChangeEvent>(
            On<&SteeringUIController::OnChange>(this));
        SetControllType(vehicleGlobalControlManager->GetCurrentControlType());
    }
    void OnChange(const VehicleControllChangeEventParametrs& parameters) { SetControllType(parameters.NewType); }
    void SetControllType(UIVehicleControlType type) override { view->SetControllType(type); }
    void ToggleInteractButton(bool enable) override { view->ToggleInteractButton(enable); }
};

}  // namespace Vontra::Zan::Mission::Hud
