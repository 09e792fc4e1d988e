/*
 * Walks once through a pattern and swaps each run of a known letter for its number, while other
 * letters pass through unchanged.
 */
#include "engine/base/DatePattern.h"

namespace engine {

std::string FillPattern(std::string_view pattern, std::initializer_list<PatternPart> parts) {
    std::string out;
    for (size_t i = 0; i < pattern.size();) {
        const char letter = pattern[i];
        const auto part =
            std::find_if(parts.begin(), parts.end(), [&](PatternPart each) { return each.letter == letter; });
        if (part == parts.end()) {
            // Skips the sign so that the letter after it is copied unread; a "\" at the very end
            // adds nothing.
            if (letter == '\\') ++i;
            if (i < pattern.size()) out += pattern[i++];
            continue;
        }
        const size_t end = std::min(pattern.find_first_not_of(letter, i), pattern.size());
        const std::string digits = std::to_string(part->number);
        // Short numbers are padded but long ones never cut: "MM" makes 03 of 3, "M" leaves 12
        // whole.
        if (digits.size() < end - i) out.append(end - i - digits.size(), '0');
        out += digits;
        i = end;
    }
    return out;
}

}  // namespace engine
