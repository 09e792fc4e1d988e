#pragma once

#include "engine/base/TimeSpan.h"
#include "engine/data/Enum.h"

namespace engine {

ENUM(DayOfWeek, Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday)

/// Which clock a date-time was read from.
enum class DateKind { Unspecified, Utc, Local };

/// A moment between the years 1 and 9999, in ticks of 100 ns. Moments of different kinds compare by their ticks alone.
class DateTime {
public:
    constexpr DateTime() = default;  ///< the smallest one
    constexpr explicit DateTime(int64_t ticks, DateKind kind = DateKind::Unspecified)
        : ticks(std::clamp<int64_t>(ticks, 0, MaxTicks)), kind(kind) {}
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0,
             DateKind kind = DateKind::Unspecified);

    static constexpr DateTime Min() { return DateTime(); }
    static constexpr DateTime Max() { return DateTime(MaxTicks); }
    static DateTime FromUnixMilliseconds(double count);  ///< UTC

    constexpr int64_t Ticks() const { return ticks; }
    constexpr DateKind Kind() const { return kind; }

    int Year() const;
    int Month() const;  ///< 1..12
    int Day() const;    ///< 1..31
    DayOfWeek Weekday() const;
    constexpr DateTime Date() const { return DateTime(ticks - ticks % TimeSpan::TicksPerDay, kind); }
    constexpr TimeSpan TimeOfDay() const { return TimeSpan(ticks % TimeSpan::TicksPerDay); }
    double UnixMilliseconds() const;

    // By the time zone of this machine; what is of no kind counts as being of the other one.
    DateTime ToLocal() const;
    DateTime ToUtc() const;

    constexpr bool operator==(const DateTime& other) const { return ticks == other.ticks; }
    constexpr auto operator<=>(const DateTime& other) const { return ticks <=> other.ticks; }
    // What leaves the range ends at its border.
    constexpr DateTime operator+(TimeSpan length) const {
        return length.Ticks() > MaxTicks - ticks ? DateTime(MaxTicks, kind) : DateTime(ticks + length.Ticks(), kind);
    }
    constexpr DateTime operator-(TimeSpan length) const {
        return length.Ticks() < ticks - MaxTicks ? DateTime(MaxTicks, kind) : DateTime(ticks - length.Ticks(), kind);
    }
    constexpr TimeSpan operator-(DateTime other) const { return TimeSpan(ticks - other.ticks); }

    /// One number for ticks (low 62 bits) and kind.
    constexpr int64_t Packed() const { return static_cast<int64_t>(static_cast<uint64_t>(kind) << 62 | ticks); }
    static DateTime FromPacked(int64_t packed);

    /// "yyyy-MM-dd HH:mm:ss": runs of these letters become numbers of that many digits; "\" keeps the next letter.
    std::string Format(std::string_view pattern) const;
    /// ISO 8601: "2030-01-31T12:00:00.0000000Z", with "+02:00" for local times, with neither for those of no kind.
    std::string Text() const;
    /// Reads what Text writes; the time or its end may be missing: "2030-01-31", "2030-01-31 12:00".
    static std::optional<DateTime> Parse(std::string_view text);

private:
    static constexpr int64_t MaxTicks = 3652059 * TimeSpan::TicksPerDay - 1;

    int64_t ticks = 0;
    DateKind kind = DateKind::Unspecified;
};

}  // namespace engine
