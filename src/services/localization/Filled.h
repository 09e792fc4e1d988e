#pragma once

#include <string>

namespace Vontra::Zan::Global::Localization {

/// A translated text with a number in its place "{0}", if it has one.
inline std::string Filled(std::string text, int number) {
    constexpr std::string_view Place = "{0}";
    const size_t place = text.find(Place);
    return place == std::string::npos ? text : text.replace(place, Place.size(), std::to_string(number));
}

}  // namespace Vontra::Zan::Global::Localization

namespace Vontra {
using Zan::Global::Localization::Filled;
}
