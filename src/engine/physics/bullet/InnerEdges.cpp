#include "engine/physics/bullet/InnerEdges.h"

#include <BulletCollision/CollisionShapes/btBoxShape.h>

#include "engine/physics/bullet/Actor.h"
#include "engine/physics/bullet/Convert.h"
#include "engine/physics/bullet/ShapeQueries.h"

namespace engine::bullet {

namespace {

constexpr float Reach = 0.045f;  // m; Bullet rounds edges by 0.04, so contacts with them may be that far away

bool IsFixedBox(const btCollisionObject& object) {
    return !Actor::Of(object).body && object.getCollisionShape()->getShapeType() == BOX_SHAPE_PROXYTYPE;
}

}  // namespace

void InnerEdges::Smooth(btPersistentManifold& manifold) const {
    const bool boxIsFirst = IsFixedBox(*manifold.getBody0());
    if (!boxIsFirst && !IsFixedBox(*manifold.getBody1())) return;
    const btCollisionObject& box = boxIsFirst ? *manifold.getBody0() : *manifold.getBody1();
    for (int i = manifold.getNumContacts(); i-- > 0;) {
        btManifoldPoint& contact = manifold.getContactPoint(i);
        const btVector3 point = boxIsFirst ? contact.getPositionWorldOnA() : contact.getPositionWorldOnB();
        const btVector3 normal = boxIsFirst ? -contact.m_normalWorldOnB : contact.m_normalWorldOnB;
        const btVector3 smooth = SmoothNormal(box, point, normal);
        if (smooth.isZero()) {
            manifold.removeContactPoint(i);
        } else {
            contact.m_normalWorldOnB = boxIsFirst ? -smooth : smooth;
        }
    }
}

btVector3 InnerEdges::SmoothNormal(const btCollisionObject& box, const btVector3& point,
                                   const btVector3& normal) const {
    const btTransform& place = box.getWorldTransform();
    const btVector3 half = static_cast<const btBoxShape*>(box.getCollisionShape())->getHalfExtentsWithMargin();
    btVector3 local = place.invXform(point), inside = local;
    btVector3 sides(0, 0, 0);  // 1 or -1 for each face that the point is at
    for (int axis = 0; axis < 3; ++axis) {
        if (half[axis] - std::abs(local[axis]) > Reach) continue;
        sides[axis] = local[axis] > 0 ? 1.0f : -1.0f;
        inside[axis] = sides[axis] * (half[axis] - Reach / 2);
    }
    if (sides.length2() < 2) return normal;  // in the middle of a face

    btVector3 smooth = normal * place.getBasis();
    btVector3 open = sides;
    for (int axis = 0; axis < 3; ++axis) {
        if (sides[axis] == 0) continue;
        btVector3 beyond = inside;
        beyond[axis] = sides[axis] * (half[axis] + Reach / 2);
        if (!IsSolid(place * beyond, box)) continue;
        smooth[axis] = open[axis] = 0;
    }
    if (smooth.length2() < 0.01f) smooth = open;  // it was all against a covered face
    return smooth.isZero() ? smooth : place.getBasis() * smooth.normalized();
}

bool InnerEdges::IsSolid(const btVector3& point, const btCollisionObject& except) const {
    struct Finder final : btBroadphaseAabbCallback {
        Finder(const btVector3& point, const btCollisionObject& except) : point(FromBullet(point)), except(except) {}
        bool process(const btBroadphaseProxy* proxy) override {
            const auto& object = *static_cast<const btCollisionObject*>(proxy->m_clientObject);
            if (found || &object == &except || !IsFixedBox(object) || Actor::Of(object).trigger) return true;
            found =
                Distance(ClosestPoint(*object.getCollisionShape(), object.getWorldTransform(), point), point) < 1e-4f;
            return true;
        }
        const Vec3 point;
        const btCollisionObject& except;
        bool found = false;
    } finder(point, except);
    broadphase.aabbTest(point, point, finder);
    return finder.found;
}

}  // namespace engine::bullet
