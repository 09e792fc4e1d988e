#pragma once

#include <vector>

namespace engine {

/// A value over time (or over anything else): keys joined by Hermite pieces, held before the first and after the last.
class Curve {
public:
    struct Key {
        float time = 0, value = 0;
        float in = 0, out = 0;  ///< slopes on either side, value per time
    };

    Curve() = default;
    /// A constant.
    Curve(float value) : keys{{0, value}} {}
    explicit Curve(std::vector<Key> keys);

    /// Straight lines through (time, value) pairs.
    static Curve Linear(std::vector<Key> points);
    static Curve EaseInOut(float fromTime, float fromValue, float toTime, float toValue);

    /// 0 without keys.
    float Evaluate(float time) const;
    const std::vector<Key>& Keys() const { return keys; }
    /// Puts another key in the place of this one; its order must not change.
    void MoveKey(int index, Key key) { keys[index] = key; }
    float Duration() const { return keys.empty() ? 0 : keys.back().time; }
    float LargestValue() const;

private:
    std::vector<Key> keys;  // by time
};

}  // namespace engine
