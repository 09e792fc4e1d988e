#pragma once

#include "core/Names.h"
#include "core/chance/Ranged.h"
#include "engine/math/Curve.h"
#include "engine/objects/Component.h"

namespace Vontra::Zan::Mission::Vehicle {

class CarVehicleParent;

struct VehicleBalancePreset {
    bool FIELD(ForcedInstabilityOnWalls, true);
    RangedFloat FIELD(InstabilityDotRange, {-0.3f, 0.1f});
    float FIELD(InstabilityForce, 1);
    float FIELD(DotFactor, 10);
    float FIELD(TorqueForce, 25);
    Vec3 FIELD(leanFactor);  ///< x: nose up, z: into the bend. Above 0.6 it falls
    float FIELD(leanSmoothness, 0, nullptr, {0, 1});
    Curve FIELD(leanRollCurve, Curve::Linear({{0, 0}, {10, 1}}), "m/s");
    Curve FIELD(leanPitchCurve, Curve::Linear({{0, 0}, {1, 1}}));
    Curve FIELD(leanYawCurve, Curve::Linear({{0, 0}, {1, 1}}));
    float FIELD(endoSpeedThreshold, 0, "m/s");
    float FIELD(pitchExponent);
    float FIELD(slideLeanFactor, 1);
};

/// Keeps a two-wheeler upright, and leans it into bends.
class VehicleBalance final : public Component, public VehicleBalancePreset {
    DECLARE_COMPONENT()
public:
    Ref<CarVehicleParent> vp;

    void ResetParameters() { targetLeanActual = {}; }
    void FixedUpdateProcess();

private:
    void ApplyLean();
    Vec3 TargetLean() const;

    float actualPitchInput = 0;
    Vec3 targetLeanActual;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
