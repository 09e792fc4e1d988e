/*
 * Turns radius, height and axis into the Bullet capsule that lies along X, Y or Z.
 */
#include "engine/physics/CapsuleCollider.h"

#include <BulletCollision/CollisionShapes/btCapsuleShape.h>

#include "engine/math/Scalar.h"

namespace engine {

void CapsuleCollider::SetCenter(Vec3 value) {
    center = value;
    Reshape();
}

void CapsuleCollider::SetRadius(float value) {
    radius = value;
    Reshape();
}

void CapsuleCollider::SetHeight(float value) {
    height = value;
    Reshape();
}

std::unique_ptr<btCollisionShape> CapsuleCollider::MakeShape(Vec3 scale) const {
    const float scales[] = {scale.x, scale.y, scale.z};
    const int along = static_cast<int>(axis);
    // A capsule stays round, so the larger scale across its axis counts: radius 0.5 along Y at
    // scales (1, 2, 3) becomes 1.5.
    const float thick = Max(radius * Max(scales[(along + 1) % 3], scales[(along + 2) % 3]), 0.0005f);
    // Bullet counts the height without the round ends: 2 less twice 0.5 leaves 1. Too low a height
    // leaves a ball.
    const float straight = Max(height * scales[along] - 2 * thick, 0.0f);
    if (axis == CapsuleAxis::X) return std::make_unique<btCapsuleShapeX>(thick, straight);
    if (axis == CapsuleAxis::Z) return std::make_unique<btCapsuleShapeZ>(thick, straight);
    return std::make_unique<btCapsuleShape>(thick, straight);
}

}  // namespace engine
