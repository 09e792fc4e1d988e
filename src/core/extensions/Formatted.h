#pragma once

#include <initializer_list>
#include <string>

#include "core/Names.h"

namespace Vontra {

/// "{0}" in the text becomes the first value, "{1}" the second one.
inline std::string Formatted(std::string text, std::initializer_list<std::string> values) {
    int number = 0;
    for (const std::string& value : values) {
        const std::string place = "{" + std::to_string(number++) + "}";
        for (size_t at = text.find(place); at != std::string::npos; at = text.find(place, at + value.size())) {
            text.replace(at, place.size(), value);
        }
    }
    return text;
}

}  // namespace Vontra
