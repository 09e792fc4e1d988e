#include "engine/physics/bullet/Simulation.h"

#include <BulletCollision/CollisionShapes/btEmptyShape.h>
#include <LinearMath/btAabbUtil2.h>

#include <algorithm>
#include <bit>

#include "engine/math/Scalar.h"
#include "engine/objects/Search.h"
#include "engine/objects/Time.h"
#include "engine/physics/bullet/Convert.h"
#include "engine/physics/bullet/MassProperties.h"

namespace engine::bullet {

namespace {

/// Where a collider's shape stands, seen from the object of its body. Told by the steps between the two, so that it is
/// the same wherever the body is.
btTransform PlaceSeenFrom(const Object& top, const Collider& collider, Vec3 center) {
    Quat rotation;
    for (const Object* each = &collider.Owner(); each != &top; each = each->Parent()) {
        const Transform& pose = each->Pose();
        center = pose.LocalPosition() + pose.LocalRotation() * (pose.LocalScale() * center);
        rotation = pose.LocalRotation() * rotation;
    }
    return ToBullet(center * ScaleOf(top.Pose().ToWorld()), rotation);
}

bool AreNear(const btTransform& a, const btTransform& b) {
    return (a.getOrigin() - b.getOrigin()).length2() < 1e-10f && a.getBasis() == b.getBasis();
}

/// How far from that point of the body's object a zone can get, however the joints between them turn.
float ReachOf(const Fixture& zone, const Object& top, Vec3 middle, Vec3 center) {
    constexpr float Leap = 2;  // m; figures leap without their bodies
    const Vec3 scale = ScaleOf(top.Pose().ToWorld());
    btVector3 shapeCenter;
    float reach;
    zone.shape->getBoundingSphere(shapeCenter, reach);
    for (const Object* each = &zone.collider->Owner(); each != &top; each = each->Parent()) {
        reach += (center * scale).Length();
        center = each->Pose().LocalPosition();
    }
    return reach + Distance(center * scale, middle) + Leap;
}

bool HasOtherScale(const Fixture& fixture, Vec3 scale) {
    return Distance(scale, fixture.scale) > 1e-4f * scale.Length();
}

}  // namespace

Simulation::Simulation(const PhysicsSettings& settings)
    : gravity(settings.gravity), matrix(settings.apart), world(std::make_unique<BulletWorld>(matrix)) {}

Simulation::~Simulation() = default;

std::unique_ptr<Fixture> Simulation::Join(Collider& collider) {
    auto fixture = std::make_unique<Fixture>(*this);
    fixture->collider = &collider;
    OnChanged(*fixture);
    return fixture;
}

void Simulation::OnMoved(Fixture& fixture) {
    const bool goesWithItsBody = telling && fixture.actor && !fixture.IsAlone() && !fixture.IsZone();
    if (!goesWithItsBody || fixture.actor->body->IsKinematic()) OnChanged(fixture);
}

void Simulation::OnChanged(Fixture& fixture) {
    if (fixture.queued) return;
    fixture.queued = true;
    changedFixtures.push_back(&fixture);
}

void Simulation::Leave(std::unique_ptr<Fixture> fixture) {
    Detach(*fixture);
    fixture->collider = nullptr;
    left.push_back(std::move(fixture));
}

void Simulation::Queue(RigidActor& actor) {
    if (actor.queued || !actor.body->IsRunning()) return;
    actor.queued = true;
    changedActors.push_back(&actor);
}

void Simulation::Join(RigidActor& actor) {
    OnChanged(actor);
    ReassignColliders(actor);
}

void Simulation::ReassignColliders(const RigidActor& actor) {
    ForEachComponent<Collider>(actor.body->Owner(), Inactive::Skipped, [this](Collider& each) {
        if (each.fixture) OnChanged(*each.fixture);
    });
}

void Simulation::OnChanged(RigidActor& actor) {
    actor.changed = true;
    Queue(actor);
}

void Simulation::OnMoved(RigidActor& actor) {
    if (telling == &actor) return;
    if (telling && !actor.body->IsKinematic()) {
        toTell.push_back(&actor);  // an object above was moved by physics: this one stays where physics has it
    } else {
        Queue(actor);
    }
}

void Simulation::Leave(RigidActor& actor) {
    for (Actor* const parts : {static_cast<Actor*>(&actor), static_cast<Actor*>(&actor.zones)}) {
        for (Fixture* each : parts->fixtures) {
            each->actor = nullptr;
            each->collider->SetHearsMoves(true);
        }
        parts->fixtures.clear();
    }
    if (actor.zones.object) world->RemoveAlone(*actor.zones.object);
    actor.zones.object.reset();
    ReassignColliders(actor);
    links.OnChanged(actor);
    if (actor.IsInWorld()) {
        WakeAround(*actor.object);
        world->removeRigidBody(&actor.Rigid());
    }
    actor.Rigid().clearForces();
    actor.Rigid().setLinearVelocity({0, 0, 0});
    actor.Rigid().setAngularVelocity({0, 0, 0});
    actor.target.reset();
    std::erase(changedActors, &actor);
    actor.queued = false;
}

std::unique_ptr<Link> Simulation::Join(const BodyJoint& joint) {
    auto link = std::make_unique<Link>(*this, joint);
    links.Join(*link);
    return link;
}

void Simulation::Refresh() {
    if (telling) return;  // a query while objects follow their bodies: it would find half of them
    // Index loops: an update may queue others.
    for (size_t i = 0; i < changedFixtures.size(); ++i) Update(*changedFixtures[i]);
    changedFixtures.clear();
    for (size_t i = 0; i < changedActors.size(); ++i) Update(*changedActors[i]);
    changedActors.clear();
    links.Refresh();
    left.clear();
    oldShapes.clear();
}

void Simulation::Update(Fixture& fixture) {
    fixture.queued = false;
    if (!fixture.collider) return;
    const Collider& collider = *fixture.collider;
    Body* const body = collider.GetBody();
    const bool alone = !body || collider.IsTrigger();
    const bool onlyForQueries = matrix.OnlyForQueries().Has(fixture.Layer());

    const bool changesBody = !fixture.actor || fixture.actor->body != body;
    if (changesBody) fixture.id = ++lastId;
    if (changesBody || alone != fixture.IsAlone() || onlyForQueries != fixture.actor->onlyForQueries ||
        fixture.alone.trigger != collider.IsTrigger()) {
        Detach(fixture);
        fixture.alone.trigger = collider.IsTrigger();
        fixture.reshaped = true;  // a mesh has another shape on a body
    }
    if (fixture.IsZone() && !fixture.reshaped) return;  // whoever meets it looks where it is
    const Vec3 scale = ScaleOf(collider.Pose().ToWorld());
    if (fixture.reshaped || HasOtherScale(fixture, scale)) Reshape(fixture, scale);
    if (alone) {
        if (!fixture.actor) AttachAlone(fixture, body);
        PlaceAlone(fixture);
    } else if (onlyForQueries) {
        if (!fixture.actor) AttachZone(fixture, *body);
    } else {
        if (!fixture.actor) {
            fixture.actor = &body->Actor();
            fixture.actor->fixtures.push_back(&fixture);
            OnChanged(body->Actor());
        }
        PlaceInBody(fixture);
    }
}

void Simulation::Reshape(Fixture& fixture, Vec3 scale) {
    const std::unique_ptr<btCollisionShape>& old = oldShapes.emplace_back(std::move(fixture.shape));
    fixture.shape = fixture.collider->MakeShape(scale);
    fixture.scale = scale;
    fixture.reshaped = false;
    if (!fixture.actor) return;
    if (fixture.IsZone()) return OnZonesChanged(fixture.actor->body->Actor());
    if (!fixture.IsAlone()) return OnChanged(static_cast<RigidActor&>(*fixture.actor));
    if (old->getShapeType() != fixture.shape->getShapeType()) return Detach(fixture);  // Bullet remembers the kind
    fixture.alone.object->setCollisionShape(fixture.shape.get());
}

void Simulation::Detach(Fixture& fixture) {
    if (fixture.alone.object) {
        if (!fixture.alone.trigger && !fixture.alone.onlyForQueries) WakeAround(*fixture.alone.object);
        if (fixture.alone.object->isActive()) std::erase(movers, fixture.alone.object.get());
        world->RemoveAlone(*fixture.alone.object);
        fixture.alone.object.reset();
    } else if (fixture.IsZone()) {
        std::erase(fixture.actor->fixtures, &fixture);
        fixture.collider->SetHearsMoves(true);
    } else if (fixture.actor) {
        std::erase(fixture.actor->fixtures, &fixture);
        OnChanged(static_cast<RigidActor&>(*fixture.actor));
    }
    fixture.actor = nullptr;
}

void Simulation::AttachAlone(Fixture& fixture, Body* body) {
    fixture.actor = &fixture.alone;
    fixture.alone.body = body;
    fixture.alone.onlyForQueries = matrix.OnlyForQueries().Has(fixture.Layer());
    fixture.alone.fixtures = {&fixture};
    auto object = std::make_unique<btCollisionObject>();
    object->setUserPointer(&fixture.alone);
    object->setCollisionShape(fixture.shape.get());
    // Kinematic to Bullet even if it never moves: what moves wakes what it touches.
    object->setCollisionFlags(btCollisionObject::CF_KINEMATIC_OBJECT | btCollisionObject::CF_CUSTOM_MATERIAL_CALLBACK |
                              (fixture.alone.trigger ? btCollisionObject::CF_NO_CONTACT_RESPONSE : 0));
    object->forceActivationState(ISLAND_SLEEPING);
    fixture.alone.object = std::move(object);
}

void Simulation::AttachZone(Fixture& fixture, Body& body) {
    Zones& zones = body.Actor().zones;
    fixture.actor = &zones;
    fixture.collider->SetHearsMoves(false);
    zones.body = &body;
    zones.fixtures.push_back(&fixture);
    OnZonesChanged(body.Actor());
}

void Simulation::OnZonesChanged(RigidActor& actor) {
    actor.zones.changed = true;
    Queue(actor);
}

void Simulation::PlaceZones(RigidActor& actor) {
    Zones& zones = actor.zones;
    if (zones.fixtures.empty()) return;
    if (zones.changed) {
        float reach = 0;
        for (const Fixture* each : zones.fixtures) {
            reach = Max(reach, ReachOf(*each, actor.body->Owner(), FromBullet(actor.center.getOrigin()),
                                       each->collider->ShapeCenter()));
        }
        zones.around.setUnscaledRadius(reach);
        zones.changed = false;
    }
    const bool isNew = !zones.object;
    if (isNew) {
        zones.object = std::make_unique<btCollisionObject>();
        zones.object->setUserPointer(static_cast<Actor*>(&zones));
        zones.object->setCollisionShape(&zones.around);
    }
    zones.object->setWorldTransform(btTransform(btQuaternion::getIdentity(), actor.told.getOrigin()));
    isNew ? world->AddAlone(*zones.object) : world->MoveForQueries(*zones.object);
}

btTransform Simulation::PlaceOf(const Actor& actor, size_t index) {
    Fixture& fixture = *actor.fixtures[index];
    if (!fixture.IsZone()) return actor.PlaceOf(static_cast<int>(index));
    const Transform& pose = fixture.collider->Pose();
    const Matrix& place = pose.ToWorld();
    if (const Vec3 scale = ScaleOf(place); HasOtherScale(fixture, scale)) Reshape(fixture, scale);
    return ToBullet(place.Point(fixture.collider->ShapeCenter()), pose.Rotation());
}

void Simulation::PlaceAlone(Fixture& fixture) {
    btCollisionObject& object = *fixture.alone.object;
    const Transform& pose = fixture.collider->Pose();
    object.setWorldTransform(ToBullet(pose.ToWorld().Point(fixture.collider->ShapeCenter()), pose.Rotation()));
    if (!object.getBroadphaseHandle()) {
        world->AddAlone(object);
    } else if (fixture.alone.onlyForQueries) {
        return world->MoveForQueries(object);
    } else {
        UpdateBounds(object);
    }
    if (!object.isActive()) movers.push_back(&object);
    object.forceActivationState(ACTIVE_TAG);
}

void Simulation::PlaceInBody(Fixture& fixture) {
    auto& actor = static_cast<RigidActor&>(*fixture.actor);
    const btTransform place = PlaceSeenFrom(actor.body->Owner(), *fixture.collider, fixture.collider->ShapeCenter());
    if (!actor.changed && AreNear(place, fixture.inBody)) return;
    fixture.inBody = place;
    if (actor.changed || !actor.object->getCollisionShape()->isCompound()) return OnChanged(actor);
    // The weight stays as it is: doors and turrets turn all the time.
    const auto index = std::find(actor.fixtures.begin(), actor.fixtures.end(), &fixture) - actor.fixtures.begin();
    static_cast<btCompoundShape&>(*actor.combined)
        .updateChildTransform(static_cast<int>(index), actor.center.inverseTimes(place));
    actor.Rigid().activate(true);
    world->updateSingleAabb(&actor.Rigid());
}

void Simulation::Update(RigidActor& actor) {
    actor.queued = false;
    if (actor.changed) Combine(actor);
    Place(actor);
}

void Simulation::Combine(RigidActor& actor) {
    actor.changed = false;
    actor.zones.changed = true;
    btRigidBody& rigid = actor.Rigid();
    links.OnChanged(actor);                                 // they are fixed to its centre
    if (actor.IsInWorld()) world->removeRigidBody(&rigid);  // and all that Bullet remembers of its old shape

    const MassProperties mass = Weigh(actor.fixtures);
    actor.inertia = mass.inertia;
    actor.center = mass.center;
    if (actor.chosenCenter) actor.center.setOrigin(*actor.chosenCenter);

    oldShapes.push_back(std::move(actor.combined));
    if (actor.fixtures.size() == 1 && !actor.chosenCenter) {
        rigid.setCollisionShape(actor.fixtures[0]->shape.get());
    } else if (actor.fixtures.empty()) {
        actor.combined = std::make_unique<btEmptyShape>();
        rigid.setCollisionShape(actor.combined.get());
    } else {
        auto compound = std::make_unique<btCompoundShape>(true, static_cast<int>(actor.fixtures.size()));
        for (const Fixture* each : actor.fixtures) {
            compound->addChildShape(actor.center.inverseTimes(each->inBody), each->shape.get());
        }
        rigid.setCollisionShape(compound.get());
        actor.combined = std::move(compound);
    }
    ApplySettings(actor);
    rigid.setWorldTransform(PlaceOf(actor));
    world->addRigidBody(&rigid, btBroadphaseProxy::DefaultFilter, btBroadphaseProxy::AllFilter);
}

void Simulation::OnAdjusted(RigidActor& actor) {
    if (actor.IsInWorld()) ApplySettings(actor);  // the others get them when they come
}

void Simulation::ApplySettings(RigidActor& actor) {
    const Body& body = *actor.body;
    btRigidBody& rigid = actor.Rigid();
    const float mass = body.IsKinematic() ? 0 : body.Mass();
    rigid.setMassProps(mass, actor.inertia * mass);
    const int flags =
        rigid.getCollisionFlags() & ~(btCollisionObject::CF_STATIC_OBJECT | btCollisionObject::CF_KINEMATIC_OBJECT);
    rigid.setCollisionFlags(flags | (body.IsKinematic() ? btCollisionObject::CF_KINEMATIC_OBJECT : 0));
    rigid.setGravity(body.HasGravity() ? ToBullet(gravity) : btVector3(0, 0, 0));

    const auto free = [&](int axis) { return body.FrozenAxes() & axis ? 0.0f : 1.0f; };
    rigid.setLinearFactor({free(Body::MoveX), free(Body::MoveY), free(Body::MoveZ)});
    rigid.setAngularFactor({free(Body::TurnX), free(Body::TurnY), free(Body::TurnZ)});
    rigid.setLinearVelocity(rigid.getLinearVelocity() * rigid.getLinearFactor());
    rigid.setAngularVelocity(rigid.getAngularVelocity() * rigid.getAngularFactor());

    btVector3 low, high;
    rigid.getCollisionShape()->getAabb(btTransform::getIdentity(), low, high);
    const float thickness =
        body.Detection() == CollisionDetection::Continuous ? (high - low)[(high - low).minAxis()] : 0;
    rigid.setCcdMotionThreshold(thickness / 2);
    rigid.setCcdSweptSphereRadius(thickness / 4);
    // What floats may be slow without being at rest.
    const bool floats = !body.HasGravity() && !body.IsKinematic();
    rigid.forceActivationState(floats ? DISABLE_DEACTIVATION : ACTIVE_TAG);
    rigid.setDeactivationTime(0);
}

void Simulation::Place(RigidActor& actor) {
    btRigidBody& rigid = actor.Rigid();
    actor.told = PlaceOf(actor);
    rigid.setCenterOfMassTransform(actor.told);
    rigid.setInterpolationWorldTransform(actor.told);  // it jumps there: that is no speed
    rigid.activate(true);
    UpdateBounds(rigid);
    PlaceZones(actor);
}

btTransform Simulation::PlaceOf(const RigidActor& actor) {
    const Transform& pose = actor.body->Pose();
    return ToBullet(pose.Position(), pose.Rotation()) * actor.center;
}

void Simulation::UpdateBounds(btCollisionObject& object) {
    const btVector3 low = object.getBroadphaseHandle()->m_aabbMin, high = object.getBroadphaseHandle()->m_aabbMax;
    world->updateSingleAabb(&object);
    const btBroadphaseProxy& now = *object.getBroadphaseHandle();
    if (!TestAabbAgainstAabb2(low, high, now.m_aabbMin, now.m_aabbMax)) freed.push_back({low, high});
}

void Simulation::WakeAround(const btCollisionObject& object) {
    freed.push_back({object.getBroadphaseHandle()->m_aabbMin, object.getBroadphaseHandle()->m_aabbMax});
}

/// Once for all that has gone: a quarter of the city leaves thousands at a time.
void Simulation::WakeNeighbours() {
    if (freed.empty()) return;
    Space all = freed[0];
    for (const Space& each : freed) {
        all.low.setMin(each.low);
        all.high.setMax(each.high);
    }
    const btAlignedObjectArray<btRigidBody*>& bodies = world->getNonStaticRigidBodies();
    for (int i = 0; i < bodies.size(); ++i) {
        if (bodies[i]->isActive()) continue;
        const btBroadphaseProxy& own = *bodies[i]->getBroadphaseHandle();
        const auto isBesideIt = [&](const Space& each) {
            return TestAabbAgainstAabb2(each.low, each.high, own.m_aabbMin, own.m_aabbMax);
        };
        if (isBesideIt(all) && std::ranges::any_of(freed, isBesideIt)) bodies[i]->activate();
    }
    freed.clear();
}

void Simulation::Step() {
    Refresh();
    WakeNeighbours();
    btAlignedObjectArray<btRigidBody*>& bodies = world->getNonStaticRigidBodies();
    for (int i = 0; i < bodies.size(); ++i) {
        auto& actor = static_cast<RigidActor&>(Actor::Of(*bodies[i]));
        if (!actor.target) continue;
        bodies[i]->setWorldTransform(*actor.target * actor.center);
        actor.target.reset();
    }
    world->Step(Time::Step);
    for (btCollisionObject* each : movers) each->forceActivationState(ISLAND_SLEEPING);
    movers.clear();
    reports.Collect(*world);
    TellObjects();
}

void Simulation::TellObjects() {
    btAlignedObjectArray<btRigidBody*>& bodies = world->getNonStaticRigidBodies();
    for (int i = 0; i < bodies.size(); ++i) {
        auto& actor = static_cast<RigidActor&>(Actor::Of(*bodies[i]));
        if (!(bodies[i]->getWorldTransform() == actor.told)) toTell.push_back(&actor);
    }
    for (size_t i = 0; i < toTell.size(); ++i) TellObject(*toTell[i]);  // more come while objects move those below
    toTell.clear();
}

void Simulation::TellObject(RigidActor& actor) {
    if (!actor.IsInWorld()) return;  // switched off by someone who was told before
    telling = &actor;
    actor.told = actor.Rigid().getWorldTransform();
    PlaceZones(actor);
    const btTransform place = actor.told * actor.center.inverse();
    Transform& pose = actor.body->Pose();
    pose.SetPose(FromBullet(place.getOrigin()), FromBullet(place.getRotation()));
    pose.ToWorld();  // reading asks to be called when it moves again
    for (const Fixture* each : actor.fixtures) each->collider->Pose().ToWorld();
    telling = nullptr;
}

void Simulation::Restart() {
    Refresh();
    auto fresh = std::make_unique<BulletWorld>(matrix);
    links.MoveTo(*fresh);
    std::vector<btCollisionObject*> objects = world->AllObjects();
    std::ranges::sort(objects, {}, [](const btCollisionObject* each) {
        const Actor& actor = Actor::Of(*each);
        const Fixture* const first = actor.fixtures.empty() ? nullptr : actor.fixtures[0];
        return std::pair(actor.body ? actor.body->Owner().Id() : first->collider->Owner().Id(), first ? first->id : 0);
    });
    for (btCollisionObject* each : objects) {
        if (btRigidBody* const rigid = btRigidBody::upcast(each)) {
            world->removeRigidBody(rigid);
            fresh->addRigidBody(rigid, btBroadphaseProxy::DefaultFilter, btBroadphaseProxy::AllFilter);
        } else {
            world->RemoveAlone(*each);
            fresh->AddAlone(*each);
        }
    }
    world = std::move(fresh);
}

uint64_t Simulation::Hash(uint64_t hash) const {
    const btAlignedObjectArray<btRigidBody*>& bodies = world->getNonStaticRigidBodies();
    for (int i = 0; i < bodies.size(); ++i) {
        for (const btVector3& each : {bodies[i]->getLinearVelocity(), bodies[i]->getAngularVelocity()}) {
            for (int axis = 0; axis < 3; ++axis) hash = (hash ^ std::bit_cast<uint32_t>(each[axis])) * 0x100000001b3u;
        }
    }
    return hash;
}

}  // namespace engine::bullet
