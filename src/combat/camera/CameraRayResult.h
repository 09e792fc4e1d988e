#pragma once

#include "core/Names.h"
#include "engine/base/Tracked.h"
#include "engine/math/Vec3.h"

namespace engine {
class Collider;
}

namespace Vontra::Zan::Mission::Camera {

/// What a ray from the camera has met.
struct CameraRayResult {
    static constexpr int Nobody = -1;

    bool GotObject = false;
    float Time = 0;  ///< s of game time: when it was cast
    Ref<Collider> ObjectCollider;
    Vec3 Point, Normal;     ///< of the surface that was hit
    float Distance = 0;     ///< m, from the camera
    int HittedId = Nobody;  ///< of the person, vehicle ... that the collider belongs to
};

}  // namespace Vontra::Zan::Mission::Camera

namespace Vontra {
using namespace Zan::Mission::Camera;
}
