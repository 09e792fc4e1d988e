#pragma once

#include <limits>

#include "core/Names.h"
#include "engine/data/Enum.h"
#include "engine/math/Curve.h"
#include "engine/objects/Component.h"
#include "engine/physics/Queries.h"
#include "vehicles/physics/DriveForce.h"
#include "vehicles/physics/WheelPose.h"

namespace engine {
class Body;
class Collider;
}  // namespace engine

namespace Vontra::Zan::Mission::Vehicle {

class CarVehicleParent;
class Suspension;

/// Which slip weakens the hold in which direction.
ENUM(SlipDependenceMode, dependent = 0, forward = 1, sideways = 2, independent = 3)

struct WheelPreset {
    float FIELD(feedbackRpmBias, 0, nullptr, {0, 1});  ///< 1: gears follow the road's speed, not a spinning wheel's
    Curve FIELD(rpmBiasCurve, Curve::Linear({{0, 0}, {1, 1}}));
    float FIELD(rpmBiasCurveLimit, std::numeric_limits<float>::infinity());
    float FIELD(axleFriction);  ///< engine braking
    float FIELD(frictionSmoothness, 0.5f, nullptr, {0, 1});
    float FIELD(forwardFriction, 1);
    float FIELD(sidewaysFriction, 1);
    float FIELD(forwardCurveStretch, 1);
    float FIELD(sidewaysCurveStretch, 1);
    Curve FIELD(forwardFrictionCurve, Curve::Linear({{0, 0}, {1, 1}}));
    Curve FIELD(sidewaysFrictionCurve, Curve::Linear({{0, 0}, {1, 1}}));
    SlipDependenceMode FIELD(slipDependence, SlipDependenceMode::sideways);
    float FIELD(forwardSlipDependence, 2);
    float FIELD(sidewaysSlipDependence, 2);  ///< less 1: what a locked wheel still holds sideways
    Curve FIELD(normalFrictionCurve, Curve::Linear({{0, 1}, {1, 1}}));
    float FIELD(compressionFrictionFactor, 0.5f, nullptr, {0, 1});
    float FIELD(tireRadius, 0, "m");  ///< 0: as the model has it
    float FIELD(tireWidth, 0, "m");   ///< half of it; 0: as the model has it
    bool FIELD(applyForceAtGroundContact);
};

struct WheelContact {
    bool grounded = false;
    Collider* col = nullptr;  ///< this one and the next are valid until the end of the step
    Body* body = nullptr;     ///< that the ground belongs to, or null
    Vec3 point, normal;
    Vec3 relativeVelocity;  ///< m/s; x along the way that it rolls, z along its axle
    float distance = 0;     ///< m, of the tyre below the strut's upper end
};

/// Feels the ground, drives, brakes and holds on to it.
class Wheel final : public Component, public WheelPreset {
    DECLARE_COMPONENT()
public:
    Ref<CarVehicleParent> vp;
    Ref<Suspension> suspensionParent;
    Ref<Object> visual;  ///< what turns
    DriveForce targetDrive;

    float currentRPM = 0;  ///< that it turns at
    float rawRPM = 0;      ///< that the road wants
    float forwardSlip = 0, sidewaysSlip = 0;
    WheelContact contactPoint;
    bool grounded = false;
    float airTime = 0;     ///< s
    float travelDist = 0;  ///< how far the strut seems to be stretched, 0 to 1
    Vec3 upDir;
    Vec3 contactVelocity;  ///< m/s, of ground that moves

    void ResetParameters();
    /// Where it looks for the ground, and how far, in m.
    Ray WayToGround() const;
    float Reach() const;
    /// `ground`: what is there.
    void FixedUpdateProcess(const std::optional<Queries::Hit>& ground);
    /// Moves what is seen, without rays and forces.
    void UpdateProcessFake(float velMag, float delta);
    WheelPose GetPose() const;
    void SetPose(const WheelPose& pose);
    /// Forward slip that is seen and heard. A tyre that pulls always slips a little, but only a start makes it smoke.
    float Skid() const;
    /// Degrees about its axle, from -180 to 180.
    float Spin() const { return spin; }

private:
    void GetWheelContact(const std::optional<Queries::Hit>& ground);
    void GetRawRPM();
    void ApplyDrive();
    float EvaluateTorque(float t) const;
    void GetTravel();
    void RotateWheel();
    void PositionWheel(float travel);
    void GetSlip();
    void ApplyFriction();
    void ResetContactPoint();

    float actualRadius = 0, circumference = 1;
    float actualEbrake = 0, actualTargetRPM = 0, actualTorque = 0;
    Quat steered;         // seen from the strut
    float wheelTurn = 0;  // degrees of that, about the strut's up axis
    float spin = 0;
    Vec3 localVel, forceApplicationPoint, frictionForce;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
