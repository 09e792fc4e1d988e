/*
 * Writes the pixels as a PNG without their alpha, three bytes of every four, and throws when the
 * picture is empty or the file can't be written.
 */
#include "engine/render/Picture.h"

#include <stb/stb_image_write.h>

#include <stdexcept>

namespace engine {

void Picture::WritePng(const std::string& path) const {
    std::vector<uint8_t> solid;
    solid.reserve(pixels.size() / 4 * 3);
    for (size_t i = 0; i + 3 < pixels.size(); i += 4) solid.insert(solid.end(), &pixels[i], &pixels[i] + 3);
    if (IsEmpty() || !stbi_write_png(path.c_str(), width, height, 3, solid.data(), width * 3)) {
        throw std::runtime_error("the picture " + path + " could not be written");
    }
}

}  // namespace engine
