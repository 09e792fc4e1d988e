#pragma once

#include <LinearMath/btTransform.h>

#include "engine/math/Matrix.h"

namespace engine::bullet {

// Bullet calls itself right-handed, and this engine is left-handed. Its formulas don't know: the mirror image of a
// world obeys the same laws, and both sides turn by the same formulas too. So the numbers pass as they are.

inline btVector3 ToBullet(Vec3 v) { return {v.x, v.y, v.z}; }
inline btQuaternion ToBullet(Quat q) { return {q.x, q.y, q.z, q.w}; }
inline btTransform ToBullet(Vec3 position, Quat rotation) {
    return btTransform(ToBullet(rotation), ToBullet(position));
}

/// Bullet's places have no scale: shapes are made as large as they are in the world.
inline Vec3 ScaleOf(const Matrix& place) { return {place.right.Length(), place.up.Length(), place.forward.Length()}; }

inline Vec3 FromBullet(const btVector3& v) { return {v.x(), v.y(), v.z()}; }
inline Quat FromBullet(const btQuaternion& q) { return {q.x(), q.y(), q.z(), q.w()}; }

}  // namespace engine::bullet
