/*
 * Converts between bytes and Base64 by packing three bytes or four letters into one number and
 * cutting it up again. Decoding encodes its result once more to accept only the exact form that
 * encoding gives.
 */
#include "engine/platform/cipher/Base64.h"

#include <array>
#include <cstdint>

namespace engine {

namespace {

constexpr std::string_view Letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

constexpr std::array<int8_t, 256> Values = [] {
    std::array<int8_t, 256> table{};
    table.fill(-1);
    for (size_t i = 0; i < Letters.size(); ++i) table[static_cast<unsigned char>(Letters[i])] = static_cast<int8_t>(i);
    return table;
}();

}  // namespace

std::string ToBase64(std::string_view bytes) {
    std::string text;
    text.reserve((bytes.size() + 2) / 3 * 4);
    for (size_t i = 0; i < bytes.size(); i += 3) {
        uint32_t group = 0;
        for (size_t k = i; k < i + 3; ++k) {
            const char byte = k < bytes.size() ? bytes[k] : '\0';
            // Without the cast a byte from 0x80 up could be negative and fill the upper bits of
            // the group with ones.
            group = group << 8 | static_cast<unsigned char>(byte);
        }
        for (int shift = 18; shift >= 0; shift -= 6) text += Letters[group >> shift & 63];
    }
    // One byte "M" gives "TQAA" at first; the padding is 2, so the last two letters become "=".
    const size_t padding = (3 - bytes.size() % 3) % 3;
    return text.replace(text.size() - padding, padding, padding, '=');
}

std::optional<std::string> FromBase64(std::string_view text) {
    if (text.size() % 4 != 0) return {};
    const size_t padding = text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0;
    std::string bytes;
    bytes.reserve(text.size() / 4 * 3);
    for (size_t i = 0; i < text.size(); i += 4) {
        uint32_t group = 0;
        for (size_t k = i; k < i + 4; ++k) {
            // Only the padding at the end counts as zero. An "=" anywhere else has the value -1
            // and is refused.
            const int value = k < text.size() - padding ? Values[static_cast<unsigned char>(text[k])] : 0;
            if (value < 0) return {};
            group = group << 6 | static_cast<uint32_t>(value);
        }
        for (int shift = 16; shift >= 0; shift -= 8) bytes += static_cast<char>(group >> shift);
    }
    bytes.resize(bytes.size() - padding);
    // "TR==" also decodes to "M", but its spare bits aren't zero: encoding gives "TQ==", so it is
    // refused.
    return ToBase64(bytes) == text ? std::optional(bytes) : std::nullopt;
}

}  // namespace engine
