#include "engine/physics/bullet/BulletWorld.h"

#include "engine/math/Scalar.h"
#include "engine/physics/bullet/Convert.h"

namespace engine::bullet {

namespace {

/// The collider that a contact point is on.
Fixture& FixtureAt(const Actor& actor, int index, const btVector3& point) {
    if (actor.fixtures.size() == 1) return *actor.fixtures[0];
    if (index >= 0 && index < static_cast<int>(actor.fixtures.size())) return *actor.fixtures[index];
    // The contacts that Bullet foresees for continuous bodies don't say which.
    Fixture* nearest = nullptr;
    float least = 0;
    for (Fixture* each : actor.fixtures) {
        const float distance = Distance(each->collider->ClosestPoint(FromBullet(point)), FromBullet(point));
        if (nearest && distance >= least) continue;
        nearest = each;
        least = distance;
    }
    return *nearest;
}

btVector3 VelocityOf(const btCollisionObject& object) {
    const btRigidBody* rigid = btRigidBody::upcast(&object);
    return rigid ? rigid->getLinearVelocity() : btVector3(0, 0, 0);
}

const PhysicsMaterial& MaterialOf(const Fixture& fixture) {
    static const PhysicsMaterial usual;
    const Asset<PhysicsMaterial> own = fixture.collider->Material();
    return own ? *own : usual;
}

float DepenetrationSpeed(const Actor& actor) { return actor.body ? actor.body->MaxDepenetrationSpeed() : 1e9f; }

}  // namespace

BulletParts::BulletParts(const CollisionMatrix& matrix) : dispatcher(&configuration, matrix) {
    broadphase.getOverlappingPairCache()->setOverlapFilterCallback(&filter);
    // Whatever moves gets a place in the search tree that lasts for some steps, and the tree of what stands still isn't
    // put in order again each time that something comes to rest.
    broadphase.setVelocityPrediction(1);
    broadphase.m_fupdates = 0;
    onlyForQueries.setVelocityPrediction(0.25f);
    onlyForQueries.m_deferedcollide = true;  // until a search that never comes
}

bool BulletParts::PairFilter::needBroadphaseCollision(btBroadphaseProxy* a, btBroadphaseProxy* b) const {
    const Actor& first = Actor::Of(*static_cast<btCollisionObject*>(a->m_clientObject));
    const Actor& second = Actor::Of(*static_cast<btCollisionObject*>(b->m_clientObject));
    if (first.body == second.body) return false;  // or neither has one: colliders without a body meet only bodies
    return first.trigger || second.trigger || !first.object->isStaticOrKinematicObject() ||
           !second.object->isStaticOrKinematicObject();
}

BulletWorld::BulletWorld(const CollisionMatrix& matrix)
    : BulletParts(matrix), btDiscreteDynamicsWorld(&dispatcher, &broadphase, &solver, &configuration), matrix(matrix) {}

void BulletWorld::Step(float seconds) {
    dispatcher.insideTriggers.clear();
    touches.clear();
    stepSimulation(seconds, 0);
}

btDbvtBroadphase& BulletWorld::TreeOf(const btCollisionObject& object) {
    return Actor::Of(object).onlyForQueries ? onlyForQueries : broadphase;
}

void BulletWorld::AddAlone(btCollisionObject& object) {
    const btCollisionShape& shape = *object.getCollisionShape();
    btVector3 low, high;
    shape.getAabb(object.getWorldTransform(), low, high);
    object.setBroadphaseHandle(TreeOf(object).createProxy(low, high, shape.getShapeType(), &object,
                                                          btBroadphaseProxy::DefaultFilter,
                                                          btBroadphaseProxy::AllFilter, &dispatcher));
}

void BulletWorld::RemoveAlone(btCollisionObject& object) {
    btDbvtBroadphase& tree = TreeOf(object);
    btBroadphaseProxy* const proxy = object.getBroadphaseHandle();
    tree.getOverlappingPairCache()->cleanProxyFromPairs(proxy, &dispatcher);
    tree.destroyProxy(proxy, &dispatcher);
    object.setBroadphaseHandle(nullptr);
}

void BulletWorld::MoveForQueries(btCollisionObject& object) {
    btVector3 low, high;
    object.getCollisionShape()->getAabb(object.getWorldTransform(), low, high);
    onlyForQueries.setAabb(object.getBroadphaseHandle(), low, high, &dispatcher);
}

std::vector<btCollisionObject*> BulletWorld::AllObjects() {
    struct Collector final : btBroadphaseAabbCallback {
        bool process(const btBroadphaseProxy* proxy) override {
            all.push_back(static_cast<btCollisionObject*>(proxy->m_clientObject));
            return true;
        }
        std::vector<btCollisionObject*> all;
    } collector;
    const btVector3 everywhere(BT_LARGE_FLOAT, BT_LARGE_FLOAT, BT_LARGE_FLOAT);
    ForEachTree(LayerMask::All(), [&](btDbvtBroadphase& tree) { tree.aabbTest(-everywhere, everywhere, collector); });
    return collector.all;
}

void BulletWorld::predictUnconstraintMotion(btScalar step) {
    for (int i = 0; i < m_nonStaticRigidBodies.size(); ++i) {
        btRigidBody& rigid = *m_nonStaticRigidBodies[i];
        if (rigid.isStaticOrKinematicObject() || !rigid.isActive()) continue;
        const Body::Damping damping = Actor::Of(rigid).body->GetDamping();
        rigid.setLinearVelocity(rigid.getLinearVelocity() * Max(0, 1 - damping.linear * step));
        rigid.setAngularVelocity(rigid.getAngularVelocity() * Max(0, 1 - damping.angular * step));
    }
    btDiscreteDynamicsWorld::predictUnconstraintMotion(step);
}

void BulletWorld::updateAabbs() {
    // Colliders without a body keep their own up to date: a city has thousands of them.
    for (int i = 0; i < m_nonStaticRigidBodies.size(); ++i) {
        if (m_nonStaticRigidBodies[i]->isActive()) updateSingleAabb(m_nonStaticRigidBodies[i]);
    }
}

void BulletWorld::solveConstraints(btContactSolverInfo& info) {
    for (int i = 0; i < dispatcher.getNumManifolds(); ++i) {
        btPersistentManifold& manifold = *dispatcher.getManifoldByIndexInternal(i);
        if (manifold.getNumContacts() > 0) Prepare(manifold, info);
    }
    btDiscreteDynamicsWorld::solveConstraints(info);
}

void BulletWorld::Prepare(btPersistentManifold& manifold, const btContactSolverInfo& info) {
    const btCollisionObject &firstObject = *manifold.getBody0(), &secondObject = *manifold.getBody1();
    const Actor &first = Actor::Of(firstObject), &second = Actor::Of(secondObject);
    const btManifoldPoint& point = manifold.getContactPoint(0);
    Fixture& a = FixtureAt(first, point.m_index0, point.getPositionWorldOnA());
    Fixture& b = FixtureAt(second, point.m_index1, point.getPositionWorldOnB());
    if (!matrix.Collide(a.Layer(), b.Layer())) return manifold.clearManifold();
    if (firstObject.isActive() || secondObject.isActive()) {
        innerEdges.Smooth(manifold);
        SetFeel(manifold, a, b, info);
    }
    if (manifold.getNumContacts() == 0) return;
    touches.push_back({&a, &b, VelocityOf(secondObject) - VelocityOf(firstObject), &manifold});
}

void BulletWorld::SetFeel(btPersistentManifold& manifold, const Fixture& a, const Fixture& b,
                          const btContactSolverInfo& info) {
    const float friction = PhysicsMaterial::Friction(MaterialOf(a), MaterialOf(b));
    const float bounciness = PhysicsMaterial::Bounciness(MaterialOf(a), MaterialOf(b));
    const float speed = Min(DepenetrationSpeed(*a.actor), DepenetrationSpeed(*b.actor));
    const float depth = speed * info.m_timeStep / info.m_erp2;  // Bullet leaves with this share of the depth a step
    for (int i = 0; i < manifold.getNumContacts(); ++i) {
        btManifoldPoint& each = manifold.getContactPoint(i);
        each.m_combinedFriction = friction;
        each.m_combinedRestitution = bounciness;
        each.m_distance1 = Max(each.m_distance1, -depth);
    }
}

}  // namespace engine::bullet
