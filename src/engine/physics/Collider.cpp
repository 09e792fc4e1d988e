/*
 * Connects a collider to the simulation through its fixture, which it gets in OnEnabled and gives
 * up in OnDisabled. Moves and changes of trigger, layer or shape are reported only while there is
 * a fixture. Bounds and closest points both go through WithShape, which lends them the fixture's
 * shape or a temporary one.
 */
#include "engine/physics/Collider.h"

#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/physics/Physics.h"
#include "engine/physics/bullet/Convert.h"
#include "engine/physics/bullet/ShapeQueries.h"
#include "engine/physics/bullet/Simulation.h"

namespace engine {

using namespace bullet;

Collider::Collider() = default;
Collider::~Collider() = default;

void Collider::SetTrigger(bool value) {
    trigger = value;
    if (fixture) fixture->simulation.OnChanged(*fixture);
}

void Collider::SetMaterial(Asset<PhysicsMaterial> value) { material = value; }

Body* Collider::GetBody() const {
    // Climbs from its own object upwards. A body that isn't running is passed over, so the
    // collider then belongs to the next running one above.
    for (const Object* each = &Owner(); each; each = each->Parent()) {
        Body* const body = FindComponent<Body>(*each);
        if (body && body->IsRunning()) return body;
    }
    return nullptr;
}

template <class Use>
auto Collider::WithShape(Use use) const {
    const Matrix& world = Pose().ToWorld();
    const btTransform place = ToBullet(world.Point(ShapeCenter()), Pose().Rotation());
    // Reshape only marks the fixture and reports it, so the simulation is refreshed before the
    // shape is read.
    if (fixture) fixture->simulation.Refresh();
    // The temporary shape is gone once `use` has returned, so `use` must not keep it or return a
    // reference to it.
    if (!fixture || !fixture->shape) return use(*MakeShape(ScaleOf(world)), place);
    return use(*fixture->shape, place);
}

Bounds Collider::WorldBounds() const {
    return WithShape([](const btCollisionShape& shape, const btTransform& place) { return BoundsOf(shape, place); });
}

Vec3 Collider::ClosestPoint(Vec3 point) const {
    return WithShape([&](const btCollisionShape& shape, const btTransform& place) {
        return bullet::ClosestPoint(shape, place, point);
    });
}

void Collider::Reshape() {
    if (!fixture) return;
    fixture->reshaped = true;
    fixture->simulation.OnChanged(*fixture);
}

void Collider::OnEnabled() { fixture = GetWorld().Get<Physics>().GetSimulation().Join(*this); }

void Collider::OnMoved() {
    if (fixture) fixture->simulation.OnMoved(*fixture);
}

void Collider::OnLayerChanged() {
    if (fixture) fixture->simulation.OnChanged(*fixture);
}

void Collider::OnDisabled() {
    if (fixture) fixture->simulation.Leave(std::move(fixture));
}

}  // namespace engine
