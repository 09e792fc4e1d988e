#pragma once

#include "engine/physics/Collider.h"

namespace engine {

/// Stays round when its object is stretched: the longest side counts.
class SphereCollider final : public Collider {
    COMPONENT()
public:
    Vec3 Center() const { return center; }
    void SetCenter(Vec3 value);
    float Radius() const { return radius; }
    void SetRadius(float value);

private:
    std::unique_ptr<btCollisionShape> MakeShape(Vec3 scale) const override;
    Vec3 ShapeCenter() const override { return center; }

    Vec3 FIELD(center, {}, "m");
    float FIELD(radius, 0.5f, "m", {0, 1e6});
};

}  // namespace engine
