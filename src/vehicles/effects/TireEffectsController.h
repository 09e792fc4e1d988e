#pragma once

#include "services/vfx/VFXParameters.h"
#include "vehicles/effects/TireMarkCreator.h"

namespace Vontra::Zan::Global::VFX {
class IVFXManager;
}

namespace Vontra::Zan::Mission::Vehicle {

class CarVehicleParent;
class ICarPresenter;

/// Follows one car and makes its tyres smoke and, if wanted, leave marks.
class TireEffectsController final : public Component {
    COMPONENT()

    std::string FIELD(effectType, VisualEffectType::VehicleTireSmoke, "VisualEffect");
    Material FIELD(tireMarkMaterial);
    float FIELD(SlipThreshold, 0.1f);  // from here on a wheel smokes

public:
    void Init(Global::VFX::IVFXManager& manager, Random& chance);
    /// Null: none from now on. Marks that are there stay and fade.
    void SetCarPresenter(ICarPresenter* presenter, bool createMark);
    ICarPresenter* Target() const { return carPresenter.Get(); }
    void UpdateProcess();

private:
    void StopTracking();
    void EmitSmoke();
    void OnDestroyed() override { StopTracking(); }

    Global::VFX::IVFXManager* vfxManager = nullptr;
    Random* random = nullptr;
    TireParentedVFXParameters tireSmoke;
    Ref<ICarPresenter> carPresenter;
    Ref<CarVehicleParent> vehicleParent;
    std::vector<std::unique_ptr<TireMark>> tireMarks;  // also those that fade
    std::vector<TireMarkCreator> tireMarkCreators;     // one a wheel
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
