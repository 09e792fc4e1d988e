#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/math/Color.h"
#include "engine/math/Rect.h"
#include "engine/paint/TextStyle.h"

namespace engine {

class FontFace;

/// A text that is set: broken into lines, shaped and measured. Setting takes some 20 µs a line, so keep this until the
/// text changes. It holds for every window size and place on the screen.
class TextLayout {
public:
    /// Where the pen stands for a glyph, from the text's upper left corner.
    struct Glyph {
        const FontFace* face;
        uint32_t index;  ///< in the face
        uint32_t color;  ///< in Colors
        float x, y;
    };

    TextLayout() = default;
    /// The text may hold colour tags, see ColoredText. Letters that no face has show as boxes.
    TextLayout(std::string_view text, const TextStyle& style);

    /// The longest line by the height of all lines.
    Vec2 Size() const { return size; }
    int LineCount() const { return lineCount; }
    bool IsShortened() const { return isShortened; }  ///< dots stand for its end
    /// The upper left corner of the text in a box, as its style aligns it.
    Vec2 PlaceIn(const Rect& box) const;

    const TextStyle& Style() const { return style; }
    const std::vector<Glyph>& Glyphs() const { return glyphs; }
    /// The first one stands for the colour that the text is painted in.
    const std::vector<Color>& Colors() const { return colors; }

private:
    /// Of the space that is left beside it, how much lies to its left. Screens are the same in all languages.
    float ShareBefore() const;

    TextStyle style;
    int lineCount = 0;
    bool isShortened = false;
    Vec2 size;
    std::vector<Glyph> glyphs;
    std::vector<Color> colors;
};

}  // namespace engine
