#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace engine {

class FontFace;

enum class ReadingDirection { LeftToRight, RightToLeft };

/// As the first letter that has a direction says; numbers and signs have none.
ReadingDirection DirectionOf(std::u32string_view text);

/// A shape to be drawn for one or several letters; lengths are in sizes, y points up.
struct ShapedGlyph {
    const FontFace* face;
    uint32_t index;   ///< in the face
    uint32_t letter;  ///< in the text: the first of those that this stands for
    float advance;
    float x, y;  ///< moves the shape only
};

/// One line from left to right as it is seen: letters joined, right-to-left parts turned round, pairs kerned.
/// `faces` holds the face of each letter.
std::vector<ShapedGlyph> Shape(std::u32string_view line, const FontFace* const* faces, ReadingDirection direction);
/// The same without the short way for simple letters.
std::vector<ShapedGlyph> ShapeFully(std::u32string_view line, const FontFace* const* faces, ReadingDirection direction);

}  // namespace engine
