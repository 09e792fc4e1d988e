/*
 * A pair of floats with arithmetic part by part, passed by value. The compound operators are built
 * on the plain ones, so a change there reaches both. Equality goes by distance, so two vectors
 * that both equal a third may still differ from each other.
 */
#pragma once

#include <cmath>

namespace engine {

struct Vec2 {
    float x = 0, y = 0;

    constexpr Vec2() = default;
    constexpr Vec2(float x, float y) : x(x), y(y) {}

    constexpr Vec2 operator+(Vec2 b) const { return {x + b.x, y + b.y}; }
    constexpr Vec2 operator-(Vec2 b) const { return {x - b.x, y - b.y}; }
    constexpr Vec2 operator-() const { return {-x, -y}; }
    constexpr Vec2 operator*(float s) const { return {x * s, y * s}; }
    // Scales each axis by its own factor; the product that gives a number is Dot.
    constexpr Vec2 operator*(Vec2 b) const { return {x * b.x, y * b.y}; }
    // Doesn't check for 0, which is why Normalized looks at the length first.
    constexpr Vec2 operator/(float s) const { return {x / s, y / s}; }
    constexpr Vec2& operator+=(Vec2 b) { return *this = *this + b; }
    constexpr Vec2& operator-=(Vec2 b) { return *this = *this - b; }
    constexpr Vec2& operator*=(float s) { return *this = *this * s; }

    // Enough for comparing lengths, and spares the root.
    constexpr float SquaredLength() const { return x * x + y * y; }
    float Length() const { return std::sqrt(SquaredLength()); }
    /// Zero when this is too short to have a direction.
    Vec2 Normalized() const {
        const float length = Length();
        return length > 1e-5f ? *this / length : Vec2();
    }
};

constexpr Vec2 operator*(float s, Vec2 v) { return v * s; }
constexpr float Dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }
inline float Distance(Vec2 a, Vec2 b) { return (a - b).Length(); }
// `share` isn't limited: 1.5 between 0 and 2 gives 3.
constexpr Vec2 Lerp(Vec2 a, Vec2 b, float share) { return a + (b - a) * share; }
/// Equal as far as the game is concerned: closer than 0.01 mm.
constexpr bool operator==(Vec2 a, Vec2 b) { return (a - b).SquaredLength() < 1e-10f; }

}  // namespace engine
