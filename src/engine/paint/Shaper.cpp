#include "engine/paint/Shaper.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include <raqm.h>

#include <algorithm>
#include <memory>
#include <stdexcept>

#include "engine/paint/FontFace.h"

namespace engine {

namespace {

bool RunsToTheLeft(char32_t c) {
    return (c >= 0x590 && c < 0x660) || (c >= 0x66A && c < 0x6F0) || (c >= 0x6FA && c < 0x900) ||
           (c >= 0xFB1D && c < 0xFE00) || (c >= 0xFE70 && c < 0xFEFF) || c == 0x200F;
}

bool RunsToTheRight(char32_t c) {
    return (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z') || (c >= 0xC0 && c < 0x590) || (c >= 0x900 && c < 0x2000) ||
           c == 0x200E || (c >= 0x2C00 && c < 0xFB1D);
}

}  // namespace

ReadingDirection DirectionOf(std::u32string_view text) {
    for (char32_t letter : text) {
        if (RunsToTheLeft(letter)) return ReadingDirection::RightToLeft;
        if (RunsToTheRight(letter)) return ReadingDirection::LeftToRight;
    }
    return ReadingDirection::LeftToRight;
}

std::vector<ShapedGlyph> ShapeFully(std::u32string_view line, const FontFace* const* faces,
                                    ReadingDirection direction) {
    if (line.empty()) return {};
    const std::unique_ptr<raqm_t, void (*)(raqm_t*)> shaper(raqm_create(), raqm_destroy);
    const std::vector<uint32_t> letters(line.begin(), line.end());
    raqm_set_text(shaper.get(), letters.data(), letters.size());
    for (size_t i = 0, end = 0; i < line.size(); i = end) {
        while (end < line.size() && faces[end] == faces[i]) ++end;
        raqm_set_freetype_face_range(shaper.get(), faces[i]->ForShaping(), i, end - i);
    }
    raqm_set_freetype_load_flags(shaper.get(), FT_LOAD_NO_HINTING);
    raqm_set_par_direction(shaper.get(),
                           direction == ReadingDirection::RightToLeft ? RAQM_DIRECTION_RTL : RAQM_DIRECTION_LTR);
    if (!raqm_layout(shaper.get())) throw std::runtime_error("a text can't be shaped");

    size_t count = 0;
    const raqm_glyph_t* const glyphs = raqm_get_glyphs(shaper.get(), &count);
    std::vector<ShapedGlyph> result;
    result.reserve(count);
    for (const raqm_glyph_t* each = glyphs; each != glyphs + count; ++each) {
        const FontFace* const face = faces[each->cluster];
        const float size = 1 / (64 * face->UnitsPerSize());
        result.push_back({face, each->index, each->cluster, static_cast<float>(each->x_advance) * size,
                          static_cast<float>(each->x_offset) * size, static_cast<float>(each->y_offset) * size});
    }
    return result;
}

namespace {

/// Nothing when it takes more than putting letters beside each other.
std::optional<std::vector<ShapedGlyph>> ShapeSimply(std::u32string_view line, const FontFace& face) {
    std::vector<ShapedGlyph> result;
    result.reserve(line.size());
    for (size_t i = 0; i < line.size(); ++i) {
        if (!LetterPairs::IsSimple(line[i])) return {};
        const char32_t next = i + 1 < line.size() ? line[i + 1] : LetterPairs::End;
        const std::optional<float> advance = face.Pairs().Advance(face, line[i], next);
        if (!advance) return {};
        result.push_back({&face, face.GlyphOf(line[i]), static_cast<uint32_t>(i), *advance, 0, 0});
    }
    return result;
}

}  // namespace

std::vector<ShapedGlyph> Shape(std::u32string_view line, const FontFace* const* faces, ReadingDirection direction) {
    const bool hasOneFace =
        std::all_of(faces, faces + line.size(), [&](const FontFace* face) { return face == faces[0]; });
    if (hasOneFace && !line.empty() && direction == ReadingDirection::LeftToRight) {
        if (auto simple = ShapeSimply(line, *faces[0])) return *std::move(simple);
    }
    return ShapeFully(line, faces, direction);
}

}  // namespace engine
