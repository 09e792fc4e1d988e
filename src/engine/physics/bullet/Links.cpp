#include "engine/physics/bullet/Links.h"

#include "engine/objects/Search.h"
#include "engine/physics/bullet/Convert.h"

namespace engine::bullet {

void Links::Join(Link& link) {
    links.push_back(&link);
    OnChanged(link);
}

void Links::OnChanged(Link& link) {
    if (link.queued) return;
    link.queued = true;
    changed.push_back(&link);
}

void Links::Leave(Link& link) {
    Release(link);
    std::erase(links, &link);
    std::erase(changed, &link);
}

void Links::OnChanged(const RigidActor& actor) {
    const auto ties = [&](const Link& link) {
        if (&link.joint.Owner() == &actor.body->Owner() || link.joint.Connected() == actor.body) return true;
        const btTypedConstraint* const tie = link.constraint.get();  // what it was connected to may be destroyed
        return tie && (&tie->getRigidBodyA() == &actor.Rigid() || &tie->getRigidBodyB() == &actor.Rigid());
    };
    for (Link* each : links) {
        if (!ties(*each)) continue;
        Release(*each);  // at once: Bullet can't have one without its bodies
        OnChanged(*each);
    }
}

void Links::Refresh() {
    for (Link* each : changed) Update(*each);
    changed.clear();
}

void Links::MoveTo(BulletWorld& other) {
    for (Link* each : links) {
        Release(*each);
        OnChanged(*each);
    }
    world = &other;
}

void Links::Update(Link& link) {
    link.queued = false;
    Release(link);
    const BodyJoint& joint = link.joint;
    const Body* const own = FindComponent<Body>(joint.Owner());
    const Body* const other = joint.Connected();
    if (!own || !own->IsRunning() || own == other) return;
    if (!joint.tiedToWorld && (!other || !other->IsRunning())) return;

    const btTransform inOwn = ToBullet(joint.anchor * ScaleOf(joint.Pose().ToWorld()), joint.Axes());
    const btTransform inOther = ToBullet(joint.restPosition, joint.restRotation) * inOwn;
    const RigidActor& actor = own->Actor();
    btRigidBody& otherRigid = joint.tiedToWorld ? btTypedConstraint::getFixedBody() : other->Actor().Rigid();
    const btTransform otherCenter = joint.tiedToWorld ? btTransform::getIdentity() : other->Actor().center;
    link.constraint = joint.MakeConstraint(actor.Rigid(), actor.center.inverseTimes(inOwn), otherRigid,
                                           otherCenter.inverseTimes(inOther));
    world->addConstraint(link.constraint.get(), /*disableCollisionsBetweenLinkedBodies*/ true);
    actor.Rigid().activate(true);
}

void Links::Release(Link& link) {
    if (link.constraint) world->removeConstraint(link.constraint.get());
    link.constraint.reset();
}

}  // namespace engine::bullet
