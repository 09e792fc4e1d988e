#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

namespace Vontra {

/// A sum that stops at the ends of its range: what a player has earned never turns negative.
constexpr int AddCapped(int64_t count, int64_t amount) {
    using Range = std::numeric_limits<int>;
    return static_cast<int>(std::clamp<int64_t>(count + amount, Range::min(), Range::max()));
}

}  // namespace Vontra
