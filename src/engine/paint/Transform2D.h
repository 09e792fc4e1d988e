#pragma once

#include "engine/math/Rect.h"
#include "engine/math/Scalar.h"

namespace engine {

/// Moves, turns and scales within a plane; y points down.
struct Transform2D {
    Vec2 right{1, 0}, down{0, 1}, origin;

    static constexpr Transform2D Move(Vec2 by) { return {{1, 0}, {0, 1}, by}; }
    static constexpr Transform2D Scale(Vec2 by, Vec2 around) {
        return {{by.x, 0}, {0, by.y}, {around.x - around.x * by.x, around.y - around.y * by.y}};
    }
    /// Positive angles turn clockwise as it is seen.
    static Transform2D Turn(float degrees, Vec2 around) {
        const float sine = std::sin(degrees * ToRadians), cosine = std::cos(degrees * ToRadians);
        const Transform2D turn{{cosine, sine}, {-sine, cosine}, {}};
        return {turn.right, turn.down, around - turn.Direction(around)};
    }

    constexpr Vec2 Direction(Vec2 v) const { return right * v.x + down * v.y; }
    constexpr Vec2 Point(Vec2 v) const { return Direction(v) + origin; }
    /// First b, then this.
    constexpr Transform2D operator*(const Transform2D& b) const {
        return {Direction(b.right), Direction(b.down), Point(b.origin)};
    }
    constexpr bool IsMove() const { return right.x == 1 && right.y == 0 && down.x == 0 && down.y == 1; }
    /// The smallest upright rectangle around a transformed one.
    constexpr Rect Around(const Rect& rect) const {
        const Vec2 center = Point(rect.Center());
        const float width = Abs(right.x) * rect.width + Abs(down.x) * rect.height;
        const float height = Abs(right.y) * rect.width + Abs(down.y) * rect.height;
        return {center.x - width / 2, center.y - height / 2, width, height};
    }

private:
    static constexpr float Abs(float x) { return x < 0 ? -x : x; }
};

}  // namespace engine
