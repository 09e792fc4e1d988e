#pragma once

#include <memory>

#include "engine/objects/ObjectReader.h"
#include "engine/physics/Body.h"

class btRigidBody;
class btTransform;
class btTypedConstraint;

namespace engine {

namespace bullet {
class Links;
struct Link;
}  // namespace bullet

/// Holds the body on its object to another one, or to a place in the world. The two don't collide with each other. How
/// they stand when this is created, or when they are connected, is the pose that limits are counted from.
class BodyJoint : public Component {
public:
    ~BodyJoint() override;

    Body* Connected() const { return connected.Get(); }
    /// Null ties it to where it is now.
    void Connect(Body* other);

protected:
    BodyJoint();

private:
    friend class bullet::Links;

    /// `own` and `other` are the joint's place and axes, seen from the two bodies.
    virtual std::unique_ptr<btTypedConstraint> MakeConstraint(btRigidBody& ownBody, const btTransform& own,
                                                              btRigidBody& otherBody,
                                                              const btTransform& other) const = 0;
    virtual Quat Axes() const = 0;  ///< seen from its object

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void RememberRest();

    Vec3 FIELD(anchor, {}, "m");  ///< where it turns
    Ref<Body> FIELD(connected);

    bool tiedToWorld = false;
    Vec3 restPosition;  // of its object, seen from the other body's or from the world
    Quat restRotation;
    std::unique_ptr<bullet::Link> link;  // while it runs
};

}  // namespace engine
