#include "core/numbers/Hex.h"

#include <charconv>
#include <stdexcept>

namespace Vontra::Zan::Common {

std::vector<uint8_t> HexStringToByteArray(std::string hex) {
    std::erase(hex, ' ');
    std::vector<uint8_t> bytes((hex.size() + 1) / 2);
    for (size_t i = 0; i < bytes.size(); ++i) {
        const char* const digits = hex.data() + i * 2;
        if (std::from_chars(digits, digits + 2, bytes[i], 16).ptr != digits + 2) {
            // They may be a key, so the message doesn't show them.
            throw std::invalid_argument("hexadecimal bytes have two digits each");
        }
    }
    return bytes;
}

}  // namespace Vontra::Zan::Common
