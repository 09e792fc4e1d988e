#pragma once

#include <BulletCollision/CollisionShapes/btCollisionShape.h>

#include "engine/math/RayEntry.h"

namespace engine::bullet {

// Bullet's own rays miss the top of a large box by centimetres; these are exact.

/// Where a ray enters a shape; nothing if it starts inside or ends before.
std::optional<RayEntry> Enter(const Ray& ray, float length, const btCollisionShape& shape, const btTransform& place);
Bounds BoundsOf(const btCollisionShape& shape, const btTransform& place);
/// The point itself if it is inside. Meshes answer for their bounds.
Vec3 ClosestPoint(const btCollisionShape& shape, const btTransform& place, Vec3 point);

}  // namespace engine::bullet
