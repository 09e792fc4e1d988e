#pragma once

#include <vector>

#include "core/Names.h"
#include "engine/math/Curve.h"
#include "engine/objects/Component.h"

namespace Vontra::Zan::Mission::Vehicle {

class CarVehicleParent;
class RotationPart;
class Suspension;

struct SteeringControlPreset {
    float FIELD(steerRate, 0.05f);  ///< share of the way that the wheels go each step
    float FIELD(alignRate, 0.1f);   ///< the same back to straight ahead
    Curve FIELD(steerCurve, Curve::Linear({{0, 1}, {30, 0.1f}}), "m/s");      ///< how far they turn at that speed
    Curve FIELD(steerPerTimeCurve, Curve::Linear({{0, 0.1f}, {1, 1}}), "s");  ///< of a key that is held
    bool FIELD(limitSteer, true);
    float FIELD(steerCurveStretch, 1);
    bool FIELD(applyInReverse, true);
    float FIELD(blindArea, 0.01f);
};

class SteeringControl final : public Component, public SteeringControlPreset {
    DECLARE_COMPONENT()
public:
    Ref<CarVehicleParent> vp;
    std::vector<Ref<Suspension>> steeredWheels;
    Ref<RotationPart> rotationPart;  ///< may be none

    float steerAmount = 0;  ///< -1 to 1

    void ResetParameters();
    void FixedUpdateProcess();
    void UpdateProcessFake(float velMag, float steering, float delta);

    /// The part in the driver's hands stands as they do.
    void FollowWheels();

private:
    void Steer(float wheelRate, float partRate);

    float riseInputTimer = 0;  // s
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
