#pragma once

#include <string>

namespace Vontra::Zan::Global::BuyOffer {

// What something cost before a share of it was taken off, in exact decimals.

/// "1.35" and 0.25 give "1.8". Empty when the text is no price.
std::string FullPrice(const std::string& price, float discount);
/// Of what costs gems, which are never cut in two.
int FullGemPrice(int price, float discount);

/// 27 for 0.27, not 27.000002.
double PercentOf(float share);

}  // namespace Vontra::Zan::Global::BuyOffer

namespace Vontra {
using Zan::Global::BuyOffer::PercentOf;
}
