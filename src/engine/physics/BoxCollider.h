/*
 * Describes a box by its centre and size; the shape is made from the size alone, while the centre
 * reaches the base class through ShapeCenter.
 */
#pragma once

#include "engine/physics/Collider.h"

namespace engine {

class BoxCollider final : public Collider {
    DECLARE_COMPONENT()
public:
    Vec3 Center() const { return center; }
    void SetCenter(Vec3 value);
    Vec3 Size() const { return size; }
    void SetSize(Vec3 value);

private:
    std::unique_ptr<btCollisionShape> MakeShape(Vec3 scale) const override;
    Vec3 ShapeCenter() const override { return center; }

    Vec3 FIELD(center, {}, "m");
    Vec3 FIELD(size, Vec3::One(), "m");
};

}  // namespace engine
