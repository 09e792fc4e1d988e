#include "engine/physics/SphereCollider.h"

#include <BulletCollision/CollisionShapes/btSphereShape.h>

#include "engine/math/Scalar.h"

namespace engine {

void SphereCollider::SetCenter(Vec3 value) {
    center = value;
    Reshape();
}

void SphereCollider::SetRadius(float value) {
    radius = value;
    Reshape();
}

std::unique_ptr<btCollisionShape> SphereCollider::MakeShape(Vec3 scale) const {
    return std::make_unique<btSphereShape>(Max(radius * Max(scale.x, Max(scale.y, scale.z)), 0.0005f));
}

}  // namespace engine
