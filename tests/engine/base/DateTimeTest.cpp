/*
 * Takes DateTime and TimeSpan through calendar sums, formats, parsing, packing and the data
 * reader, mostly by comparing exact texts. Local times depend on the TZ variable, which belongs to
 * the whole process, so a test that needs a certain place keeps a TimeZone on its stack. Its
 * destructor leaves UTC behind for the tests that follow.
 */
#include <doctest/doctest.h>

#include <cstdlib>
#include <ctime>

#include "engine/base/DateTime.h"
#include "engine/data/Describe.h"
#include "engine/data/Value.h"

using namespace engine;

namespace {

/// The machine stands somewhere else for a while.
class TimeZone {
public:
    explicit TimeZone(const char* name) { Set(name); }
    ~TimeZone() { Set("UTC0"); }

private:
    static void Set(const char* name) {
        setenv("TZ", name, 1);
        // The C library keeps the zone it read last; tzset makes it look at TZ again.
        tzset();
    }
};

struct Offer {
    DateTime FIELD(start);
    TimeSpan FIELD(length);
};

// A POSIX rule, where the sign counts westward: one hour ahead of UTC, two from the last Sunday in
// March until the last Sunday in October at 3:00.
const char* const berlin = "CET-1CEST,M3.5.0,M10.5.0/3";

}  // namespace

TEST_CASE("dates know their calendar") {
    const DateTime leap(2024, 2, 29, 23, 59, 58, DateKind::Utc);
    CHECK(leap.Text() == "2024-02-29T23:59:58.0000000Z");
    CHECK(leap.Weekday() == DayOfWeek::Thursday);
    CHECK(ToText(leap.Weekday()) == "Thursday");
    CHECK((leap + TimeSpan::FromSeconds(2)).Date() == DateTime(2024, 3, 1));
    // The difference is 1 day and 23:59:58, and Days counts whole days.
    CHECK((leap - DateTime(2024, 2, 28)).Days() == 1);
    CHECK(leap.Format("yyyy-MM-dd_HH-mm-ss") == "2024-02-29_23-59-58");
    CHECK(leap.Format("yyyyMMdd") == "20240229");
    CHECK(DateTime::FromUnixMilliseconds(1'709'251'198'000) == leap);
    CHECK(leap.UnixMilliseconds() == 1'709'251'198'000);

    CHECK(DateTime().Text() == "0001-01-01T00:00:00.0000000");
    CHECK(DateTime::Max().Text() == "9999-12-31T23:59:59.9999999");
    // Sums that leave the calendar stop at its first or last moment instead of wrapping round.
    CHECK(DateTime::Max() + TimeSpan::FromDays(1e9) == DateTime::Max());
    CHECK(leap - TimeSpan::FromSeconds(1e30) == DateTime::Min());
}

TEST_CASE("local times follow the clocks of the place, also in the hours when they change") {
    const TimeZone zone(berlin);
    // On 2030-03-31 the clocks jump from 2:00 to 3:00, so the last two texts are one second apart.
    for (const char* text : {"2030-01-31T12:00:00.5000000+01:00", "2030-07-31T00:30:00.0000000+02:00",
                             "2030-03-31T01:59:59.0000000+01:00", "2030-03-31T03:00:00.0000000+02:00"}) {
        CHECK(DateTime::Parse(text).value().Text() == text);
    }
    // 00:30 at +05:30 is 19:00 UTC of the day before, which a summer clock in this zone shows as
    // 21:00.
    CHECK(DateTime::Parse("2030-07-31T00:30:00+05:30")->Text() == "2030-07-30T21:00:00.0000000+02:00");
    CHECK(DateTime(2030, 7, 31, 1, 0, 0, DateKind::Local).ToUtc().Text() == "2030-07-30T23:00:00.0000000Z");
}

TEST_CASE("a date-time survives being text or one number") {
    // The endings differ (Z, none, an offset), so the packed number has to carry the kind as well
    // as the time.
    for (const char* text : {"2030-01-31T12:00:00.1234567Z", "0001-01-01T00:00:00.0000000",
                             "9999-12-31T23:59:59.9999999", "2030-01-31T12:00:00.0000000+00:00"}) {
        const DateTime parsed = DateTime::Parse(text).value();
        CHECK(parsed.Text() == text);
        CHECK(DateTime::FromPacked(parsed.Packed()).Text() == text);
    }
    CHECK(DateTime::Parse("2030-01-31") == DateTime(2030, 1, 31));
    CHECK(DateTime::Parse("2030-01-31 12:30") == DateTime(2030, 1, 31, 12, 30));
    for (const char* text : {"", "2030", "2030-02-30", "2030-01-31T", "2030-01-31T24:00", "2030-01-31T12:00:00Zz",
                             "0000-01-01", "2030-01-31T12:00:00+1", "2030-1-1-", "99999-01-01"}) {
        CHECK_MESSAGE(!DateTime::Parse(text), text);
    }
}

TEST_CASE("time spans") {
    const TimeSpan span = TimeSpan::FromDays(2) + TimeSpan::FromSeconds(3 * 3600 + 4 * 60 + 5.25);
    CHECK(span.Format("d\\d\\ hh:mm:ss") == "2d 03:04:05");
    // 48 + 3 hours, 4/60 and 5.25/3600 add up to 51.068125.
    CHECK(span.TotalHours() == doctest::Approx(51.068125));
    for (const char* text :
         {"2.03:04:05.2500000", "-2.03:04:05.2500000", "00:00:00", "-00:00:01", "10675198.23:59:59"}) {
        CHECK(TimeSpan::Parse(text).value().Text() == text);
    }
    for (const char* text : {"", "5", "00:60:00", "1.24:00:00", "00:00", "00:00:00x", "99999999.00:00:00"}) {
        CHECK_MESSAGE(!TimeSpan::Parse(text), text);
    }
    // Too many seconds for a span give the longest one, and 10675199 is its number of whole days.
    CHECK(TimeSpan::FromSeconds(3.4e38).Days() == 10675199);
    CHECK(TimeSpan::FromSeconds(0.1) == TimeSpan(1'000'000));
}

TEST_CASE("data holds dates and time spans as texts") {
    Offer offer;
    Reader reader("offer");
    TypeIo<Offer>::Read(Value::Parse(R"({start: "2030-01-31 12:00", length: "3.00:00:00"})", "offer"), offer, reader);
    CHECK(offer.start + offer.length == DateTime(2030, 2, 3, 12));
    Value written;
    TypeIo<Offer>::Write(offer, written);
    CHECK(written.Write() == R"({"start":"2030-01-31T12:00:00.0000000","length":"3.00:00:00"})");

    // A bad text goes into the reader's list and throws nothing. The same reader served the good
    // data above, so a count of 1 also shows that nothing was noted there.
    TypeIo<Offer>::Read(Value::Parse(R"({start: "tomorrow"})", "offer"), offer, reader);
    CHECK(reader.Mistakes().size() == 1);
}
