/*
 * Turns ticks into calendar dates, local times and text, and back. A DateTime holds just its ticks
 * since 0001-01-01 and its kind; std::chrono does the calendar work but counts days from 1970, so
 * UnixDay is added or taken off at each crossing. Offsets from UTC come from the system's time
 * zone for the moment asked about. Text and Parse are the two ends of one format, built on
 * FillPattern and PatternReader.
 */
#include "engine/base/DateTime.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <ctime>

#include "engine/base/DatePattern.h"

namespace engine {

namespace {

constexpr int64_t UnixDay = 719162;  // 1970-01-01, counted from 0001-01-01
constexpr int64_t UnixTicks = UnixDay * TimeSpan::TicksPerDay;

std::chrono::sys_days DayOf(int64_t ticks) {
    return std::chrono::sys_days(std::chrono::days(ticks / TimeSpan::TicksPerDay - UnixDay));
}

std::chrono::year_month_day CalendarOf(int64_t ticks) { return DayOf(ticks); }

/// What local clocks showed ahead of UTC at a moment of UTC.
TimeSpan ZoneAt(int64_t utcTicks) {
    const std::time_t seconds = (utcTicks - UnixTicks) / TimeSpan::TicksPerSecond;
    std::tm local{};
    localtime_r(&seconds, &local);
    // tm_gmtoff is in seconds east of UTC and includes summer time, so two hours ahead is 7200.
    return TimeSpan(local.tm_gmtoff * TimeSpan::TicksPerSecond);
}

}  // namespace

// Year and month must exist, as nothing is checked here. A day past the end of its month runs on
// into the next, so April 31 becomes May 1, and hour 24 is the following midnight.
DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, DateKind kind) : kind(kind) {
    const std::chrono::sys_days date = std::chrono::year(year) / month / day;
    const int64_t seconds = hour * 3600 + minute * 60 + second;
    ticks = (date.time_since_epoch().count() + UnixDay) * TimeSpan::TicksPerDay + seconds * TimeSpan::TicksPerSecond;
}

DateTime DateTime::FromUnixMilliseconds(double count) {
    // The addition stops at the borders of the range, so a count far too large or small gives the
    // last or first moment.
    return DateTime(UnixTicks, DateKind::Utc) + TimeSpan::FromMilliseconds(count);
}

double DateTime::UnixMilliseconds() const { return TimeSpan(ticks - UnixTicks).TotalMilliseconds(); }

int DateTime::Year() const { return static_cast<int>(CalendarOf(ticks).year()); }
int DateTime::Month() const { return static_cast<int>(static_cast<unsigned>(CalendarOf(ticks).month())); }
int DateTime::Day() const { return static_cast<int>(static_cast<unsigned>(CalendarOf(ticks).day())); }
// c_encoding counts from Sunday as 0, which the order of DayOfWeek has to match.
DayOfWeek DateTime::Weekday() const { return static_cast<DayOfWeek>(std::chrono::weekday(DayOf(ticks)).c_encoding()); }

DateTime DateTime::ToLocal() const {
    if (kind == DateKind::Local) return *this;
    return DateTime(ticks, DateKind::Local) + ZoneAt(ticks);
}

DateTime DateTime::ToUtc() const {
    if (kind == DateKind::Utc) return *this;
    // The zone is known by UTC, which is what is being sought, so it is looked up twice. Say
    // clocks go from +1 to +2 at 01:00 UTC: local 01:30 first finds +2, but the second look, at
    // 23:30 UTC, finds +1, and the result is 00:30 UTC.
    const TimeSpan guess = ZoneAt(ticks);  // wrong only within hours of a change of the clocks
    return DateTime(ticks, DateKind::Utc) - ZoneAt(ticks - guess.Ticks());
}

