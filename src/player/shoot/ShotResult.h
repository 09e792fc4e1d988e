#pragma once

#include "engine/base/Tracked.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::PlayerShoot {

class Hittable;

/// How far one bullet has got.
struct ShotResult {
    Ref<Hittable> ShootedHittable;
    int ShootedHittableID = -1;  ///< of what it belongs to; -1: nothing with an id
    Vec3 HitPosition;
    Vec3 ShootDirection;  ///< the whole way that it would go, m
    Vec3 SurfaceNormal;
    float RayLength = 0;  ///< m
    bool Missed = true;
};

}  // namespace Vontra::Zan::Mission::PlayerShoot
