#pragma once

#include <cmath>

#include "engine/math/Vec2.h"

namespace engine {

/// x right, y up, z forward (left-handed); metres wherever it is a place.
struct Vec3 {
    float x = 0, y = 0, z = 0;

    constexpr Vec3() = default;
    constexpr Vec3(float x, float y, float z) : x(x), y(y), z(z) {}

    static constexpr Vec3 One() { return {1, 1, 1}; }
    static constexpr Vec3 Right() { return {1, 0, 0}; }
    static constexpr Vec3 Up() { return {0, 1, 0}; }
    static constexpr Vec3 Forward() { return {0, 0, 1}; }

    constexpr Vec3 operator+(Vec3 b) const { return {x + b.x, y + b.y, z + b.z}; }
    constexpr Vec3 operator-(Vec3 b) const { return {x - b.x, y - b.y, z - b.z}; }
    constexpr Vec3 operator-() const { return {-x, -y, -z}; }
    constexpr Vec3 operator*(float s) const { return {x * s, y * s, z * s}; }
    constexpr Vec3 operator*(Vec3 b) const { return {x * b.x, y * b.y, z * b.z}; }
    constexpr Vec3 operator/(float s) const { return {x / s, y / s, z / s}; }
    constexpr Vec3& operator+=(Vec3 b) { return *this = *this + b; }
    constexpr Vec3& operator-=(Vec3 b) { return *this = *this - b; }
    constexpr Vec3& operator*=(float s) { return *this = *this * s; }

    constexpr float SquaredLength() const { return x * x + y * y + z * z; }
    float Length() const { return std::sqrt(SquaredLength()); }
    /// Zero when this is too short to have a direction.
    Vec3 Normalized() const {
        const float length = Length();
        return length > 1e-5f ? *this / length : Vec3();
    }
    /// The same without its height.
    constexpr Vec3 Flat() const { return {x, 0, z}; }
};

constexpr Vec3 operator*(float s, Vec3 v) { return v * s; }
constexpr float Dot(Vec3 a, Vec3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
constexpr Vec3 Cross(Vec3 a, Vec3 b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }
inline float Distance(Vec3 a, Vec3 b) { return (a - b).Length(); }
constexpr Vec3 Lerp(Vec3 a, Vec3 b, float share) { return a + (b - a) * share; }
/// Equal as far as the game is concerned: closer than 0.01 mm.
constexpr bool operator==(Vec3 a, Vec3 b) { return (a - b).SquaredLength() < 1e-10f; }

constexpr Vec3 ProjectOnPlane(Vec3 v, Vec3 normal) {
    const float square = normal.SquaredLength();
    return square > 0 ? v - normal * (Dot(v, normal) / square) : v;
}
/// At most `step` closer to `target`.
inline Vec3 MoveTowards(Vec3 from, Vec3 target, float step) {
    const float distance = Distance(from, target);
    return distance <= step || distance == 0 ? target : from + (target - from) * (step / distance);
}
/// Degrees in [0, 180].
float Angle(Vec3 from, Vec3 to);
/// Degrees in [-180, 180]: positive when `from` turns into `to` clockwise as seen along -axis.
float SignedAngle(Vec3 from, Vec3 to, Vec3 axis);
/// Turns from one to the other, where Lerp cuts the corner; lengths change evenly.
Vec3 Slerp(Vec3 from, Vec3 to, float share);
/// Turned by at most so many degrees, and longer or shorter by at most `step`.
Vec3 RotateTowards(Vec3 from, Vec3 to, float degrees, float step = 0);
/// Moves `value` to `target` in about `smoothTime` seconds without overshoot; `velocity` is kept by the caller.
Vec3 SmoothDamp(Vec3 value, Vec3 target, Vec3& velocity, float smoothTime, float delta, float maxSpeed = 1e30f);

}  // namespace engine
