#include "engine/physics/bullet/ShapeQueries.h"

#include <BulletCollision/CollisionShapes/btBoxShape.h>
#include <BulletCollision/CollisionShapes/btBvhTriangleMeshShape.h>
#include <BulletCollision/CollisionShapes/btCapsuleShape.h>
#include <BulletCollision/CollisionShapes/btConvexPolyhedron.h>
#include <BulletCollision/CollisionShapes/btSphereShape.h>
#include <BulletCollision/NarrowPhaseCollision/btRaycastCallback.h>

#include "engine/math/Scalar.h"
#include "engine/physics/bullet/Convert.h"
#include "engine/physics/bullet/HullShape.h"

namespace engine::bullet {

namespace {

/// From its centre to that of one of its round ends.
Vec3 HalfAxis(const btCapsuleShape& capsule) {
    const float half = capsule.getHalfHeight();
    return {capsule.getUpAxis() == 0 ? half : 0, capsule.getUpAxis() == 1 ? half : 0,
            capsule.getUpAxis() == 2 ? half : 0};
}

Bounds BoundsOf(const btBoxShape& box) { return {{}, FromBullet(box.getHalfExtentsWithMargin())}; }

std::optional<RayEntry> EnterHull(const Ray& ray, const HullShape& hull) {
    float enters = -1, leaves = 1e30f;
    Vec3 normal;
    const btAlignedObjectArray<btFace>& faces = hull.Faces().m_faces;
    for (int i = 0; i < faces.size(); ++i) {
        const btScalar* plane = faces[i].m_plane;
        const Vec3 outwards(plane[0], plane[1], plane[2]);
        const float height = Dot(outwards, ray.origin) + plane[3];
        const float sinks = -Dot(outwards, ray.direction);
        if (sinks == 0) {
            if (height > 0) return {};
        } else if (sinks > 0) {
            if (height / sinks <= enters) continue;
            enters = height / sinks;
            normal = outwards;
        } else {
            leaves = Min(leaves, height / sinks);
        }
    }
    if (enters < 0 || enters > leaves) return {};
    return RayEntry{enters, normal};
}

std::optional<RayEntry> EnterMesh(const Ray& ray, float length, const btBvhTriangleMeshShape& mesh) {
    struct Nearest final : btTriangleRaycastCallback {
        using btTriangleRaycastCallback::btTriangleRaycastCallback;
        btScalar reportHit(const btVector3& hitNormal, btScalar fraction, int, int) override {
            normal = hitNormal;
            return fraction;
        }
        btVector3 normal;
    };
    const btVector3 from = ToBullet(ray.origin), to = ToBullet(ray.At(length));
    Nearest nearest(from, to, btTriangleRaycastCallback::kF_FilterBackfaces);
    const_cast<btBvhTriangleMeshShape&>(mesh).performRaycast(&nearest, from, to);
    if (nearest.m_hitFraction >= 1) return {};
    return RayEntry{nearest.m_hitFraction * length, FromBullet(nearest.normal)};
}

std::optional<RayEntry> EnterLocal(const Ray& ray, float length, const btCollisionShape& shape) {
    switch (shape.getShapeType()) {
        case BOX_SHAPE_PROXYTYPE:
            return Enter(ray, BoundsOf(static_cast<const btBoxShape&>(shape)));
        case SPHERE_SHAPE_PROXYTYPE:
            return EnterSphere(ray, {}, static_cast<const btSphereShape&>(shape).getRadius());
        case CAPSULE_SHAPE_PROXYTYPE: {
            const auto& capsule = static_cast<const btCapsuleShape&>(shape);
            return EnterCapsule(ray, -HalfAxis(capsule), HalfAxis(capsule), capsule.getRadius());
        }
        case CONVEX_HULL_SHAPE_PROXYTYPE:
            return EnterHull(ray, static_cast<const HullShape&>(shape));
        default:
            return EnterMesh(ray, length, static_cast<const btBvhTriangleMeshShape&>(shape));
    }
}

Vec3 Outside(Vec3 point, Vec3 center, float radius) {
    const Vec3 away = point - center;
    const float distance = away.Length();
    return distance <= radius ? point : center + away * (radius / distance);
}

}  // namespace

std::optional<RayEntry> Enter(const Ray& ray, float length, const btCollisionShape& shape, const btTransform& place) {
    const btMatrix3x3 toLocal = place.getBasis().transpose();
    const Ray local{FromBullet(toLocal * (ToBullet(ray.origin) - place.getOrigin())),
                    FromBullet(toLocal * ToBullet(ray.direction))};
    auto entry = EnterLocal(local, length, shape);
    if (!entry || entry->distance > length) return {};
    entry->normal = FromBullet(place.getBasis() * ToBullet(entry->normal));
    return entry;
}

Bounds BoundsOf(const btCollisionShape& shape, const btTransform& place) {
    btVector3 low, high;
    shape.getAabb(place, low, high);
    return Bounds::Between(FromBullet(low), FromBullet(high));
}

Vec3 ClosestPoint(const btCollisionShape& shape, const btTransform& place, Vec3 point) {
    const Vec3 local = FromBullet(place.invXform(ToBullet(point)));
    const auto toWorld = [&](Vec3 closest) { return FromBullet(place * ToBullet(closest)); };
    switch (shape.getShapeType()) {
        case BOX_SHAPE_PROXYTYPE:
            return toWorld(BoundsOf(static_cast<const btBoxShape&>(shape)).ClosestPoint(local));
        case SPHERE_SHAPE_PROXYTYPE:
            return toWorld(Outside(local, {}, static_cast<const btSphereShape&>(shape).getRadius()));
        case CAPSULE_SHAPE_PROXYTYPE: {
            const auto& capsule = static_cast<const btCapsuleShape&>(shape);
            const Vec3 half = HalfAxis(capsule);
            const float share = half.SquaredLength() > 0 ? Dot(local, half) / half.SquaredLength() : 0;
            return toWorld(Outside(local, half * Clamp(share, -1.0f, 1.0f), capsule.getRadius()));
        }
        default:
            return BoundsOf(shape, place).ClosestPoint(point);
    }
}

}  // namespace engine::bullet
