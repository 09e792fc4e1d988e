#pragma once

#include "core/Names.h"
#include "engine/data/Describe.h"
#include "engine/math/Curve.h"
#include "engine/math/Scalar.h"

namespace Vontra::Zan::Mission::Camera {

struct CameraFovControllerSettings {
    Curve FIELD(FOVMultiplierPerSpeedCurve, 1);  ///< by metres in a physics step; it begins at 1, as each mode does
    float FIELD(FOVLerpRate, 10, "1/s");
};

/// Widens the view of whoever is fast.
class CameraFovController {
public:
    explicit CameraFovController(const CameraFovControllerSettings& settings) : settings(&settings) {}

    /// What the field of view is multiplied by.
    float GetFOV(float speed, float deltaTime) {
        const float target = settings->FOVMultiplierPerSpeedCurve.Evaluate(speed);
        return multiplier = Lerp(multiplier, target, Clamp01(deltaTime * settings->FOVLerpRate));
    }

private:
    const CameraFovControllerSettings* settings;
    float multiplier = 1;
};

}  // namespace Vontra::Zan::Mission::Camera
