/*
 * Splits tagged UTF-8 into letters and, beside each, an index into a list of colours. Parse eats
 * its input from the front: each round takes an opening tag, a closing tag or one letter, so it
 * comes to an end on any input. A stack of open tags gives the colour, and the innermost wins.
 */
#include "engine/paint/ColoredText.h"

#include <charconv>

namespace engine {

namespace {

constexpr char32_t Replacement = 0xFFFD;
constexpr std::string_view Opening = "<color=#", Closing = "</color>";

/// The first letter of a text that is not empty, which it is moved past.
char32_t TakeLetter(std::string_view& text) {
    const auto byte = [&](size_t i) { return static_cast<unsigned char>(text[i]); };
    const unsigned first = byte(0);
    // The lead byte tells how many bytes the letter has; 0 stands for one that can't begin a
    // letter.
    const size_t length = first < 0x80 ? 1 : first >> 5 == 6 ? 2 : first >> 4 == 14 ? 3 : first >> 3 == 30 ? 4 : 0;
    char32_t letter = length < 2 ? first : first & (0x7F >> length);
    // A sequence that breaks off ends before the byte that doesn't fit, which then begins the next
    // letter.
    size_t read = 1;
    while (read < length && read < text.size() && byte(read) >> 6 == 2) letter = letter << 6 | (byte(read++) & 0x3F);
    text.remove_prefix(read);
    constexpr char32_t Smallest[] = {0, 0, 0x80, 0x800, 0x10000};
    // Refuses letters written with more bytes than they need, those beyond Unicode, and surrogates
    // (0xD800 to 0xDFFF).
    const bool valid = read == length && letter >= Smallest[length] && letter < 0x110000 && letter >> 11 != 0x1B;
    return valid ? letter : Replacement;
}

/// Moves `text` past an opening tag and gives its colour as 0xRRGGBBAA, or leaves it and gives false.
bool TakeOpening(std::string_view& text, uint32_t& rgba) {
    if (!text.starts_with(Opening)) return false;
    const std::string_view rest = text.substr(Opening.size());
    const size_t digits = rest.find('>');
    if (digits != 6 && digits != 8) return false;
    const auto [end, error] = std::from_chars(rest.data(), rest.data() + digits, rgba, 16);
    if (error != std::errc() || end != rest.data() + digits) return false;
    // Six digits mean opaque: ff8000 becomes ff8000ff.
    if (digits == 6) rgba = rgba << 8 | 0xFF;
    text.remove_prefix(Opening.size() + digits + 1);
    return true;
}

}  // namespace

ColoredText ColoredText::Parse(std::string_view utf8) {
    ColoredText result;
    result.letters.reserve(utf8.size());
    result.letterColors.reserve(utf8.size());
    // The bottom entry is never popped, so a closing tag with nothing open stays in the text as
    // letters.
    std::vector<uint16_t> open{OwnColor};
    while (!utf8.empty()) {
        uint32_t rgba = 0;
        if (TakeOpening(utf8, rgba)) {
            open.push_back(static_cast<uint16_t>(result.colors.size()));
            result.colors.push_back(Color::Hex(rgba >> 8, static_cast<float>(rgba & 255) / 255));
        } else if (open.size() > 1 && utf8.starts_with(Closing)) {
            open.pop_back();
            utf8.remove_prefix(Closing.size());
        } else {
            result.letters.push_back(TakeLetter(utf8));
            result.letterColors.push_back(open.back());
        }
    }
    return result;
}

}  // namespace engine
