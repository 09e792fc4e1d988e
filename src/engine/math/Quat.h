#pragma once

#include "engine/math/Vec3.h"

namespace engine {

/// A rotation.
struct Quat {
    float x = 0, y = 0, z = 0, w = 1;

    constexpr Quat() = default;
    constexpr Quat(float x, float y, float z, float w) : x(x), y(y), z(z), w(w) {}

    /// Degrees: x pitches down, y turns right, z rolls; applied roll first, then pitch, then yaw.
    static Quat Euler(Vec3 degrees);
    static Quat Euler(float pitch, float yaw, float roll) { return Euler(Vec3(pitch, yaw, roll)); }
    static Quat AngleAxis(float degrees, Vec3 axis);
    /// Looks along `forward`; no direction gives no rotation.
    static Quat Look(Vec3 forward, Vec3 up = Vec3::Up());
    static Quat FromTo(Vec3 from, Vec3 to);

    /// First b, then this.
    constexpr Quat operator*(Quat b) const {
        return {w * b.x + x * b.w + y * b.z - z * b.y, w * b.y + y * b.w + z * b.x - x * b.z,
                w * b.z + z * b.w + x * b.y - y * b.x, w * b.w - x * b.x - y * b.y - z * b.z};
    }
    constexpr Vec3 operator*(Vec3 v) const {
        const Vec3 axis(x, y, z);
        const Vec3 twice = Cross(axis, v) * 2;
        return v + twice * w + Cross(axis, twice);
    }
    constexpr bool operator==(const Quat&) const = default;
    constexpr Quat Inverse() const { return {-x, -y, -z, w}; }
    Quat Normalized() const;

    /// Each angle in [0, 360).
    Vec3 EulerAngles() const;
};

constexpr float Dot(Quat a, Quat b) { return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w; }
/// Degrees; 0 when the two are nearly the same.
float Angle(Quat a, Quat b);
Quat Slerp(Quat a, Quat b, float share);
/// Cheaper than Slerp, and nearly the same for small turns.
Quat Nlerp(Quat a, Quat b, float share);
Quat RotateTowards(Quat from, Quat to, float degrees);

}  // namespace engine
