#pragma once

#include <vector>

namespace engine {

/// How loud the loudest tenth of a second is to the ear, in dB; full scale is 0. One list a channel.
float LoudnessOf(const std::vector<std::vector<float>>& channels);

}  // namespace engine
