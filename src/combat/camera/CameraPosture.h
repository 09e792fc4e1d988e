#pragma once

#include "core/Names.h"
#include "engine/math/Quat.h"
#include "engine/math/Scalar.h"

namespace Vontra::Zan::Mission::Camera {

/// Where a camera stands and how it looks.
struct CameraPosture {
    Vec3 position;
    Quat rotation;

    bool operator==(const CameraPosture&) const = default;

    Vec3 Forward() const { return rotation * Vec3::Forward(); }
    /// Speeds say which share of the rest is covered in a second.
    static CameraPosture Lerp(const CameraPosture& start, const CameraPosture& end, float positionLerpSpeed,
                              float rotationLerpSpeed, float deltaTime) {
        return {Vontra::Lerp(start.position, end.position, Clamp01(positionLerpSpeed * deltaTime)),
                Nlerp(start.rotation, end.rotation, Clamp01(rotationLerpSpeed * deltaTime))};
    }
};

}  // namespace Vontra::Zan::Mission::Camera

namespace Vontra {
using namespace Zan::Mission::Camera;
}
