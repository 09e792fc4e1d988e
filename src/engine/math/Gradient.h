#pragma once

#include <vector>

#include "engine/math/Color.h"

namespace engine {

/// Colours over [0, 1], mixed between the keys, held outside them.
class Gradient {
public:
    struct Key {
        float time = 0;
        Color color;
    };

    Gradient() = default;
    Gradient(Color color) : keys{{0, color}} {}
    explicit Gradient(std::vector<Key> keys);

    /// White without keys.
    Color Evaluate(float time) const;
    const std::vector<Key>& Keys() const { return keys; }

private:
    std::vector<Key> keys;  // by time
};

}  // namespace engine
