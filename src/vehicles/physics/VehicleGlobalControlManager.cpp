#include "core/Manager.h"
#include "services/preferences/IPreferenceManager.h"
#include "vehicles/physics/IVehicleGlobalControlManager.h"
#include "vehicles/physics/VehicleMasks.h"

namespace Vontra::Zan::Mission::Vehicle {

class VehicleGlobalControlManager final : public Component,
                                          public virtual IVehicleGlobalControlManager,
                                          public virtual IPostResolved {
    COMPONENT()

    Inject<IPreferenceManager> preferenceManager;

    LayerMask FIELD(wheelCastMask, LayerMask::Visible());
    LayerMask FIELD(groundMask, LayerMask::Visible());

    static constexpr const char* PreferenceKey = "VehicleControlType";

    UIVehicleControlType currentControlType = UIVehicleControlType::Buttons;

    void PostResolved() override {
        VehicleMasks::wheelCast = wheelCastMask;
        VehicleMasks::ground = groundMask;
        currentControlType = preferenceManager->LoadValue(PreferenceKey, UIVehicleControlType::Buttons);
    }

    void SetVehicleControlType(UIVehicleControlType controlType) override {
        currentControlType = controlType;
        preferenceManager->SaveValue(PreferenceKey, controlType);
        RaiseEvent<VehicleControllChangeEvent>({controlType});
    }
    UIVehicleControlType GetCurrentControlType() const override { return currentControlType; }
};

}  // namespace Vontra::Zan::Mission::Vehicle
