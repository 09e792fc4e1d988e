/*
 * Builds the clouds anew at each call as flattened balls, from the time and the view alone. Each
 * cloud is a row of balls, and those outside the view are left out.
 */
#include "engine/render/Clouds.h"

#include "engine/math/Random.h"
#include "engine/render/Frustum.h"
#include "engine/render/PartLook.h"

namespace engine {

std::vector<PartData> MakeClouds(int count, const View& view, float seconds) {
    constexpr float spread = 900, height = 190, speed = 1.5f;  // m, m, m/s
    const Frustum frustum(view);
    std::vector<PartData> balls;
    // The fixed seed gives the same clouds at each call; only `seconds` and the view move them.
    Random chance(11);
    for (int i = 0; i < count; ++i) {
        const float x = chance.Range(-spread, spread), y = chance.Range(height, height + 90), z = chance.Range(-spread, spread);
        // Wraps the drift around: x = 899 after 2 s is 902, which becomes -898.
        const Vec3 middle(std::remainder(x + seconds * speed, 2 * spread), y, z);
        const float size = chance.Range(22.0f, 48.0f);
        const int heaps = chance.Range(3, 6);
        for (int ball = 0; ball < heaps; ++ball) {
            // Runs from -0.5 to 0.5, so the outer balls get 0.6 of the size and the middle 1.1,
            // before chance. At least three heaps keep the divisor above zero.
            const float along = static_cast<float>(ball) / static_cast<float>(heaps - 1) - 0.5f;
            const float width = size * (1.1f - std::fabs(along)) * chance.Range(0.75f, 1.1f);
            Part part;
            part.half = {width, width * chance.Range(0.2f, 0.3f), width * 0.8f};
            const float up = chance.Range(-0.06f, 0.1f), aside = chance.Range(-0.3f, 0.3f);
            const Vec3 place = view.position.Flat() + middle + Vec3(along * 2.4f, up, aside) * size;
            // Skips only after all random numbers of this ball are drawn; otherwise turning the
            // view would reshape the clouds.
            if (!frustum.Touches(place, width)) continue;
            balls.push_back(LookOf(part, {}));
            SetPlace(balls.back(), Matrix::From(place, {}));
        }
    }
    return balls;
}

}  // namespace engine
