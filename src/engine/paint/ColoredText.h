#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/Color.h"

namespace engine {

/// A text with its colour tags taken out.
struct ColoredText {
    static constexpr uint16_t OwnColor = 0;  ///< the colour that the text is painted in

    std::u32string letters;
    std::vector<uint16_t> letterColors;  ///< for each letter its place in `colors`
    std::vector<Color> colors{Color()};  ///< the first one stands for OwnColor

    /// Reads "<color=#RRGGBBAA>", "<color=#RRGGBB>" and "</color>"; any other "<" is a letter. Broken UTF-8 shows as
    /// "�".
    static ColoredText Parse(std::string_view utf8);
};

}  // namespace engine
