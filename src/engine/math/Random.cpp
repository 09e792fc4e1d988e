/*
 * Mixes a 64-bit counter into 32-bit numbers and shapes these into ranges, points and directions.
 * All draws go through Next, so changing how many a method takes shifts everything that follows
 * from the same seed.
 */
#include "engine/math/Random.h"

#include "engine/math/Scalar.h"

namespace engine {

void Random::Seed(uint64_t seed) { state = seed; }

uint32_t Random::Next() {  // splitmix64: every seed is a good one
    state += 0x9e3779b97f4a7c15u;
    uint64_t z = state;
    z = (z ^ (z >> 30)) * 0xbf58476d1ce4e5b9u;
    z = (z ^ (z >> 27)) * 0x94d049bb133111ebu;
    return static_cast<uint32_t>((z ^ (z >> 31)) >> 32);
}

float Random::Range(float low, float high) {
    // 24 bits are what a float holds exactly; dividing by 2^24 - 1 lets the share reach 1.
    const float share = static_cast<float>(Next() >> 8) / 16777215.0f;
    return Lerp(low, high, share);
}

int Random::Range(int low, int high) {
    if (high <= low) return low;
    const uint64_t size = static_cast<uint64_t>(static_cast<int64_t>(high) - low);
    // Scales by the high half of the product: with a size of 6, a draw of 2^31 gives low + 3.
    return static_cast<int>(low + static_cast<int64_t>(Next() * size >> 32));
}

Vec2 Random::InCircle() {
    // Area grows with the square of the radius, so without the root points would crowd at the
    // centre.
    const float angle = Range(0.0f, 2 * Pi), radius = std::sqrt(Share());
    return Vec2(std::cos(angle), std::sin(angle)) * radius;
}

Vec3 Random::Direction() {
    // Bands of equal height on a sphere have equal area, so an even height gives even directions.
    const float height = Range(-1.0f, 1.0f), angle = Range(0.0f, 2 * Pi);
    const float across = std::sqrt(Max(0, 1 - height * height));
    return {across * std::cos(angle), height, across * std::sin(angle)};
}

Vec3 Random::InSphere() {
    const Vec3 direction = Direction();
    // Volume grows with the cube of the radius, hence the cube root.
    return direction * std::cbrt(Share());
}

}  // namespace engine
