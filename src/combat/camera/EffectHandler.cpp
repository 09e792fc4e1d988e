#include "combat/camera/EffectHandler.h"

#include <stdexcept>

#include "engine/math/Scalar.h"

namespace Vontra::Zan::Mission::Camera {

namespace {

constexpr float HitDuration = 0.5f;  // s

/// To one side and back to the other, gently.
float Swing(float width, float time) { return width * (2 * SmoothStep(PingPong(time, 1)) - 1); }

}  // namespace

void EffectHandler::StartCameraEffect(CameraEffect effect, Random& random) {
    if (effect != current) StopCameraEffect();
    current = effect;
    if (effect == CameraEffect::Run) {
        runTime = 0;
    } else if (effect == CameraEffect::Hit) {
        // Another blow meanwhile only makes it last longer.
        if (hitTime <= 0) {
            const float heading = random.Range(0.0f, 360.0f) * ToRadians;
            hitAngles = Vec2(std::cos(heading), std::sin(heading)) * 5;
        }
        hitTime = HitDuration;
    } else if (effect != CameraEffect::None) {
        throw std::out_of_range("no camera effect " + ToText(effect));
    }
}

void EffectHandler::StopCameraEffect() {
    runTime = hitTime = 0;
    current = CameraEffect::None;
}

EffectHandler::Parameters EffectHandler::GetCameraParameters(float deltaTime) {
    return current == CameraEffect::Run ? Run(deltaTime) : current == CameraEffect::Hit ? Hit(deltaTime) : Parameters();
}

EffectHandler::Parameters EffectHandler::Run(float deltaTime) {
    runTime += deltaTime;
    return {Quat::Euler(0, 0, Swing(Clamp01(runTime * 0.3f) * 0.5f, runTime * 3.3f))};
}

EffectHandler::Parameters EffectHandler::Hit(float deltaTime) {
    hitTime -= deltaTime;
    if (hitTime <= 0) {
        current = CameraEffect::None;
        return {};
    }
    const float rest = hitTime / HitDuration, share = SmoothStep(rest);
    return {Quat::Euler(hitAngles.x * share, hitAngles.y * share, Swing(rest, rest * 3 - 0.5f)), Lerp(60, 58, share)};
}

}  // namespace Vontra::Zan::Mission::Camera
