#pragma once

#include "engine/data/Enum.h"

namespace engine {

class Font;

ENUM(TextAlign,
     Start,  // where reading begins: left, or right in languages that run to the left
     Center, Right)
ENUM(VerticalAlign, Top, Middle, Bottom)
enum class DigitWidths {
    Own,
    Equal,  ///< a running clock keeps still
};

/// How a text is set; lengths in canvas units.
struct TextStyle {
    const Font* font = nullptr;
    float size = 16;
    float lineHeight = 0;  ///< 0: the font's own
    float wrapWidth = 0;   ///< 0: lines end only where the text says so
    int maxLines = 0;      ///< what is longer ends in "..."; 0: any number
    TextAlign align = TextAlign::Start;
    VerticalAlign verticalAlign = VerticalAlign::Middle;
    DigitWidths digits = DigitWidths::Own;

    bool operator==(const TextStyle&) const = default;
};

}  // namespace engine
