/*
 * Measures and turns directions and smooths movement in space. Slerp borrows its turn from the
 * quaternions, RotateTowards limits it by Angle, and SmoothDamp follows the one for numbers but
 * works on whole vectors.
 */
#include "engine/math/Vec3.h"

#include "engine/math/Quat.h"
#include "engine/math/Scalar.h"

namespace engine {

float Angle(Vec3 from, Vec3 to) {
    const float lengths = std::sqrt(from.SquaredLength() * to.SquaredLength());
    // Rounding can push the cosine just past 1, where acos has no answer. A zero vector counts as
    // angle 0.
    return lengths < 1e-15f ? 0 : std::acos(Clamp(Dot(from, to) / lengths, -1.0f, 1.0f)) * ToDegrees;
}

float SignedAngle(Vec3 from, Vec3 to, Vec3 axis) {
    // From forward to right about up, the cross product is up, so the angle is +90.
    return Dot(axis, Cross(from, to)) < 0 ? -Angle(from, to) : Angle(from, to);
}

Vec3 Slerp(Vec3 from, Vec3 to, float share) {
    // Length and direction are blended apart; a zero `from` has no direction to turn and gives
    // zero.
    const float length = Lerp(from.Length(), to.Length(), share);
    const Quat turn = Slerp(Quat(), Quat::FromTo(from, to), share);
    return turn * from.Normalized() * length;
}

Vec3 RotateTowards(Vec3 from, Vec3 to, float degrees, float step) {
    const float length = MoveTowards(from.Length(), to.Length(), step);
    const float angle = Angle(from, to);
    // Only the direction matters here, as the length is put back at the end.
    const Vec3 direction = angle <= degrees ? to : Slerp(from.Normalized(), to.Normalized(), degrees / angle);
    return direction.Normalized() * length;
}

Vec3 SmoothDamp(Vec3 value, Vec3 target, Vec3& velocity, float smoothTime, float delta, float maxSpeed) {
    if (delta <= 0) return value;
    // Along the way that is left, with what the velocity has beside it decaying at the same pace.
    smoothTime = Max(0.0001f, smoothTime);
    const float omega = 2 / smoothTime, x = omega * delta;
    const float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);  // as for numbers
    const Vec3 way = value - target;
    const float longest = maxSpeed * smoothTime;
    // Shortened as a whole, not axis by axis, so that the limit doesn't bend the way.
    const Vec3 change = way.Length() > longest ? way * (longest / way.Length()) : way;
    const Vec3 momentum = (velocity + change * omega) * delta;
    velocity = (velocity - momentum * omega) * decay;
    const Vec3 result = value - change + (change + momentum) * decay;
    // As long as the result lies on the near side of the plane through the target, it hasn't
    // passed.
    if (Dot(target - value, result - target) <= 0) return result;
    velocity = {};  // it would pass the target
    return target;
}

}  // namespace engine
