#pragma once

#include "engine/math/Quat.h"

namespace engine {

/// Places, turns and scales: three axes and an origin.
struct Matrix {
    Vec3 right = Vec3::Right(), up = Vec3::Up(), forward = Vec3::Forward(), origin;

    static Matrix From(Vec3 position, Quat rotation, Vec3 scale = Vec3::One()) {
        return {rotation * Vec3(scale.x, 0, 0), rotation * Vec3(0, scale.y, 0), rotation * Vec3(0, 0, scale.z), position};
    }

    constexpr Vec3 Direction(Vec3 v) const { return right * v.x + up * v.y + forward * v.z; }
    constexpr Vec3 Point(Vec3 v) const { return Direction(v) + origin; }
    /// First b, then this.
    constexpr Matrix operator*(const Matrix& b) const {
        return {Direction(b.right), Direction(b.up), Direction(b.forward), Point(b.origin)};
    }
    /// A matrix without volume (a scale of 0) gives zero axes.
    constexpr Matrix Inverse() const {
        const Vec3 a = Cross(up, forward), b = Cross(forward, right), c = Cross(right, up);
        const float volume = Dot(right, a);
        const float s = volume != 0 ? 1 / volume : 0;
        Matrix result{{a.x * s, b.x * s, c.x * s}, {a.y * s, b.y * s, c.y * s}, {a.z * s, b.z * s, c.z * s}, {}};
        result.origin = -result.Direction(origin);
        return result;
    }
};

}  // namespace engine
