#include "engine/paint/TextPicture.h"

#include <algorithm>

#include "engine/paint/Painter.h"
#include "engine/paint/StampSet.h"
#include "engine/paint/TextLayout.h"

namespace engine {

Picture PictureOf(const TextLayout& text, StampSet& stamps, float scale) {
    DrawList list;
    Painter(list, stamps, scale).Write(text, {0, 0, text.Size().x, text.Size().y}, Color());
    Picture picture{RoundToInt(std::ceil(text.Size().x * scale)), RoundToInt(std::ceil(text.Size().y * scale)), {}};
    picture.pixels.resize(static_cast<size_t>(picture.width) * picture.height * 4, 255);
    for (size_t i = 3; i < picture.pixels.size(); i += 4) picture.pixels[i] = 0;
    for (const Quad& letter : list.Quads()) {
        const Vec2 from = letter.corners[0].position, to = letter.corners[2].position, texel = letter.corners[0].texel;
        for (int y = std::max(0, RoundToInt(-from.y)); y < RoundToInt(to.y - from.y); ++y) {
            const uint32_t* const row = stamps.Pixels().Row({RoundToInt(texel.x), RoundToInt(texel.y)}, y);
            for (int x = std::max(0, RoundToInt(-from.x)); x < RoundToInt(to.x - from.x); ++x) {
                const int toX = RoundToInt(from.x) + x, toY = RoundToInt(from.y) + y;
                if (toX >= picture.width || toY >= picture.height) continue;
                uint8_t& alpha = picture.pixels[(static_cast<size_t>(toY) * picture.width + toX) * 4 + 3];
                alpha = std::max(alpha, static_cast<uint8_t>(row[x] >> 24));
            }
        }
    }
    return picture;
}

}  // namespace engine
