#include <doctest/doctest.h>

#include "core/collections/OrderedMapIo.h"
#include "core/numbers/Protected.h"
#include "engine/base/DateTime.h"
#include "engine/base/Log.h"
#include "engine/platform/preferences/Preferences.h"
#include "engine/platform/threads/Worker.h"
#include "services/cryptography/ICryptographyManager.h"
#include "services/preferences/IPreferenceCleaner.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/preferences/ISerializationKeyBuilder.h"
#include "tests/TestContext.h"

using namespace Vontra;
using Zan::Global::Preferences::ISerializationKeyBuilder;

namespace {

ENUM(Weather, Sunny, Rainy = 10)
SAVED_AS(Weather, "Weather")

struct Trophy {
    std::string FIELD(name);
    float FIELD(size, 1);
    std::vector<int> FIELD(days);
    bool operator==(const Trophy&) const = default;
};
SAVED_AS(Trophy, "Trophy")
using Belongings = OrderedMap<std::string, ProtectedInt>;
using Levels = OrderedMap<int, Weather>;

/// What a game that is killed would leave.
struct KeptPreferences final : engine::Preferences {
    void Flush() override { kept = entries; }
    Value kept;
};

/// One run of the game on a machine that keeps its preferences.
struct Run {
    explicit Run(engine::Preferences& disk) : disk(disk), test(disk) {}

    /// What an entry holds.
    std::string Stored(const std::string& key) { return crypto.Decrypt(disk.GetText("Zan." + key)); }
    void Store(const std::string& key, const std::string& text) { disk.SetText("Zan." + key, crypto.Encrypt(text)); }

    engine::Preferences& disk;
    TestContext test;
    ICryptographyManager& crypto = test.Start<ICryptographyManager>();
    ISerializationKeyBuilder& keys = test.Start<ISerializationKeyBuilder>("{Prefix: 'Zan.', Postfix: 'Keys'}");
    IPreferenceManager& preferences = test.Start<IPreferenceManager>();
};

struct Disk {
    engine::Preferences disk;
    LogCapture log;
};

}  // namespace

