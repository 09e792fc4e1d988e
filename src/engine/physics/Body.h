#pragma once

#include <memory>

#include "engine/animation/MotionTarget.h"
#include "engine/data/Enum.h"
#include "engine/objects/Component.h"

class btRigidBody;

namespace engine {

namespace bullet {
class Links;
class Simulation;
struct RigidActor;
}  // namespace bullet

/// What a push is: force and acceleration last for the next step, impulse and velocity change act at once.
/// Acceleration and velocity change move heavy and light bodies alike.
ENUM(ForceMode, Force, Acceleration, Impulse, VelocityChange)

/// A continuous body isn't stopped late by thin walls, however fast it is.
ENUM(CollisionDetection, Discrete, Continuous)

/// Lets physics move its object, together with all colliders below that have no nearer body. Where it is and how it is
/// turned is told and set by its object's Pose(). Whatever is written to it wakes it.
class Body final : public Component, public MotionTarget {
    DECLARE_COMPONENT()
public:
    /// Sums of these say what a body can't do: 80 keeps it upright.
    enum Frozen { MoveX = 2, MoveY = 4, MoveZ = 8, TurnX = 16, TurnY = 32, TurnZ = 64 };
    struct Damping {
        float linear = 0, angular = 0;  ///< 1/s, the share of its speed that a body loses
    };

    Body();
    ~Body() override;

    float Mass() const { return mass; }  ///< kg
    void SetMass(float value);
    Damping GetDamping() const { return {damping, angularDamping}; }
    void SetDamping(Damping value);
    bool HasGravity() const { return gravity; }
    void SetGravity(bool value);
    int FrozenAxes() const { return frozenAxes; }
    void SetFrozenAxes(int value);
    CollisionDetection Detection() const { return detection; }
    void SetDetection(CollisionDetection value);
    /// How fast it is pushed out of what it stands in.
    float MaxDepenetrationSpeed() const { return maxDepenetrationSpeed; }  ///< m/s
    void SetMaxDepenetrationSpeed(float value) { maxDepenetrationSpeed = value; }
    /// A kinematic body is moved by its object's pose or by MoveTo, and by nothing else.
    bool IsKinematic() const { return kinematic; }
    void SetKinematic(bool value);

    Vec3 Velocity() const;  ///< m/s, of the centre of mass
    void SetVelocity(Vec3 value);
    Vec3 AngularVelocity() const;  ///< radians/s
    void SetAngularVelocity(Vec3 value);
    Vec3 VelocityAt(Vec3 point) const;

    void AddForce(Vec3 force, ForceMode mode = ForceMode::Force);
    void AddForceAt(Vec3 force, Vec3 point, ForceMode mode = ForceMode::Force);
    void AddTorque(Vec3 torque, ForceMode mode = ForceMode::Force);
    // The same with a vector in the body's own axes:
    void AddLocalForce(Vec3 force, ForceMode mode = ForceMode::Force) {
        AddForce(Pose().DirectionToWorld(force), mode);
    }
    void AddLocalTorque(Vec3 torque, ForceMode mode = ForceMode::Force) {
        AddTorque(Pose().DirectionToWorld(torque), mode);
    }

    Vec3 CenterOfMass() const;  ///< seen from its object
    /// Instead of the one that follows from the colliders. The moments of inertia stay those of the colliders.
    void SetCenterOfMass(Vec3 value);

    /// Goes there during the next step and pushes away what is between. For kinematic bodies.
    void MoveTo(Vec3 position, Quat rotation);
    void MoveBy(Vec3 movement, float turn) override;

private:
    friend class bullet::Links;
    friend class bullet::Simulation;

    void OnEnabled() override;
    void OnMoved() override;
    void OnDisabled() override;
    bullet::RigidActor& Actor() const;
    /// With everything that has changed since, and awake.
    bullet::RigidActor& UpToDate() const;
    void Push(btRigidBody& rigid, Vec3 force, Vec3 arm, ForceMode mode) const;

    float FIELD(mass, 1, "kg", {1e-4, 1e9});
    float FIELD(damping, 0, "1/s", {0, 1e9});
    float FIELD(angularDamping, 0.05f, "1/s", {0, 1e9});
    bool FIELD(gravity, true);
    bool FIELD(kinematic);
    int FIELD(frozenAxes, 0, nullptr, {0, 126});
    CollisionDetection FIELD(detection);
    float FIELD(maxDepenetrationSpeed, 10, "m/s", {0, 1e9});

    mutable std::unique_ptr<bullet::RigidActor> actor;  // made when it is first needed
};

}  // namespace engine
