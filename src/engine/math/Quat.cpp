/*
 * Makes unit quaternions from angles, axes and directions, reads angles back out of them and
 * blends between them. Look goes through FromAxes, or through FromTo when `up` is of no help;
 * FromTo in turn needs AngleAxis for opposite directions. RotateTowards measures with Angle and
 * then calls Slerp, which leaves small turns to Nlerp. EulerAngles, Angle and the blends count on
 * unit input, as none of them normalizes it first.
 */
#include "engine/math/Quat.h"

#include "engine/math/Scalar.h"

namespace engine {

Quat Quat::Euler(Vec3 degrees) {
    const Vec3 half = degrees * (ToRadians / 2);
    const Quat pitch(std::sin(half.x), 0, 0, std::cos(half.x));
    const Quat yaw(0, std::sin(half.y), 0, std::cos(half.y));
    const Quat roll(0, 0, std::sin(half.z), std::cos(half.z));
    return yaw * pitch * roll;
}

Quat Quat::AngleAxis(float degrees, Vec3 axis) {
    const Vec3 part = axis.Normalized() * std::sin(degrees * ToRadians / 2);
    // Without an axis the vector part is zero, and the cosine alone would not be a quaternion of
    // length 1, so no rotation is given.
    return part.SquaredLength() == 0 ? Quat() : Quat(part.x, part.y, part.z, std::cos(degrees * ToRadians / 2));
}

namespace {

/// From the three axes of a turned frame.
Quat FromAxes(Vec3 right, Vec3 up, Vec3 forward) {
    // The trace is 4w² - 1, so above 0 w is over a half and can be divided by. Otherwise the
    // largest diagonal entry tells which of x, y and z is large enough. In each case s is four
    // times the chosen part. A half turn about y has the diagonal -1, 1, -1: s is 4 and the result
    // (0, 1, 0, 0).
    const float trace = right.x + up.y + forward.z;
    if (trace > 0) {
        const float s = std::sqrt(trace + 1) * 2;
        return {(up.z - forward.y) / s, (forward.x - right.z) / s, (right.y - up.x) / s, s / 4};
    }
    if (right.x >= up.y && right.x >= forward.z) {
        const float s = std::sqrt(1 + right.x - up.y - forward.z) * 2;
        return {s / 4, (up.x + right.y) / s, (forward.x + right.z) / s, (up.z - forward.y) / s};
    }
    if (up.y > forward.z) {
        const float s = std::sqrt(1 + up.y - right.x - forward.z) * 2;
        return {(up.x + right.y) / s, s / 4, (forward.y + up.z) / s, (forward.x - right.z) / s};
    }
    const float s = std::sqrt(1 + forward.z - right.x - up.y) * 2;
    return {(forward.x + right.z) / s, (forward.y + up.z) / s, s / 4, (right.y - up.x) / s};
}

}  // namespace

Quat Quat::Look(Vec3 forward, Vec3 up) {
    const Vec3 ahead = forward.Normalized();
    if (ahead.SquaredLength() == 0) return {};
    // The order of both cross products matters: up × forward is right, and forward × right is up.
    // The second one replaces the given `up`, which need not be square to `forward`.
    const Vec3 right = Cross(up, ahead).Normalized();
    if (right.SquaredLength() == 0) return FromTo(Vec3::Forward(), ahead);  // looks along `up`
    return FromAxes(right, Cross(ahead, right), ahead);
}

Quat Quat::FromTo(Vec3 from, Vec3 to) {
    const Vec3 a = from.Normalized(), b = to.Normalized();
    const float cosine = Dot(a, b);
    if (cosine < -0.99999f) {  // opposite: any axis across will do
        // The helper axis must not lie along `a`, or the cross product would vanish; x serves
        // unless `a` is nearly x itself.
        const Vec3 across = std::fabs(a.x) < 0.9f ? Cross(a, Vec3::Right()) : Cross(a, Vec3::Up());
        return AngleAxis(180, across);
    }
    const Vec3 axis = Cross(a, b);
    // The axis has the sine of the angle as its length, and (sin, 1 + cos) points along the half
    // angle, so normalizing halves the turn without trigonometry. For 90 degrees both parts are 1
    // and become 0.707. A zero vector gives no rotation.
    return Quat(axis.x, axis.y, axis.z, 1 + cosine).Normalized();
}

Quat Quat::Normalized() const {
    const float length = std::sqrt(Dot(*this, *this));
    return length > 1e-5f ? Quat(x / length, y / length, z / length, w / length) : Quat();
}

Vec3 Quat::EulerAngles() const {
    const Vec3 forward = *this * Vec3::Forward();
    const float pitch = std::asin(Clamp(-forward.y, -1.0f, 1.0f));
    if (std::fabs(forward.y) > 0.99999f) {  // straight up or down: yaw and roll turn about one axis, all goes to yaw
        const Vec3 right = *this * Vec3::Right();
        // With the roll taken as 0, `right` stays level and shows the yaw alone; `forward` has
        // almost no level part left to read it from.
        return {WrapAngle(pitch * ToDegrees), WrapAngle(std::atan2(-right.z, right.x) * ToDegrees), 0};
    }
    const Vec3 right = *this * Vec3::Right(), up = *this * Vec3::Up();
    // Both heights carry the same factor, the cosine of the pitch, which cancels in atan2 and
    // leaves the roll.
    return {WrapAngle(pitch * ToDegrees), WrapAngle(std::atan2(forward.x, forward.z) * ToDegrees),
            WrapAngle(std::atan2(right.y, up.y) * ToDegrees)};
}

float Angle(Quat a, Quat b) {
    // q and -q are the same rotation, so the sign is dropped and the angle is at most 180. The
    // cutoff below makes turns under about 0.16 degrees count as 0.
    const float cosine = std::fabs(Dot(a, b));
    return cosine > 0.999999f ? 0 : std::acos(Min(cosine, 1)) * 2 * ToDegrees;
}

Quat Nlerp(Quat a, Quat b, float share) {
    // Flipping b when the two lie in opposite halves makes the blend take the shorter way round.
    const float sign = Dot(a, b) < 0 ? -1 : 1;
    return Quat(Lerp(a.x, b.x * sign, share), Lerp(a.y, b.y * sign, share), Lerp(a.z, b.z * sign, share),
                Lerp(a.w, b.w * sign, share))
        .Normalized();
}

Quat Slerp(Quat a, Quat b, float share) {
    float cosine = Dot(a, b);
    const float sign = cosine < 0 ? -1 : 1;
    cosine *= sign;
    // The sine below nears 0 for small angles, so turns under about 3.6 degrees are blended
    // straight.
    if (cosine > 0.9995f) return Nlerp(a, b, share);
    const float angle = std::acos(cosine);
    const float first = std::sin((1 - share) * angle) / std::sin(angle);
    const float second = std::sin(share * angle) / std::sin(angle) * sign;
    return {a.x * first + b.x * second, a.y * first + b.y * second, a.z * first + b.z * second,
            a.w * first + b.w * second};
}

Quat RotateTowards(Quat from, Quat to, float degrees) {
    const float angle = Angle(from, to);
    // With a limit of 0 or more, the first case also keeps a zero angle out of the division.
    return angle <= degrees ? to : Slerp(from, to, degrees / angle);
}

}  // namespace engine
