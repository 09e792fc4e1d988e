#pragma once

#include "combat/camera/CameraPosture.h"

namespace Vontra::Zan::Mission::Camera {

/// Takes the camera from where it is to a place that may move meanwhile.
class SimpleCameraInterpolation {
public:
    void ResetInterpolation(float newInterpolationDuration) {
        interpolationDuration = newInterpolationDuration;
        interpolationTime = 0;
        isInterpolationFinish = false;
    }
    bool IsInterpolationFinish() const { return isInterpolationFinish; }

    CameraPosture Interpolate(const CameraPosture& currentPosture, const CameraPosture& desiredPosture, float delta) {
        isInterpolationFinish |= interpolationTime >= interpolationDuration;
        if (isInterpolationFinish) return desiredPosture;
        if (interpolationTime == 0) start = currentPosture;
        interpolationTime += delta;
        const float share = SmoothStep(interpolationTime / interpolationDuration);
        return {Vontra::Lerp(start.position, desiredPosture.position, share),
                Quat::Look(Slerp(start.rotation, desiredPosture.rotation, share) * Vec3::Forward())};
    }

private:
    CameraPosture start;
    float interpolationTime = 0, interpolationDuration = 0;  // s
    bool isInterpolationFinish = true;
};

}  // namespace Vontra::Zan::Mission::Camera
