#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Vontra::Zan::Common {

/// "0A ff 10" gives 10, 255, 16. Throws a std::invalid_argument for anything but pairs of digits and blanks.
std::vector<uint8_t> HexStringToByteArray(std::string hex);

}  // namespace Vontra::Zan::Common

namespace Vontra {
using Zan::Common::HexStringToByteArray;
}
