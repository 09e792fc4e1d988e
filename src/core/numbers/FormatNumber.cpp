#include "core/numbers/FormatNumber.h"

#include <locale>

namespace Vontra::Zan::Common {

namespace {

/// As the player's system writes it.
char DecimalSeparator() {
    static const char separator = [] {
        try {
            return std::use_facet<std::numpunct<char>>(std::locale("")).decimal_point();
        } catch (const std::runtime_error&) {  // the system names a language that it doesn't have
            return '.';
        }
    }();
    return separator;
}

/// In units of `unit`, with at most that many decimals.
std::string Shorten(int64_t number, int unit, int decimals, char letter) {
    const int parts = decimals == 2 ? 100 : 10;
    const int part = unit / parts;
    const int64_t rounded = (number + part / 2) / part;
    std::string text = std::to_string(rounded / parts);
    if (const int64_t rest = rounded % parts) {
        std::string digits = std::to_string(parts + rest).substr(1);
        if (digits.back() == '0') digits.pop_back();
        text += DecimalSeparator() + digits;
    }
    return text + letter;
}

}  // namespace

std::string FormatNumber(int number) {
    if (number >= 100000000) return Shorten(number, 1000000, 1, 'M');
    if (number >= 1000000) return Shorten(number, 1000000, 2, 'M');
    if (number >= 100000) return Shorten(number, 1000, 1, 'K');
    if (number >= 10000) return Shorten(number, 1000, 2, 'K');
    return std::to_string(number);
}

std::string FormatPrice(int price) { return price == 0 ? "FREE" : FormatNumber(price); }

}  // namespace Vontra::Zan::Common
