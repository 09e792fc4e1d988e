#include "engine/physics/Body.h"

#include "engine/objects/Time.h"
#include "engine/objects/World.h"
#include "engine/physics/Physics.h"
#include "engine/physics/bullet/Convert.h"
#include "engine/physics/bullet/Simulation.h"

namespace engine {

DEFINE_COMPONENT(Body)

using namespace bullet;

namespace {

bool ActsAtOnce(ForceMode mode) { return mode == ForceMode::Impulse || mode == ForceMode::VelocityChange; }
bool IgnoresMass(ForceMode mode) { return mode == ForceMode::Acceleration || mode == ForceMode::VelocityChange; }

}  // namespace

Body::Body() = default;
Body::~Body() = default;

RigidActor& Body::Actor() const {
    if (!actor) {
        actor = std::make_unique<RigidActor>(GetWorld().Get<Physics>().GetSimulation(), const_cast<Body&>(*this));
    }
    return *actor;
}

RigidActor& Body::UpToDate() const {
    RigidActor& result = Actor();
    result.simulation.Refresh();
    result.Rigid().activate(true);
    return result;
}

void Body::OnEnabled() { Actor().simulation.Join(*actor); }

void Body::OnMoved() {
    if (actor) actor->simulation.OnMoved(*actor);
}

void Body::OnDisabled() {
    if (actor) actor->simulation.Leave(*actor);
}

void Body::SetMass(float value) {
    mass = value;
    Actor().simulation.OnAdjusted(*actor);
}

void Body::SetDamping(Damping value) {
    damping = value.linear;
    angularDamping = value.angular;
}

void Body::SetGravity(bool value) {
    if (gravity == value) return;
    gravity = value;
    Actor().simulation.OnAdjusted(*actor);
}

void Body::SetFrozenAxes(int value) {
    frozenAxes = value;
    Actor().simulation.OnAdjusted(*actor);
}

void Body::SetDetection(CollisionDetection value) {
    detection = value;
    Actor().simulation.OnAdjusted(*actor);
}

void Body::SetKinematic(bool value) {
    if (kinematic == value) return;
    kinematic = value;
    Actor().simulation.OnChanged(*actor);
}

Vec3 Body::Velocity() const { return actor ? FromBullet(actor->Rigid().getLinearVelocity()) : Vec3(); }

void Body::SetVelocity(Vec3 value) {
    btRigidBody& rigid = UpToDate().Rigid();
    rigid.setLinearVelocity(ToBullet(value) * rigid.getLinearFactor());
}

Vec3 Body::AngularVelocity() const { return actor ? FromBullet(actor->Rigid().getAngularVelocity()) : Vec3(); }

void Body::SetAngularVelocity(Vec3 value) {
    btRigidBody& rigid = UpToDate().Rigid();
    rigid.setAngularVelocity(ToBullet(value) * rigid.getAngularFactor());
}

Vec3 Body::VelocityAt(Vec3 point) const {
    if (!actor) return {};
    actor->simulation.Refresh();
    const btRigidBody& rigid = actor->Rigid();
    return FromBullet(rigid.getVelocityInLocalPoint(ToBullet(point) - rigid.getCenterOfMassPosition()));
}

void Body::AddForce(Vec3 force, ForceMode mode) { Push(UpToDate().Rigid(), force, {}, mode); }

void Body::AddForceAt(Vec3 force, Vec3 point, ForceMode mode) {
    btRigidBody& rigid = UpToDate().Rigid();
    Push(rigid, force, point - FromBullet(rigid.getCenterOfMassPosition()), mode);
}

void Body::Push(btRigidBody& rigid, Vec3 force, Vec3 arm, ForceMode mode) const {
    const btVector3 push = ToBullet(IgnoresMass(mode) ? force * mass : force);
    if (ActsAtOnce(mode)) {
        rigid.applyImpulse(push, ToBullet(arm));
    } else {
        rigid.applyForce(push, ToBullet(arm));
    }
}

void Body::AddTorque(Vec3 torque, ForceMode mode) {
    btRigidBody& rigid = UpToDate().Rigid();
    const btVector3 turn =
        IgnoresMass(mode) ? rigid.getInvInertiaTensorWorld().inverse() * ToBullet(torque) : ToBullet(torque);
    if (ActsAtOnce(mode)) {
        rigid.applyTorqueImpulse(turn);
    } else {
        rigid.applyTorque(turn);
    }
}

Vec3 Body::CenterOfMass() const {
    Actor().simulation.Refresh();
    return FromBullet(actor->center.getOrigin());
}

void Body::SetCenterOfMass(Vec3 value) {
    Actor().chosenCenter = ToBullet(value);
    actor->simulation.OnChanged(*actor);
}

void Body::MoveTo(Vec3 position, Quat rotation) {
    if (!kinematic || !IsRunning()) return Pose().SetPose(position, rotation);
    UpToDate().target = ToBullet(position, rotation);
}

void Body::MoveBy(Vec3 movement, float turn) {
    if (movement.SquaredLength() == 0 && turn == 0 && !Actor().Rigid().isActive()) return;
    const Quat rotation = Quat::AngleAxis(turn, Vec3::Up()) * Pose().Rotation();
    if (kinematic) return MoveTo(Pose().Position() + movement, rotation);
    const Vec3 speed = movement / Time::Step;
    SetVelocity({speed.x, speed.y != 0 ? speed.y : Velocity().y, speed.z});
    if (turn != 0) Pose().SetRotation(rotation);
}

}  // namespace engine
