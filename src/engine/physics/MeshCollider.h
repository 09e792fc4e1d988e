#pragma once

#include <vector>

#include "engine/physics/Collider.h"

namespace engine {

/// Any surface. On a body it is taken as its convex hull: Bullet can't move others.
class MeshCollider final : public Collider {
    COMPONENT()
public:
    const std::vector<Vec3>& Points() const { return points; }
    /// Three indices each; clockwise as seen from outside. Rays don't meet the back of one.
    const std::vector<int>& Triangles() const { return triangles; }
    void SetMesh(std::vector<Vec3> points, std::vector<int> triangles);
    bool IsConvex() const { return convex; }
    void SetConvex(bool value);

private:
    std::unique_ptr<btCollisionShape> MakeShape(Vec3 scale) const override;

    std::vector<Vec3> FIELD(points, {}, "m");
    std::vector<int> FIELD(triangles);
    bool FIELD(convex);  ///< the hull of its points, whatever the triangles say
};

}  // namespace engine