DateTime DateTime::FromPacked(int64_t packed) {
    const uint64_t bits = static_cast<uint64_t>(packed);
    // The kind sits in the top two bits, and Local sets the sign bit, hence the unsigned shift.
    // The unused value 3 is read as Local, so no kind outside the enum can arise.
    const int kind = std::min<int>(bits >> 62, static_cast<int>(DateKind::Local));
    return DateTime(static_cast<int64_t>(bits << 2 >> 2), static_cast<DateKind>(kind));
}

std::string DateTime::Format(std::string_view pattern) const {
    // 'f' stands for the ticks within the second, so it takes a run of seven to keep the leading
    // zeros: 50 ms are 500000 ticks and become "0500000".
    return FillPattern(pattern, {{'y', Year()},
                                 {'M', Month()},
                                 {'d', Day()},
                                 {'H', TimeOfDay().Hours()},
                                 {'m', TimeOfDay().Minutes()},
                                 {'s', TimeOfDay().Seconds()},
                                 {'f', ticks % TimeSpan::TicksPerSecond}});
}

std::string DateTime::Text() const {
    const std::string text = Format("yyyy-MM-ddTHH:mm:ss.fffffff");
    if (kind == DateKind::Utc) return text + "Z";
    if (kind == DateKind::Unspecified) return text;
    // The same moment on both clocks: 14:00 here against 12:00 UTC gives "+02:00".
    const TimeSpan zone = *this - DateTime(ToUtc().Ticks());
    return text + (zone < TimeSpan() ? "-" : "+") + zone.Format("hh:mm");
}

std::optional<DateTime> DateTime::Parse(std::string_view text) {
    PatternReader reader(text);
    // A part that is missing or too long becomes -1, and the check after the date turns it away.
    // date.ok() refuses days such as February 30; year 0 needs its own test because chrono accepts
    // it.
    const int64_t year = reader.Number(4);
    const int64_t month = reader.Take('-') ? reader.Number(2) : -1;
    const int64_t day = reader.Take('-') ? reader.Number(2) : -1;
    const auto date = std::chrono::year(static_cast<int>(year)) / static_cast<int>(month) / static_cast<int>(day);
    if (year < 1 || month < 0 || day < 0 || !date.ok()) return {};
    const DateTime midnight(static_cast<int>(year), static_cast<int>(month), static_cast<int>(day));
    if (reader.AtEnd()) return midnight;

    if (!reader.Take('T') && !reader.Take(' ')) return {};
    const int64_t hour = reader.Number(2);
    const int64_t minute = reader.Take(':') ? reader.Number(2) : -1;
    // Seconds may be left out and count as 0, but a colon without digits after it is refused.
    const int64_t second = reader.Take(':') ? reader.Number(2) : 0;
    if (hour < 0 || hour > 23 || minute < 0 || minute > 59 || second < 0 || second > 59) return {};
    const int64_t fraction = reader.Take('.') ? reader.Ticks() : 0;
    const TimeSpan time((hour * 3600 + minute * 60 + second) * TimeSpan::TicksPerSecond + fraction);
    // Without a zone the kind stays Unspecified.
    if (reader.AtEnd()) return midnight + time;

    // The clock time is first taken as UTC, then the zone is undone: "12:00+02:00" becomes 10:00
    // UTC.
    DateTime utc(midnight.ticks + time.Ticks(), DateKind::Utc);
    if (reader.Take('Z')) return reader.AtEnd() ? std::optional(utc) : std::nullopt;
    const bool behind = reader.Take('-');
    if (!behind && !reader.Take('+')) return {};
    const int64_t zoneHours = reader.Number(2);
    const int64_t zoneMinutes = reader.Take(':') ? reader.Number(2) : -1;
    if (zoneHours < 0 || zoneMinutes < 0 || !reader.AtEnd()) return {};
    const TimeSpan zone((zoneHours * 60 + zoneMinutes) * TimeSpan::TicksPerMinute);
    // The offset that was read isn't kept: the moment comes back as Local in the zone of this
    // machine.
    return (behind ? utc + zone : utc - zone).ToLocal();
}

}  // namespace engine
