/*
 * Makes Bullet's hinge from the two frames it is given and turns the limits from degrees to
 * radians; without `limited` no limit is set and it turns freely.
 */
#include "engine/physics/HingeJoint.h"

#include <BulletDynamics/ConstraintSolver/btHingeConstraint.h>

#include "engine/math/Scalar.h"

namespace engine {

std::unique_ptr<btTypedConstraint> HingeJoint::MakeConstraint(btRigidBody& ownBody, const btTransform& own,
                                                              btRigidBody& otherBody, const btTransform& other) const {
    auto hinge = std::make_unique<btHingeConstraint>(ownBody, otherBody, own, other);
    if (limited) hinge->setLimit(lowest * ToRadians, highest * ToRadians);
    return hinge;
}

}  // namespace engine
