#include "engine/animation/SmoothCurve.h"

#include <cmath>

#include "engine/math/Scalar.h"

namespace engine {

namespace {

float Secant(const Curve::Key& a, const Curve::Key& b) { return (b.value - a.value) / Max(b.time - a.time, 1e-6f); }

}  // namespace

Curve SmoothCurve(std::vector<Curve::Key> points, Repeat repeat) {
    std::vector<Curve::Key> keys = Curve(std::move(points)).Keys();  // by time
    if (repeat == Repeat::Forever && keys.size() > 1) {
        const std::vector<Curve::Key> round = keys;
        for (Curve::Key key : round) keys.push_back({key.time + 1, key.value});
        for (size_t i = 0; i < round.size(); ++i) keys.insert(keys.begin() + i, {round[i].time - 1, round[i].value});
    }
    for (size_t i = 1; i + 1 < keys.size(); ++i) {
        const float before = Secant(keys[i - 1], keys[i]), after = Secant(keys[i], keys[i + 1]);
        if (before * after <= 0) continue;  // a turning point
        const float steepest = 3 * Min(std::fabs(before), std::fabs(after));
        const float slope = Secant(keys[i - 1], keys[i + 1]);
        keys[i].in = keys[i].out = Clamp(slope, -steepest, steepest);
    }
    return Curve(std::move(keys));
}

}  // namespace engine