TEST_CASE_FIXTURE(Disk, "a restart keeps every value") {
    const Belongings belongings{{"Currency/Money", ProtectedInt(500, XorKey(7))},
                                {"Weapon/Fist", ProtectedInt(1, XorKey(7))}};
    const DateTime opened(2030, 5, 1, 12, 30, 7, DateKind::Utc);
    const Trophy trophy{"Race", 0.1f, {3, -1}};
    const OrderedMap<std::string, int> prices{{"$type", 3}, {"$content", 4}, {"Hat", 5}};
    {
        Run run(disk);
        run.preferences.SaveValue("Flag", true);
        run.preferences.SaveValue("Count", -7);
        run.preferences.SaveValue("Moment", int64_t{1} << 60);
        run.preferences.SaveValue("Volume", 0.1f);
        run.preferences.SaveValue("Name", std::string("\"Zoë\"\n\\"));
        run.preferences.SaveValue("Opened", opened);
        run.preferences.SaveValue("Weather", Weather::Rainy);
        run.preferences.SaveValue("Trophies", std::vector{trophy, Trophy()});
        run.preferences.SaveValue("Belongings", belongings);
        run.preferences.SaveValue("Levels", Levels{{9, Weather::Rainy}, {2, Weather::Sunny}});
        run.preferences.SaveValue("Prices", prices);
        CHECK_THROWS(run.preferences.SaveValue("version", 1));  // the next start would take all saves for older ones
    }
    Run run(disk);
    CHECK(run.preferences.LoadValue("Flag", false));
    CHECK(run.preferences.LoadValue("Count", 0) == -7);
    CHECK(run.preferences.LoadValue("Moment", int64_t{0}) == int64_t{1} << 60);
    CHECK(run.preferences.LoadValue("Volume", 0.0f) == 0.1f);
    CHECK(run.preferences.LoadValue("Name", std::string()) == "\"Zoë\"\n\\");
    CHECK(run.preferences.LoadValue("Opened", DateTime()) == opened);
    CHECK(run.preferences.LoadValue("Weather", Weather::Sunny) == Weather::Rainy);
    CHECK(run.preferences.LoadValue("Trophies", std::vector<Trophy>()) == std::vector{trophy, Trophy()});
    auto loaded = run.preferences.LoadValue("Belongings", Belongings());
    for (auto& [name, count] : loaded) count.SetKey(XorKey(7));
    CHECK(loaded == belongings);
    CHECK(run.preferences.LoadValue("Prices", OrderedMap<std::string, int>()) == prices);
    CHECK(run.preferences.LoadValue("Levels", Levels()) == Levels{{9, Weather::Rainy}, {2, Weather::Sunny}});

    // What other versions of the game rely on.
    CHECK(run.Stored("Count") == R"({"$content":-7,"$type":"System.Int32"})");
    CHECK(run.Stored("Volume") == R"({"$content":0.1,"$type":"System.Single"})");
    CHECK(run.Stored("Opened") == R"({"$content":"2030-05-01T12:30:07.0000000Z","$type":"System.DateTime"})");
    CHECK(run.Stored("Weather").starts_with(R"({"$content":"Rainy","$type":")"));
    CHECK(run.Stored("Belongings").starts_with(R"({"Currency/Money":{"data":499},"Weapon/Fist":{"data":6},"$type":")"));
    CHECK(run.Stored("Keys").starts_with(R"({"$content":["Flag","Count","Moment",)"));
    CHECK(log.Take().empty());
}

TEST_CASE_FIXTURE(Disk, "what was not saved has its default from then on") {
    Run run(disk);
    CHECK_FALSE(run.preferences.LoadValue<int>("Level"));
    CHECK(run.preferences.LoadValue("Level", 5) == 5);
    CHECK(run.preferences.LoadValue("Level", 8) == 5);
    run.test.Run(3.1f);
    CHECK(run.Stored("Level") == R"({"$content":5,"$type":"System.Int32"})");
}

TEST_CASE_FIXTURE(Disk, "what is over leaves the disk, and as many new values are listed in its place") {
    {
        Run run(disk);
        for (const char* const key : {"Monday/Task", "Money", "Tuesday/Task"}) run.preferences.SaveValue(key, 1);
        run.preferences.EmergencySave();
    }
    Run run(disk);
    run.preferences.SaveValue("Tuesday/Task", 2);  // this is on its way already
    dynamic_cast<IPreferenceCleaner&>(run.preferences).ForgetValues([](const std::string& key) {
        return key.ends_with("/Task");
    });
    CHECK_FALSE(run.preferences.LoadValue<int>("Monday/Task"));
    run.preferences.SaveValue("Tuesday/Task", 3);
    run.preferences.SaveValue("Wednesday/Task", 4);
    run.preferences.EmergencySave();
    CHECK(disk.Names().size() == 4);
    CHECK(run.Stored("Tuesday/Task").starts_with(R"({"$content":3,)"));
    CHECK(run.Stored("Keys").starts_with(R"({"$content":["Money","Tuesday/Task","Wednesday/Task"],)"));
}

TEST_CASE_FIXTURE(Disk, "numbers, flags and texts turn into each other, other types never do") {
    Run run(disk);
    run.preferences.SaveValue("Half", 2.5f);
    run.preferences.SaveValue("Large", 1e10);
    run.preferences.SaveValue("Digits", std::string("12"));
    run.preferences.SaveValue("Word", std::string("twelve"));
    run.preferences.SaveValue("List", std::vector{1});
    CHECK(run.preferences.LoadValue("Half", 0) == 2);
    CHECK(run.preferences.LoadValue("Large", int64_t{0}) == 10'000'000'000);
    CHECK_THROWS_AS(run.preferences.LoadValue("Large", 0), DataError);
    CHECK(run.preferences.LoadValue("Digits", 0.0f) == 12);
    CHECK(run.preferences.LoadValue("Digits", false));
    CHECK(run.preferences.LoadValue("Half", std::string()) == "2.5");
    CHECK_THROWS_AS(run.preferences.LoadValue("Word", 0), DataError);
    CHECK_THROWS_AS(run.preferences.LoadValue("List", 0), DataError);
    CHECK_THROWS_AS(run.preferences.LoadValue("List", Trophy()), DataError);
}

TEST_CASE_FIXTURE(Disk, "changes reach the disk every three seconds, also in a pause, and at once in an emergency") {
    Run run(disk);
    run.test.Run(0.1f);
    run.test.world.GetTime().SetScale(0);
    run.preferences.SaveValue("Money", 1);
    run.test.Run(2.8f);
    CHECK(disk.GetText("Zan.Money").empty());
    run.test.Run(0.3f);
    CHECK(run.Stored("Money") == R"({"$content":1,"$type":"System.Int32"})");

    run.preferences.SaveValue("Money", 2);
    run.test.Run(2.84f);
    run.preferences.SaveValue("Money", 3);
    CHECK(run.Stored("Money") == R"({"$content":1,"$type":"System.Int32"})");  // the 2 is on its way
    run.preferences.EmergencySave();
    CHECK(run.Stored("Money") == R"({"$content":3,"$type":"System.Int32"})");
    run.test.Run(4);
    CHECK(run.Stored("Money") == R"({"$content":3,"$type":"System.Int32"})");
}

TEST_CASE("a game that is killed in any frame loses the last three seconds at most") {
    KeptPreferences disk;
    Run run(disk);
    for (int frame = 0; frame < 500; ++frame) {
        run.preferences.SaveValue("Frame", frame);
        run.test.world.RunFrame(Time::Step);
        const Value* const kept = disk.kept.Find("Zan.Frame");
        const int64_t left =
            kept ? *Value::Parse(run.crypto.Decrypt(*kept->AsText()), "").Find("$content")->AsInt() : 0;
        REQUIRE(left >= frame - 150 - Worker::AnswerFrames);
    }
}

TEST_CASE_FIXTURE(Disk, "what can't be read gives way to its default and is kept") {
    {
        Run run(disk);
        run.preferences.SaveValue("Level", 7);
        run.preferences.SaveValue("Name", std::string("Zoe"));
        run.preferences.SaveValue("Keeper", 1);
    }
    const std::string level = disk.GetText("Zan.Level");
    std::string damaged;
    const char* key = "Level";
    SUBCASE("no cipher text") { damaged = "7"; }
    SUBCASE("truncated") { damaged = level.substr(0, level.size() - 6); }
    SUBCASE("changed") { damaged = level.substr(0, 3) + (level[3] == 'A' ? 'B' : 'A') + level.substr(4); }
    SUBCASE("of another type") { damaged = disk.GetText("Zan.Name"); }
    SUBCASE("the list of keys") {
        key = "Keys";
        damaged = "?";
    }
    disk.SetText(std::string("Zan.") + key, damaged);

    for (int round = 0; round < 2; ++round) {
        Run run(disk);
        CHECK(run.preferences.LoadValue("Level", 3) == (key == std::string("Level") ? 3 : 7));
        CHECK(run.preferences.LoadValue("Keeper", 0) == 1);
        run.preferences.EmergencySave();
        CHECK(disk.GetText(std::string("Zan.") + key + ".unreadable-1") == damaged);
        CHECK(run.Stored("Keys") == R"({"$content":["Level","Name","Keeper"],"$type":"List<System.String>"})");
        CHECK(log.Take().size() == (round == 0 ? 1 : 0));
    }
}

TEST_CASE_FIXTURE(Disk, "parts that can't be read take their default, but counts without a number are left out") {
    std::string trophies, belongings;
    {
        Run run(disk);
        run.preferences.SaveValue("Trophies", std::vector<Trophy>());
        run.preferences.SaveValue("Belongings", Belongings());
        run.preferences.EmergencySave();
        trophies = run.Stored("Trophies");
        belongings = run.Stored("Belongings");
        run.preferences.EmergencySave();
        run.Store("Trophies", R"({"$content":[{"name":5,"days":[2],"colour":"red"}],)" + trophies.substr(15));
        run.Store("Belongings", R"({"Gems":{},"Money":{"data":5},"Cups":{"data":"x"},)" + belongings.substr(1));
    }
    Run run(disk);
    CHECK(run.preferences.LoadValue("Trophies", std::vector<Trophy>()) == std::vector{Trophy{"", 1, {2}}});
    const auto loaded = run.preferences.LoadValue("Belongings", Belongings());
    CHECK(loaded == Belongings{{"Money", ProtectedInt(5)}});
    CHECK(log.Take().size() == 2);
    CHECK_FALSE(disk.GetText("Zan.Belongings.unreadable-1").empty());
}
