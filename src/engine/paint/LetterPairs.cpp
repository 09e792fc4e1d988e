#include "engine/paint/LetterPairs.h"

#include <string_view>

#include "engine/paint/FontFace.h"
#include "engine/paint/Shaper.h"

namespace engine {

bool LetterPairs::IsSimple(char32_t letter) {
    const auto isIn = [&](char32_t low, char32_t high) { return letter >= low && letter <= high; };
    const bool isLatin = isIn('A', 'Z') || isIn('a', 'z') || (isIn(0xC0, 0x24F) && letter != 0xD7 && letter != 0xF7);
    return isLatin || isIn('0', '9') || isIn(0x400, 0x481) ||
           std::u32string_view(U" .,!?%").find(letter) != std::u32string_view::npos;
}

std::optional<float> LetterPairs::Advance(const FontFace& face, char32_t first, char32_t second) {
    const auto [place, isNew] = advances.try_emplace(uint64_t{first} << 32 | second);
    if (!isNew) return place->second;
    const char32_t letters[] = {first, second};
    const FontFace* const faces[] = {&face, &face};
    const size_t count = second == End ? 1 : 2;
    const auto glyphs = ShapeFully({letters, count}, faces, ReadingDirection::LeftToRight);
    const auto isPlain = [&](size_t i) {
        return glyphs[i].index == face.GlyphOf(letters[i]) && glyphs[i].x == 0 && glyphs[i].y == 0;
    };
    if (glyphs.size() == count && isPlain(0) && isPlain(count - 1)) place->second = glyphs[0].advance;
    return place->second;
}

}  // namespace engine
