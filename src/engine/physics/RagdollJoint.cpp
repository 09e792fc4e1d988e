#include "engine/physics/RagdollJoint.h"

#include <BulletDynamics/ConstraintSolver/btGeneric6DofSpring2Constraint.h>

#include "engine/math/Scalar.h"

namespace engine {

Quat RagdollJoint::Axes() const {
    // x is the axis that bends, y the one that swings.
    const Vec3 third = Cross(axis, swingAxis);
    return Quat::Look(third, Cross(third, axis));
}

std::unique_ptr<btTypedConstraint> RagdollJoint::MakeConstraint(btRigidBody& ownBody, const btTransform& own,
                                                                btRigidBody& otherBody,
                                                                const btTransform& other) const {
    auto joint = std::make_unique<btGeneric6DofSpring2Constraint>(otherBody, ownBody, other, own);
    joint->setLinearLowerLimit({0, 0, 0});
    joint->setLinearUpperLimit({0, 0, 0});
    joint->setAngularLowerLimit(btVector3(lowest, -swing, -thirdSwing) * ToRadians);
    joint->setAngularUpperLimit(btVector3(highest, swing, thirdSwing) * ToRadians);
    for (int axis = 3; axis < 6; ++axis) {  // the turns
        joint->enableMotor(axis, true);     // towards rest: what lies on its own limbs would tremble for ever
        joint->setMaxMotorForce(axis, friction);
        joint->setParam(BT_CONSTRAINT_STOP_ERP, 0.1f, axis);  // at its ends it gives way softly
    }
    return joint;
}

}  // namespace engine
