#pragma once

#include <algorithm>
#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// A length of time in ticks of 100 ns; it may be negative.
class TimeSpan {
public:
    static constexpr int64_t TicksPerMillisecond = 10'000;
    static constexpr int64_t TicksPerSecond = 1000 * TicksPerMillisecond;
    static constexpr int64_t TicksPerMinute = 60 * TicksPerSecond;
    static constexpr int64_t TicksPerHour = 60 * TicksPerMinute;
    static constexpr int64_t TicksPerDay = 24 * TicksPerHour;

    constexpr TimeSpan() = default;
    constexpr explicit TimeSpan(int64_t ticks) : ticks(ticks) {}

    // What is too long for a time span becomes the longest one.
    static TimeSpan FromMilliseconds(double count) { return From(count, TicksPerMillisecond); }
    static TimeSpan FromSeconds(double count) { return From(count, TicksPerSecond); }
    static TimeSpan FromMinutes(double count) { return From(count, TicksPerMinute); }
    static TimeSpan FromHours(double count) { return From(count, TicksPerHour); }
    static TimeSpan FromDays(double count) { return From(count, TicksPerDay); }

    constexpr int64_t Ticks() const { return ticks; }

    // The parts that "2 days 03:04:05" is written with; all negative for a negative length.
    constexpr int Days() const { return static_cast<int>(ticks / TicksPerDay); }
    constexpr int Hours() const { return static_cast<int>(ticks / TicksPerHour % 24); }
    constexpr int Minutes() const { return static_cast<int>(ticks / TicksPerMinute % 60); }
    constexpr int Seconds() const { return static_cast<int>(ticks / TicksPerSecond % 60); }

    // The whole length in one unit.
    constexpr double TotalMilliseconds() const { return static_cast<double>(ticks) / TicksPerMillisecond; }
    constexpr double TotalSeconds() const { return static_cast<double>(ticks) / TicksPerSecond; }
    constexpr double TotalMinutes() const { return static_cast<double>(ticks) / TicksPerMinute; }
    constexpr double TotalHours() const { return static_cast<double>(ticks) / TicksPerHour; }
    constexpr double TotalDays() const { return static_cast<double>(ticks) / TicksPerDay; }

    constexpr auto operator<=>(const TimeSpan&) const = default;
    constexpr TimeSpan operator-() const { return TimeSpan(-ticks); }
    constexpr TimeSpan operator+(TimeSpan other) const { return TimeSpan(ticks + other.ticks); }
    constexpr TimeSpan operator-(TimeSpan other) const { return TimeSpan(ticks - other.ticks); }

    /// "d hh:mm:ss": runs of d, h, m and s become numbers of at least that many digits; "\" keeps the next letter.
    std::string Format(std::string_view pattern) const;
    /// "3.12:30:00" or "-00:00:01.5000000"
    std::string Text() const;
    /// Reads what Text writes; days and fractions may be missing.
    static std::optional<TimeSpan> Parse(std::string_view text);

private:
    static TimeSpan From(double count, int64_t unit);

    int64_t ticks = 0;
};

}  // namespace engine
