#include "engine/math/Gradient.h"

#include <algorithm>

namespace engine {

Gradient::Gradient(std::vector<Key> unsorted) : keys(std::move(unsorted)) {
    std::stable_sort(keys.begin(), keys.end(), [](const Key& a, const Key& b) { return a.time < b.time; });
}

Color Gradient::Evaluate(float time) const {
    if (keys.empty()) return {};
    if (!(time > keys.front().time)) return keys.front().color;
    for (size_t i = 1; i < keys.size(); ++i) {
        if (time < keys[i].time) {
            return Lerp(keys[i - 1].color, keys[i].color, (time - keys[i - 1].time) / (keys[i].time - keys[i - 1].time));
        }
    }
    return keys.back().color;
}

}  // namespace engine
