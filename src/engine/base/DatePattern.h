#pragma once

#include <algorithm>
#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>

namespace engine {

struct PatternPart {
    char letter;
    int64_t number;
};

/// Replaces runs of a part's letter by its number, with at least as many digits as the run has letters.
/// "\" keeps the next letter as it stands.
std::string FillPattern(std::string_view pattern, std::initializer_list<PatternPart> parts);

/// Takes numbers and signs off the front of a text.
class PatternReader {
public:
    explicit PatternReader(std::string_view text) : text(text) {}

    bool AtEnd() const { return text.empty(); }
    bool Take(char letter) {
        if (text.empty() || text.front() != letter) return false;
        text.remove_prefix(1);
        return true;
    }
    /// -1 when there are no digits, or more than `most` of them.
    int64_t Number(size_t most) {
        const size_t length = DigitCount();
        if (length == 0 || length > most) return -1;
        int64_t number = 0;
        for (; DigitCount() > 0; text.remove_prefix(1)) number = number * 10 + (text.front() - '0');
        return number;
    }
    /// What follows the point of a second, in ticks; what is finer is left out.
    int64_t Ticks() {
        int64_t ticks = 0;
        int64_t unit = 1'000'000;
        for (; DigitCount() > 0; text.remove_prefix(1), unit /= 10) ticks += (text.front() - '0') * unit;
        return ticks;
    }

private:
    size_t DigitCount() const { return std::min(text.find_first_not_of("0123456789"), text.size()); }

    std::string_view text;
};

}  // namespace engine
