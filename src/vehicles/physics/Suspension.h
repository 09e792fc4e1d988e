#pragma once

#include "core/Names.h"
#include "engine/math/Curve.h"
#include "engine/objects/Component.h"
#include "vehicles/physics/DriveForce.h"

namespace Vontra::Zan::Mission::Vehicle {

class CarVehicleParent;
class Wheel;

struct SuspensionPreset {
    float FIELD(brakeForce, 0, nullptr, {0, 1});
    float FIELD(ebrakeForce, 0, nullptr, {0, 1});  ///< of the hand brake, which is the player's
    float FIELD(steerRangeMin, 0, "degrees");
    float FIELD(steerRangeMax, 0, "degrees");
    float FIELD(steerFactor, 1);
    float FIELD(ackermannFactor);  ///< how much more the inner wheel turns
    Curve FIELD(camberCurve, Curve::Linear({{0, 0}, {1, 0}}), "degrees");
    float FIELD(camberOffset, 0, "degrees");
    bool FIELD(solidAxleCamber);
    float FIELD(sideAngle, 0, "degrees");
    float FIELD(casterAngle, 0, "degrees");
    float FIELD(toeAngle, 0, "degrees");
    float FIELD(pivotOffset, 0, "m");
    float FIELD(suspensionDistance, 0, "m");
    float FIELD(springForce);
    Curve FIELD(springForceCurve, Curve::Linear({{0, 0}, {1, 1}}));
    float FIELD(springExponent, 1);
    float FIELD(springDampening);
    float FIELD(extendSpeed, 20, "1/s");
    bool FIELD(applyHardContactForce, true);
    float FIELD(hardContactForce, 50);  ///< of all wheels together, when they hit their stops
    float FIELD(hardContactSensitivity, 2, "m/s");
    bool FIELD(applyForceAtGroundContact, true);
    bool FIELD(leaningForce);

    bool FIELD(steerEnabled, true);
    bool FIELD(steerInverted);
    bool FIELD(driveEnabled, true);
    bool FIELD(driveInverted);
    bool FIELD(ebrakeEnabled, true);
    bool FIELD(skidSteerBrake);
};

/// The strut that carries a wheel. It looks out of the vehicle: its forward axis is the wheel's axle.
class Suspension final : public Component, public SuspensionPreset {
    DECLARE_COMPONENT()
public:
    Ref<CarVehicleParent> vp;
    Ref<Wheel> wheel;
    Ref<Suspension> oppositeWheel;
    DriveForce targetDrive;  ///< from the gears

    float steerAngle = 0;  ///< -1 to 1, written by the steering
    float steerDegrees = 0;
    float camberAngle = 0;        ///< degrees
    float flippedSideFactor = 1;  ///< -1 on the left
    float compression = 0;        ///< 0 pressed together, 1 stretched
    float targetCompression = 1;
    float penetration = 0;  ///< m beyond the stop, 0 or less

    // In the world, of this step:
    Vec3 maxCompressPoint;  ///< the upper end
    Vec3 springDirection;
    Vec3 upDir, forwardDir;

    /// Where the strut stands now is its rest.
    void SetInitialParams();
    void ResetParameters();
    void FixedUpdateProcess();
    /// Moves what is seen, without forces.
    void UpdateProcessFake(float targetCompess);

    /// At once.
    void Turn(float newSteerAngle);

    /// From the upper end to the wheel's hub, seen from the strut.
    Vec3 WheelOffset(float travel, float wheelTurn, float radius) const;

private:
    void GetCamber();
    void GetSpringVectors();
    void GetCompression();
    void GetSteerDegrees();
    void ApplySuspensionForce();

    Quat initialRotation;
    Vec3 localSpringDirection{0, -1, 0};
    float lift = 0;  // share of the radius by which a tilted strut raises its wheel
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
