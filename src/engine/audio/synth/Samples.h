#pragma once

#include <cstdint>
#include <vector>

namespace engine {

/// A finished sound.
struct Samples {
    static constexpr int Rate = 48000;  ///< Hz

    int channels = 1;
    std::vector<int16_t> values;  ///< the channels of each moment side by side

    int Frames() const { return static_cast<int>(values.size()) / channels; }
};

}  // namespace engine
