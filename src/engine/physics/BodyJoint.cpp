/*
 * Ties a joint to the simulation while its component is enabled: OnEnabled joins and keeps the
 * link, OnDisabled leaves and drops it. The rest pose is taken on creation and on Connect, not on
 * enabling.
 */
#include "engine/physics/BodyJoint.h"

#include "engine/objects/World.h"
#include "engine/physics/Physics.h"
#include "engine/physics/bullet/Simulation.h"

namespace engine {

using namespace bullet;

BodyJoint::BodyJoint() = default;
BodyJoint::~BodyJoint() = default;

void BodyJoint::Connect(Body* other) {
    connected = other;
    RememberRest();
    if (link) link->simulation.OnChanged(*link);
}

void BodyJoint::OnCreated() { RememberRest(); }

void BodyJoint::RememberRest() {
    tiedToWorld = !connected;
    restPosition = Pose().Position();
    restRotation = Pose().Rotation();
    if (tiedToWorld) return;
    const Transform& other = connected->Pose();
    // With the other body unturned at x = 5, a joint at x = 7 rests at 2.
    restPosition = other.DirectionToLocal(restPosition - other.Position());
    restRotation = other.Rotation().Inverse() * restRotation;
}

void BodyJoint::OnEnabled() { link = GetWorld().Get<Physics>().GetSimulation().Join(*this); }

void BodyJoint::OnDisabled() {
    if (!link) return;
    link->simulation.Leave(*link);
    link.reset();
}

}  // namespace engine
