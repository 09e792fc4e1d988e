#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace engine {

/// Pixels in memory, the upper left one first.
struct Picture {
    int width = 0, height = 0;
    std::vector<uint8_t> pixels;  ///< red, green, blue, alpha

    bool IsEmpty() const { return pixels.empty(); }
    const uint8_t* At(int x, int y) const { return &pixels[(static_cast<size_t>(y) * width + x) * 4]; }

    /// With one pixel for so many by so many, their mean.
    Picture Smaller(int times) const;
    /// Without its alpha. Throws a std::runtime_error when it is empty or the file can't be written.
    void WritePng(const std::string& path) const;
};

}  // namespace engine
