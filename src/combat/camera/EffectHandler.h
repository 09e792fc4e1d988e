#pragma once

#include "combat/camera/CameraEffect.h"
#include "engine/math/Quat.h"
#include "engine/math/Random.h"

namespace Vontra::Zan::Mission::Camera {

/// Shakes the picture when he is hit, and rocks it while he runs.
class EffectHandler {
public:
    struct Parameters {
        Quat rotation;
        float fieldOfView = 60;  ///< degrees
    };

    void StartCameraEffect(CameraEffect effect, Random& random);
    void StopCameraEffect();
    Parameters GetCameraParameters(float deltaTime);

private:
    Parameters Run(float deltaTime);
    Parameters Hit(float deltaTime);

    CameraEffect current = CameraEffect::None;
    float runTime = 0, hitTime = 0;  // s, since it began and until it ends
    Vec2 hitAngles;                  // degrees
};

}  // namespace Vontra::Zan::Mission::Camera
