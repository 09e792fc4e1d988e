#pragma once

#include "engine/physics/BodyJoint.h"

namespace engine {

/// Holds a bone to the one above it, as far as that limb can go.
class RagdollJoint final : public BodyJoint {
    COMPONENT()

    std::unique_ptr<btTypedConstraint> MakeConstraint(btRigidBody& ownBody, const btTransform& own,
                                                      btRigidBody& otherBody, const btTransform& other) const override;
    Quat Axes() const override;

    Vec3 FIELD(axis, Vec3::Right());                   ///< that it bends about: a knee's runs from side to side
    Vec3 FIELD(swingAxis, Vec3::Up());                 ///< that it swings about; the third one is across both
    float FIELD(lowest, -20, "degrees", {-180, 180});  ///< bend
    float FIELD(highest, 70, "degrees", {-180, 180});
    float FIELD(swing, 30, "degrees", {0, 89});       ///< to either side
    float FIELD(thirdSwing, 0, "degrees", {0, 180});  ///< about the third axis, to either side
    float FIELD(friction, 5, "N·m", {0, 1e6});
};

}  // namespace engine
