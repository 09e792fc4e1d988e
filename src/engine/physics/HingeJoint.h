/*
 * Describes a hinge by its axis and an optional range of angles.
 */
#pragma once

#include "engine/physics/BodyJoint.h"

namespace engine {

/// Lets its body turn about one axis: doors, turrets.
class HingeJoint final : public BodyJoint {
    COMPONENT()

    std::unique_ptr<btTypedConstraint> MakeConstraint(btRigidBody& ownBody, const btTransform& own,
                                                      btRigidBody& otherBody, const btTransform& other) const override;
    // Bullet's hinge turns about the Z axis of its frame, so forward is turned onto the chosen
    // axis.
    Quat Axes() const override { return Quat::FromTo(Vec3::Forward(), axis); }

    Vec3 FIELD(axis, Vec3::Up());
    bool FIELD(limited);
    // Both ends are read only if `limited` is set.
    float FIELD(lowest, 0, "degrees", {-180, 180});
    float FIELD(highest, 0, "degrees", {-180, 180});
};

}  // namespace engine
