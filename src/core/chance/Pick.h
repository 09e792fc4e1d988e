#pragma once

#include <cmath>
#include <utility>

#include "engine/math/Random.h"

namespace Vontra::Zan::Common {

/// One of them, or null when there is none.
template <class List>
auto* RandomElement(List& list, engine::Random& random) {
    return list.empty() ? nullptr : &list[random.Range(0, static_cast<int>(list.size()))];
}

template <class List>
void Shuffle(List& list, engine::Random& random) {
    for (int n = static_cast<int>(list.size()); n > 1;) {
        const int k = random.Range(0, n--);
        std::swap(list[k], list[n]);
    }
}

/// On the ground round the origin.
inline engine::Vec3 RandomPointOnCircleEdge(float radius, engine::Random& random) {
    const engine::Vec2 direction = random.InCircle().Normalized();
    return {direction.x * radius, 0, direction.y * radius};
}

}  // namespace Vontra::Zan::Common

namespace Vontra {
using Zan::Common::RandomElement;
using Zan::Common::RandomPointOnCircleEdge;
using Zan::Common::Shuffle;
}  // namespace Vontra
