#pragma once

#include <vector>

#include "engine/physics/Collider.h"

namespace engine {

/// Any surface. On a body it is taken as its convex hull: Bullet can't move others.
class MeshCollider final : public Collider {
    COMPONENT()
public:
    /// Each triangle names three points, clockwise as seen from outside. Rays don't meet the back of one.
    void SetMesh(std::vector<Vec3> points, std::vector<int> triangles);
    /// Of all triangles, seen from its object; those that name missing points are left out.
    std::vector<Vec3> Corners() const;
    bool HasTriangles() const { return !triangles.empty(); }
    bool IsConvex() const { return convex; }
    void SetConvex(bool value);

private:
    std::unique_ptr<btCollisionShape> MakeShape(Vec3 scale) const override;

    std::vector<Vec3> FIELD(points, {}, "m");
    std::vector<int> FIELD(triangles);
    bool FIELD(convex);  ///< the hull of its points, whatever the triangles say
};

}  // namespace engine
