/*
 * Shrinks pictures by averaging square blocks of pixels, and writes them as PNG files.
 */
#include "engine/base/Picture.h"

#include <stb/stb_image_write.h>

#include <stdexcept>

namespace engine {

Picture Picture::Smaller(int times) const {
    // `times` must be at least 1. The division rounds down, so columns and rows left over at the
    // right and bottom are dropped: 10 pixels by 3 give 3.
    Picture small{width / times, height / times, {}};
    small.pixels.reserve(static_cast<size_t>(small.width) * small.height * 4);
    for (int y = 0; y < small.height; ++y) {
        for (int x = 0; x < small.width; ++x) {
            int sum[4] = {};
            for (int i = 0; i < times * times; ++i) {
                // `i` walks the block row by row: with `times` 2, `i` = 3 is one right and one
                // down.
                const uint8_t* const pixel = At(x * times + i % times, y * times + i / times);
                for (int channel = 0; channel < 4; ++channel) sum[channel] += pixel[channel];
            }
            for (const int channel : sum) small.pixels.push_back(static_cast<uint8_t>(channel / (times * times)));
        }
    }
    return small;
}

void Picture::WritePng(const std::string& path) const {
    std::vector<uint8_t> solid;
    solid.reserve(pixels.size() / 4 * 3);
    for (size_t i = 0; i + 3 < pixels.size(); i += 4) solid.insert(solid.end(), &pixels[i], &pixels[i] + 3);
    if (IsEmpty() || !stbi_write_png(path.c_str(), width, height, 3, solid.data(), width * 3)) {
        throw std::runtime_error("the picture " + path + " could not be written");
    }
}

}  // namespace engine
