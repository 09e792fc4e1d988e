/*
 * Describes a capsule by centre, radius, full height and long axis; the setters are there for all
 * but the axis.
 */
#pragma once

#include "engine/data/Enum.h"
#include "engine/physics/Collider.h"

namespace engine {

// The order matters: MakeShape takes the value as an index into the scales of x, y and z.
ENUM(CapsuleAxis, X, Y, Z)

class CapsuleCollider final : public Collider {
    COMPONENT()
public:
    Vec3 Center() const { return center; }
    void SetCenter(Vec3 value);
    float Radius() const { return radius; }
    void SetRadius(float value);
    float Height() const { return height; }
    void SetHeight(float value);

private:
    std::unique_ptr<btCollisionShape> MakeShape(Vec3 scale) const override;
    Vec3 ShapeCenter() const override { return center; }

    Vec3 FIELD(center, {}, "m");
    float FIELD(radius, 0.5f, "m", {0, 1e6});
    float FIELD(height, 2, "m", {0, 1e6});    ///< with its round ends
    CapsuleAxis FIELD(axis, CapsuleAxis::Y);  ///< along which it is long
};

}  // namespace engine
