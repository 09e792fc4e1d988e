/*
 * Number helpers: rounding that can't overflow, comparison, angles in degrees and smoothing. The
 * angle functions rest on WrapAngle, and SmoothDampAngle reduces its case to SmoothDamp, which
 * keeps its only state in the caller's `velocity`.
 */
#include "engine/math/Scalar.h"

#include <cfloat>
#include <climits>
#include <cmath>

namespace engine {

int TruncateToInt(double value) {
    // The cast is undefined for not-a-number and for values out of range, so these are sorted out
    // first.
    if (std::isnan(value)) return 0;
    if (value >= static_cast<double>(INT_MAX)) return INT_MAX;
    if (value <= static_cast<double>(INT_MIN)) return INT_MIN;
    return static_cast<int>(value);
}

int RoundToInt(double value) { return TruncateToInt(std::nearbyint(value)); }

bool Near(float a, float b) {
    // The comparison is strict, so without the second bound 0 would not be near 0.
    return std::fabs(b - a) < std::fmax(1e-6f * std::fmax(std::fabs(a), std::fabs(b)), FLT_TRUE_MIN * 8);
}

float PingPong(float value, float length) {
    if (length <= 0) return 0;
    // floor brings negative values into the period too. With length 3, 4 gives 2, and -1 becomes 5
    // and gives 1.
    const float inPeriod = value - std::floor(value / (2 * length)) * 2 * length;
    return length - std::fabs(inPeriod - length);
}

float WrapAngle(float degrees) {
    const float wrapped = degrees - std::floor(degrees / 360) * 360;
    // A tiny negative angle such as -0.000001 rounds to 360 itself when shifted up.
    return wrapped >= 360 ? 0 : wrapped;
}

float DeltaAngle(float from, float to) {
    // From 350 to 10 this is 20; from 10 to 350 it is 340, which becomes -20.
    const float turn = WrapAngle(to - from);
    return turn > 180 ? turn - 360 : turn;
}

float SmoothDamp(float value, float target, float& velocity, float smoothTime, float delta, float maxSpeed) {
    if (delta <= 0) return value;
    // A critically damped spring; the polynomial approximates exp(-x) and is stable for long steps.
    smoothTime = Max(0.0001f, smoothTime);
    const float omega = 2 / smoothTime;
    const float x = omega * delta;
    const float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
    const float longest = maxSpeed * smoothTime;
    // Limits the speed by pretending that the target is no farther off than `longest`.
    const float change = Clamp(value - target, -longest, longest);
    const float reachable = value - change;
    const float momentum = (velocity + omega * change) * delta;
    velocity = (velocity - omega * momentum) * decay;
    const float result = reachable + (change + momentum) * decay;
    if ((target - value > 0) == (result > target)) {  // would pass the target
        velocity = 0;
        return target;
    }
    return result;
}

float SmoothDampAngle(float value, float target, float& velocity, float smoothTime, float delta, float maxSpeed) {
    // Aims at the nearest turn of the target: from 350 to 10 it heads for 370, so the result can
    // leave [0, 360).
    return SmoothDamp(value, value + DeltaAngle(value, target), velocity, smoothTime, delta, maxSpeed);
}

}  // namespace engine
