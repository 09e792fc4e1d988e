#pragma once

#include <cctype>
#include <string>
#include <string_view>

#include "core/Names.h"

namespace Vontra {

/// Of texts in the languages of the game. Only Turkish keeps the dot of "i" on its capital.
inline std::string UpperCase(std::string_view text, bool isTurkish = false) {
    // small letters of two bytes, each followed by its capital
    constexpr std::string_view pairs =
        "àÀáÁâÂãÃäÄåÅæÆçÇèÈéÉêÊëËìÌíÍîÎïÏñÑòÒóÓôÔõÕöÖøØùÙúÚûÛüÜýÝœŒğĞşŞ"
        "аАбБвВгГдДеЕёЁжЖзЗиИйЙкКлЛмМнНоОпПрРсСтТуУфФхХцЦчЧшШщЩъЪыЫьЬэЭюЮяЯ";
    std::string capitals;
    for (size_t i = 0; i < text.size(); ++i) {
        const std::string_view letter = text.substr(i, 2);
        size_t pair = 0;
        while (pair < pairs.size() && pairs.substr(pair, 2) != letter) pair += 4;
        if (pair < pairs.size()) {
            capitals += pairs.substr(pair + 2, 2);
            ++i;
        } else if (letter == "ı") {
            capitals += 'I';
            ++i;
        } else if (isTurkish && text[i] == 'i') {
            capitals += "İ";
        } else {
            capitals += static_cast<char>(std::toupper(static_cast<unsigned char>(text[i])));
        }
    }
    return capitals;
}

}  // namespace Vontra
