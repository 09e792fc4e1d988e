/*
 * Makes time spans from numbers and text and writes them as text. Both directions work on one
 * signed tick count, whose sign is handled apart from the digits.
 */
#include "engine/base/TimeSpan.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <limits>

#include "engine/base/DatePattern.h"

namespace engine {

TimeSpan TimeSpan::From(double count, int64_t unit) {
    const double ticks = std::nearbyint(count * static_cast<double>(unit));
    constexpr int64_t Longest = std::numeric_limits<int64_t>::max();
    // NaN becomes a zero length, as casting it to an integer would be undefined.
    if (std::isnan(ticks)) return TimeSpan();
    // As a double, Longest rounds up to 2^63, so >= catches all that would not fit. The lower
    // bound is -Longest because the smallest int64_t can't be negated.
    if (std::fabs(ticks) >= static_cast<double>(Longest)) return TimeSpan(ticks < 0 ? -Longest : Longest);
    return TimeSpan(static_cast<int64_t>(ticks));
}

std::string TimeSpan::Format(std::string_view pattern) const {
    // The parts of a negative length are negative, so the sign is lost here; Text puts it in
    // front.
    return FillPattern(
        pattern,
        {{'d', std::abs(Days())}, {'h', std::abs(Hours())}, {'m', std::abs(Minutes())}, {'s', std::abs(Seconds())}});
}

std::string TimeSpan::Text() const {
    std::string text = ticks < 0 ? "-" : "";
    text += Format(Days() != 0 ? "d.hh:mm:ss" : "hh:mm:ss");
    if (const int64_t fraction = std::abs(ticks % TicksPerSecond)) {
        // Padded to seven digits: 5000 ticks become ".0005000".
        text += "." + std::string(7 - std::to_string(fraction).size(), '0') + std::to_string(fraction);
    }
    return text;
}

std::optional<TimeSpan> TimeSpan::Parse(std::string_view text) {
    PatternReader reader(text);
    const bool negative = reader.Take('-');
    int64_t days = 0;
    // Hours or days, which only a dot after it tells: in "3.12:30:00" the 3 moves to days and 12
    // becomes the hours.
    int64_t hours = reader.Number(8);
    if (reader.Take('.')) {
        days = hours;
        hours = reader.Number(2);
    }
    // A missing colon gives -1, which the range check rejects.
    const int64_t minutes = reader.Take(':') ? reader.Number(2) : -1;
    const int64_t seconds = reader.Take(':') ? reader.Number(2) : -1;
    const int64_t fraction = reader.Take('.') ? reader.Ticks() : 0;
    const bool valid = days >= 0 && days <= 10'675'198 && hours >= 0 && hours < 24 && minutes >= 0 && minutes < 60 &&
                       seconds >= 0 && seconds < 60;
    if (!valid || !reader.AtEnd()) return {};
    const int64_t ticks =
        days * TicksPerDay + hours * TicksPerHour + minutes * TicksPerMinute + seconds * TicksPerSecond;
    return TimeSpan(negative ? -ticks - fraction : ticks + fraction);
}

}  // namespace engine
