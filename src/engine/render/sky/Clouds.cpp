/*
 * Rebuilds the clouds from nothing on each call: a fixed seed brings back the same ones, and
 * `seconds` only turns them round the camera, so nothing is kept between frames.
 */
#include "engine/render/sky/Clouds.h"

#include "engine/math/Random.h"
#include "engine/render/camera/Frustum.h"
#include "engine/render/parts/PartLook.h"

namespace engine {

std::vector<PartData> MakeClouds(int count, const View& view, float seconds) {
    constexpr float Nearest = 420, Farthest = 1150, Height = 150;  // m
    constexpr float Speed = 0.1f;                                  // degrees/s, round the camera
    const Frustum frustum(view);
    std::vector<PartData> balls;
    Random chance(11);
    for (int i = 0; i < count; ++i) {
        const float heading = chance.Range(0.0f, 360.0f) + seconds * Speed, away = chance.Range(Nearest, Farthest);
        const Vec3 middle = Quat::Euler(0, heading, 0) * Vec3(0, Height + away * chance.Range(0.05f, 0.25f), away);
        const float size = chance.Range(22.0f, 48.0f);
        const int heaps = chance.Range(3, 6);
        for (int ball = 0; ball < heaps; ++ball) {
            // Runs from -0.5 to 0.5, which makes the middle balls the widest as a rule. At least 3
            // heaps are drawn, so the divisor can't be 0.
            const float along = static_cast<float>(ball) / static_cast<float>(heaps - 1) - 0.5f;
            const float width = size * (1.1f - std::fabs(along)) * chance.Range(0.75f, 1.1f);
            Part part;
            part.half = {width, width * chance.Range(0.2f, 0.3f), width * 0.8f};
            const float up = chance.Range(-0.06f, 0.1f), aside = chance.Range(-0.3f, 0.3f);
            const Vec3 place = view.position.Flat() + middle + Vec3(along * 2.4f, up, aside) * size;
            // `width` is the largest half extent, so the sphere encloses the ball. All draws come
            // before this test, so skipping one leaves the others unchanged.
            if (!frustum.Touches(place, width)) continue;
            balls.push_back(LookOf(part, {}));
            SetPlace(balls.back(), Matrix::From(place, {}));
        }
    }
    return balls;
}

}  // namespace engine
