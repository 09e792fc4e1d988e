#include "engine/math/Curve.h"

#include <algorithm>

namespace engine {

Curve::Curve(std::vector<Key> unsorted) : keys(std::move(unsorted)) {
    std::stable_sort(keys.begin(), keys.end(), [](const Key& a, const Key& b) { return a.time < b.time; });
}

Curve Curve::Linear(std::vector<Key> points) {
    Curve curve(std::move(points));
    for (size_t i = 1; i < curve.keys.size(); ++i) {
        Key &from = curve.keys[i - 1], &to = curve.keys[i];
        const float length = to.time - from.time;
        from.out = to.in = length > 0 ? (to.value - from.value) / length : 0;
    }
    return curve;
}

Curve Curve::EaseInOut(float fromTime, float fromValue, float toTime, float toValue) {
    return Curve({{fromTime, fromValue}, {toTime, toValue}});
}

float Curve::Evaluate(float time) const {
    if (keys.empty()) return 0;
    if (!(time > keys.front().time)) return keys.front().value;  // not-a-number too
    if (time >= keys.back().time) return keys.back().value;
    const auto next = std::upper_bound(keys.begin(), keys.end(), time, [](float t, const Key& key) { return t < key.time; });
    const Key &a = next[-1], &b = *next;
    const float length = b.time - a.time, t = (time - a.time) / length;
    const float t2 = t * t, t3 = t2 * t;
    return a.value * (2 * t3 - 3 * t2 + 1) + a.out * length * (t3 - 2 * t2 + t) + b.value * (3 * t2 - 2 * t3) +
           b.in * length * (t3 - t2);
}

float Curve::LargestValue() const {
    float largest = keys.empty() ? 0 : keys[0].value;
    for (const Key& key : keys) largest = std::max(largest, key.value);
    return largest;
}

}  // namespace engine
