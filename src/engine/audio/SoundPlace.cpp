#include "engine/audio/SoundPlace.h"

#include <cmath>

namespace engine {

void SoundPlace::MoveTo(Vec3 to, float frameTime) {
    constexpr float Fastest = 150;      // m/s; what seems faster was put elsewhere
    constexpr float SmoothTime = 0.2f;  // s; bodies move in steps that don't fall together with frames
    if (frameTime > 0) {
        const Vec3 measured = (to - position) / frameTime;
        const bool jumped = measured.SquaredLength() > Fastest * Fastest;
        velocity = jumped ? Vec3() : Lerp(velocity, measured, 1 - std::exp(-frameTime / SmoothTime));
    }
    position = to;
}

}  // namespace engine
