#include "monetization/offers/FullPrice.h"

#include <cmath>
#include <cstdint>
#include <optional>

namespace Vontra::Zan::Global::BuyOffer {

namespace {

constexpr int64_t Whole = 10'000'000;         // a float has seven digits
constexpr int64_t Highest = 900'000'000'000;  // hundredths that can be multiplied by it

int64_t ShareLeft(float discount) { return Whole - std::llround(static_cast<double>(discount) * Whole); }

/// Half to even.
int64_t DivideRounded(int64_t dividend, int64_t divisor) {
    const int64_t quotient = dividend / divisor, twice = dividend % divisor * 2;
    const bool isUp = twice > divisor || (twice == divisor && quotient % 2 != 0);
    return quotient + (isUp ? 1 : 0);
}

/// None for anything but digits with at most two behind a point.
std::optional<int64_t> ReadHundredths(const std::string& price) {
    int64_t hundredths = 0;
    int decimals = -1;  // no point yet
    for (const char each : price) {
        if (each == '.' && decimals < 0) {
            decimals = 0;
        } else if (each >= '0' && each <= '9' && decimals < 2 && hundredths < Highest) {
            hundredths = hundredths * 10 + (each - '0');
            if (decimals >= 0) ++decimals;
        } else {
            return {};
        }
    }
    for (decimals = decimals < 0 ? 0 : decimals; decimals < 2; ++decimals) hundredths *= 10;
    return price.empty() || hundredths >= Highest ? std::nullopt : std::optional(hundredths);
}

}  // namespace

std::string FullPrice(const std::string& price, float discount) {
    const std::optional<int64_t> reduced = ReadHundredths(price);
    const int64_t left = ShareLeft(discount);
    if (!reduced || left <= 0) return {};
    const int64_t full = DivideRounded(*reduced * Whole, left);
    const std::string cents = std::to_string(100 + full % 100).substr(1);
    std::string text = std::to_string(full / 100) + "." + cents;
    const bool isExact = *reduced * Whole % left == 0;
    while (isExact && text.back() == '0') text.pop_back();
    if (text.back() == '.') text.pop_back();
    return text;
}

int FullGemPrice(int price, float discount) {
    const int64_t left = ShareLeft(discount);
    return left <= 0 ? price : static_cast<int>(DivideRounded(price * Whole, left));
}

double PercentOf(float share) { return std::round(static_cast<double>(share) * Whole) / (Whole / 100); }

}  // namespace Vontra::Zan::Global::BuyOffer
