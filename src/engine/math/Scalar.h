#pragma once

namespace engine {

inline constexpr float Pi = 3.14159265f;
inline constexpr float ToRadians = Pi / 180;
inline constexpr float ToDegrees = 180 / Pi;

template <class T>
constexpr T Clamp(T value, T low, T high) {
    return value < low ? low : value > high ? high : value;
}
constexpr float Clamp01(float value) { return Clamp(value, 0.0f, 1.0f); }
constexpr float Lerp(float a, float b, float share) { return a + (b - a) * share; }
constexpr float Min(float a, float b) { return b < a ? b : a; }
constexpr float Max(float a, float b) { return a < b ? b : a; }
/// From 0 to 1 like its argument, but starts and ends gently.
constexpr float SmoothStep(float share) { return Clamp01(share) * Clamp01(share) * (3 - 2 * Clamp01(share)); }
constexpr float MoveTowards(float from, float target, float step) {
    return target > from ? Min(from + step, target) : Max(from - step, target);
}

/// Half to even; values out of range end at the range's ends, not-a-number is 0.
int RoundToInt(double value);
/// Towards zero, with the same ends.
int TruncateToInt(double value);
/// Equal up to 1e-6 of the larger one, and at least eight of the smallest floats.
bool Near(float a, float b);
/// Goes from 0 to `length` and back.
float PingPong(float value, float length);
/// The same angle in [0, 360).
float WrapAngle(float degrees);
/// The shortest turn from one angle to another, in [-180, 180].
float DeltaAngle(float from, float to);
/// Moves `value` to `target` in about `smoothTime` seconds without overshoot; `velocity` is kept by the caller.
float SmoothDamp(float value, float target, float& velocity, float smoothTime, float delta, float maxSpeed = 1e30f);
float SmoothDampAngle(float value, float target, float& velocity, float smoothTime, float delta, float maxSpeed = 1e30f);

}  // namespace engine
