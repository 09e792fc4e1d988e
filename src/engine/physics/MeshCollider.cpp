#include "engine/physics/MeshCollider.h"

#include <BulletCollision/CollisionDispatch/btInternalEdgeUtility.h>
#include <BulletCollision/CollisionShapes/btBvhTriangleMeshShape.h>
#include <BulletCollision/CollisionShapes/btConvexHullShape.h>
#include <BulletCollision/CollisionShapes/btTriangleInfoMap.h>
#include <BulletCollision/CollisionShapes/btTriangleMesh.h>

#include "engine/base/Log.h"
#include "engine/physics/Body.h"
#include "engine/physics/bullet/Convert.h"

namespace engine {

using namespace bullet;

namespace {

constexpr float margin = 0.005f;  // m; Bullet's own would hold things visibly off the surface

struct TriangleStore {
    explicit TriangleStore(const std::vector<btVector3>& corners) {
        for (size_t i = 0; i < corners.size(); i += 3) triangles.addTriangle(corners[i], corners[i + 1], corners[i + 2]);
    }
    btTriangleMesh triangles;
};

/// Bullet's shape together with the triangles that it refers to.
class TriangleShape final : private TriangleStore, public btBvhTriangleMeshShape {
public:
    /// `corners`: three a triangle
    explicit TriangleShape(const std::vector<btVector3>& corners)
        : TriangleStore(corners), btBvhTriangleMeshShape(&triangles, /*useQuantizedAabbCompression*/ true) {
        setMargin(margin);
        btGenerateInternalEdgeInfo(this, &edges);
    }
    BT_DECLARE_ALIGNED_ALLOCATOR();

private:
    btTriangleInfoMap edges;
};

}  // namespace

void MeshCollider::SetMesh(std::vector<Vec3> newPoints, std::vector<int> newTriangles) {
    points = std::move(newPoints);
    triangles = std::move(newTriangles);
    Reshape();
}

void MeshCollider::SetConvex(bool value) {
    convex = value;
    Reshape();
}

std::unique_ptr<btCollisionShape> MeshCollider::MakeShape(Vec3 scale) const {
    std::vector<btVector3> corners;
    for (const int index : triangles) {
        const bool known = index >= 0 && index < static_cast<int>(points.size());
        if (!known) LogError(Owner().Path() + ": a triangle names point " + std::to_string(index) + ", which isn't there");
        corners.push_back(ToBullet(known ? points[index] * scale : Vec3()));
    }
    corners.resize(corners.size() / 3 * 3);
    if (!convex && !GetBody() && !corners.empty()) return std::make_unique<TriangleShape>(corners);

    auto hull = std::make_unique<btConvexHullShape>();
    for (const Vec3 point : points) hull->addPoint(ToBullet(point * scale), false);
    if (points.empty()) hull->addPoint(btVector3(0, 0, 0));
    hull->optimizeConvexHull();
    hull->recalcLocalAabb();
    hull->initializePolyhedralFeatures();
    hull->setMargin(margin);
    return hull;
}

}  // namespace engine
