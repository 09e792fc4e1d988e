/*
 * Makes a triangle surface or a convex hull from the mesh's points. Triangles are used if the
 * collider is neither marked convex nor on a running body; otherwise, or if no usable triangle is
 * left, the hull of all points takes their place. Corners turns the indices into points, three for
 * each triangle, for the surface.
 */
#include "engine/physics/MeshCollider.h"

#include <BulletCollision/CollisionDispatch/btInternalEdgeUtility.h>
#include <BulletCollision/CollisionShapes/btBvhTriangleMeshShape.h>
#include <BulletCollision/CollisionShapes/btTriangleInfoMap.h>
#include <BulletCollision/CollisionShapes/btTriangleMesh.h>

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/physics/Body.h"
#include "engine/physics/bullet/Convert.h"
#include "engine/physics/bullet/HullShape.h"

namespace engine {

using namespace bullet;

namespace {

constexpr float Margin = 0.005f;  // m; Bullet's own would hold things visibly off the surface

// A base class of its own, listed first in TriangleShape: bases are built in that order, so the
// triangles are complete when Bullet's constructor builds its tree from them, and they are
// destroyed after it.
struct TriangleStore {
    TriangleStore(const std::vector<Vec3>& corners, Vec3 scale) {
        const auto corner = [&](size_t i) { return ToBullet(corners[i] * scale); };
        // Reads three corners at a time, so their number must be a multiple of three, as it is
        // when they come from Corners.
        for (size_t i = 0; i < corners.size(); i += 3) triangles.addTriangle(corner(i), corner(i + 1), corner(i + 2));
    }
    btTriangleMesh triangles;
};

/// Bullet's shape together with the triangles that it refers to.
class TriangleShape final : private TriangleStore, public btBvhTriangleMeshShape {
public:
    TriangleShape(const std::vector<Vec3>& corners, Vec3 scale)
        : TriangleStore(corners, scale), btBvhTriangleMeshShape(&triangles, /*useQuantizedAabbCompression*/ true) {
        setMargin(Margin);
        // Bullet keeps a pointer to this map in the shape, which is why `edges` is a member. The
        // map describes how neighbouring triangles meet, so that contacts at inner edges can be
        // corrected.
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

std::vector<Vec3> MeshCollider::Corners() const {
    std::vector<Vec3> corners;
    corners.reserve(triangles.size());
    const auto isKnown = [&](int index) { return index >= 0 && index < static_cast<int>(points.size()); };
    // An incomplete triangle at the end is ignored: 7 indices give two triangles.
    for (size_t i = 0; i + 2 < triangles.size(); i += 3) {
        if (!std::all_of(&triangles[i], &triangles[i] + 3, isKnown)) {
            LogError(Owner().Path() + ": triangle " + std::to_string(i / 3) + " names a point that isn't there");
            continue;
        }
        for (size_t corner = i; corner < i + 3; ++corner) corners.push_back(points[triangles[corner]]);
    }
    return corners;
}

std::unique_ptr<btCollisionShape> MeshCollider::MakeShape(Vec3 scale) const {
    if (!convex && !GetBody()) {
        const std::vector<Vec3> corners = Corners();
        if (!corners.empty()) return std::make_unique<TriangleShape>(corners, scale);
    }
    auto hull = std::make_unique<HullShape>();
    // False puts off the bounds, which are worked out once below instead of after each point.
    for (const Vec3 point : points) hull->addPoint(ToBullet(point * scale), false);
    // One point at the origin keeps the hull from being empty.
    if (points.empty()) hull->addPoint(btVector3(0, 0, 0));
    if (GetBody()) {  // it rests on several corners at once
        hull->optimizeConvexHull();
        hull->initializePolyhedralFeatures();
    }
    hull->recalcLocalAabb();
    hull->setMargin(Margin);
    return hull;
}

}  // namespace engine
