#pragma once

#include <string>

namespace Vontra::Zan::Common {

/// A short text for the screen: 9999, 12.35K, 123.5K, 1.23M, 150M.
std::string FormatNumber(int number);
/// The same, but 0 is "FREE".
std::string FormatPrice(int price);

}  // namespace Vontra::Zan::Common

namespace Vontra {
using Zan::Common::FormatNumber;
using Zan::Common::FormatPrice;
}  // namespace Vontra
