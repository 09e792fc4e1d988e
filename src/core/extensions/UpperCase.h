#pragma once

#include <cctype>
#include <string>

#include "core/Names.h"

namespace Vontra {

/// Of texts in the languages of the game, umlauts and accents included.
inline std::string UpperCase(std::string text) {
    for (size_t i = 0; i < text.size(); ++i) {
        const auto letter = static_cast<unsigned char>(text[i]);
        const bool isAccented = i > 0 && static_cast<unsigned char>(text[i - 1]) == 0xC3;  // U+00C0 to U+00FF
        if (letter < 0x80) {
            text[i] = static_cast<char>(std::toupper(letter));
        } else if (isAccented && letter >= 0xA0 && letter != 0xB7 && letter != 0xBF) {
            text[i] = static_cast<char>(letter - 0x20);
        }
    }
    return text;
}

}  // namespace Vontra
