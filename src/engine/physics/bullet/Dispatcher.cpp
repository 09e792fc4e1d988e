#include "engine/physics/bullet/Dispatcher.h"

#include <BulletCollision/BroadphaseCollision/btCollisionAlgorithm.h>
#include <BulletCollision/CollisionDispatch/btCollisionObjectWrapper.h>
#include <BulletCollision/CollisionDispatch/btInternalEdgeUtility.h>
#include <BulletCollision/CollisionDispatch/btManifoldResult.h>
#include <BulletCollision/CollisionShapes/btPolyhedralConvexShape.h>
#include <LinearMath/btAabbUtil2.h>

#include <algorithm>

#include "engine/physics/CollisionMatrix.h"
#include "engine/physics/bullet/Actor.h"

namespace engine::bullet {

namespace {

bool AnyCollide(const btCollisionObject& a, const btCollisionObject& b, const CollisionMatrix& matrix) {
    if (!a.getUserPointer() || !b.getUserPointer()) return true;  // a probe
    for (const Fixture* first : Actor::Of(a).fixtures) {
        for (const Fixture* second : Actor::Of(b).fixtures) {
            if (matrix.Collide(first->Layer(), second->Layer())) return true;
        }
    }
    return false;
}

class DeepestPoint final : public btManifoldResult {
public:
    using btManifoldResult::btManifoldResult;

    void addContactPoint(const btVector3& normal, const btVector3& point, btScalar distance) override {
        if (distance > deepest) return;
        deepest = distance;
        // The algorithm may have taken the two the other way round.
        const bool swapped = m_manifoldPtr->getBody0() != m_body0Wrap->getCollisionObject();
        found = swapped ? Dispatcher::Overlap{point + normal * distance, -normal} : Dispatcher::Overlap{point, normal};
    }

    std::optional<Dispatcher::Overlap> found;

private:
    btScalar deepest = 0;
};

bool HasHull(const Actor& actor) {
    return std::ranges::any_of(
        actor.fixtures, [](const Fixture* each) { return each->shape->getShapeType() == CONVEX_HULL_SHAPE_PROXYTYPE; });
}

void FindFaces(const Actor& actor) {
    for (const Fixture* each : actor.fixtures) {
        if (!each->shape->isPolyhedral()) continue;
        auto& shape = static_cast<btPolyhedralConvexShape&>(*each->shape);
        if (!shape.getConvexPolyhedron()) shape.initializePolyhedralFeatures();
    }
}

/// Bullet's own cure for the edges between the triangles of one mesh; see InnerEdges for those between boxes.
bool SmoothMeshEdges(btManifoldPoint& point, const btCollisionObjectWrapper* first, int firstPart, int firstIndex,
                     const btCollisionObjectWrapper* second, int secondPart, int secondIndex) {
    btAdjustInternalEdgeContacts(point, first, second, firstPart, firstIndex);
    btAdjustInternalEdgeContacts(point, second, first, secondPart, secondIndex);
    return true;
}

}  // namespace

Dispatcher::Dispatcher(btCollisionConfiguration* configuration, const CollisionMatrix& matrix)
    : btCollisionDispatcher(configuration), matrix(matrix) {
    setNearCallback(OnNear);
    gContactAddedCallback = SmoothMeshEdges;  // only for objects that ask for it
}

bool Dispatcher::needsCollision(const btCollisionObject* a, const btCollisionObject* b) {
    return btCollisionDispatcher::needsCollision(a, b) && AnyCollide(*a, *b, matrix);
}

bool Dispatcher::needsResponse(const btCollisionObject* a, const btCollisionObject* b) {
    return btCollisionDispatcher::needsResponse(a, b) && AnyCollide(*a, *b, matrix);
}

void Dispatcher::OnNear(btBroadphasePair& pair, btCollisionDispatcher& base, const btDispatcherInfo& info) {
    auto& dispatcher = static_cast<Dispatcher&>(base);
    const Actor& a = Actor::Of(*static_cast<btCollisionObject*>(pair.m_pProxy0->m_clientObject));
    const Actor& b = Actor::Of(*static_cast<btCollisionObject*>(pair.m_pProxy1->m_clientObject));
    if (!a.trigger && !b.trigger) {
        // With faces they touch at all corners at once. On one alone a motorbike that falls sinks into the ground.
        if (HasHull(a) || HasHull(b)) {
            FindFaces(a);
            FindFaces(b);
        }
        return defaultNearCallback(pair, dispatcher, info);
    }
    for (size_t i = 0; i < a.fixtures.size(); ++i) {
        for (size_t j = 0; j < b.fixtures.size(); ++j) {
            Fixture &first = *a.fixtures[i], &second = *b.fixtures[j];
            if (dispatcher.matrix.Collide(first.Layer(), second.Layer()) &&
                dispatcher.FindOverlap(*first.shape, a.PlaceOf(i), *second.shape, b.PlaceOf(j))) {
                dispatcher.insideTriggers.emplace_back(&first, &second);
            }
        }
    }
}

std::optional<Dispatcher::Overlap> Dispatcher::FindOverlap(const btCollisionShape& first, const btTransform& firstPlace,
                                                           const btCollisionShape& second,
                                                           const btTransform& secondPlace) {
    btVector3 low, high, low2, high2;
    first.getAabb(firstPlace, low, high);
    second.getAabb(secondPlace, low2, high2);
    if (!TestAabbAgainstAabb2(low, high, low2, high2)) return {};

    const auto place = [](btCollisionObject& probe, const btCollisionShape& shape, const btTransform& place) {
        probe.setCollisionShape(const_cast<btCollisionShape*>(&shape));
        probe.setWorldTransform(place);
        return btCollisionObjectWrapper(nullptr, &shape, &probe, probe.getWorldTransform(), -1, -1);
    };
    const btCollisionObjectWrapper a = place(firstProbe, first, firstPlace),
                                   b = place(secondProbe, second, secondPlace);
    btCollisionAlgorithm* const algorithm = findAlgorithm(&a, &b, nullptr, BT_CONTACT_POINT_ALGORITHMS);
    DeepestPoint result(&a, &b);
    algorithm->processCollision(&a, &b, btDispatcherInfo(), &result);
    algorithm->~btCollisionAlgorithm();
    freeCollisionAlgorithm(algorithm);
    return result.found;
}

}  // namespace engine::bullet
