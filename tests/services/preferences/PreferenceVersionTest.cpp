#include <doctest/doctest.h>

#include <bit>

#include "core/collections/OrderedMapIo.h"
#include "core/container/Exceptions.h"
#include "core/numbers/Protected.h"
#include "engine/base/Log.h"
#include "engine/platform/preferences/Preferences.h"
#include "services/cryptography/ICryptographyManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/preferences/IPreferenceVersionManager.h"
#include "services/preferences/ISerializationKeyBuilder.h"
#include "services/secrets/Secrets.h"
#include "tests/TestContext.h"

using namespace Vontra;
using namespace Zan::Global::Preferences;

namespace {

using Belongings = OrderedMap<std::string, ProtectedInt>;

/// Remembers what each flush brought to safety: a game that is killed leaves one of these.
struct Disk final : engine::Preferences {
    explicit Disk(Value left = {}) { entries = std::move(left); }
    void Flush() override { left.push_back(entries); }
    std::vector<Value> left;
};

struct Run {
    explicit Run(engine::Preferences& disk) : test(disk) {}

    TestContext test;
    uint32_t mask = Zan::Global::Secrets::Secrets::Read(test.files).storageMask;
    ICryptographyManager& crypto = test.Start<ICryptographyManager>();
    ISerializationKeyBuilder& keys = test.Start<ISerializationKeyBuilder>("{Prefix: 'Zan.', Postfix: 'Keys'}");
};

/// What a game of that version has left: level 7, 500 pieces of money, 12.5 of experience.
Disk SavesOfVersion(int version) {
    Disk disk;
    const Run run(disk);
    const auto store = [&](const std::string& key, const std::string& text) {
        disk.SetText("Zan." + key, version < 1 ? text : run.crypto.Encrypt(text));
    };
    const auto masked = [&](auto number) {
        return "{\"data\":" + std::to_string(std::bit_cast<uint32_t>(number) ^ run.mask);
    };
    store("Keys", R"({"$content":["Level","BoughtItems","PlayerExperience"],"$type":"List<System.String>"})");
    store("Level", R"({"$content":7,"$type":"System.Int32"})");
    store("BoughtItems",
          version < 2 ? R"({"Currency/Money":500,"$type":"Dictionary<System.String,System.Int32>"})"
                      : "{\"Currency/Money\":" + masked(500) + "},\"$type\":\"" + SavedName<Belongings>::Get() + "\"}");
    store("PlayerExperience", version < 3 ? R"({"$content":12.5,"$type":"System.Single"})"
                                          : masked(12.5f) + ",\"$type\":\"" + SavedName<ProtectedFloat>::Get() + "\"}");
    if (version > 0) disk.SetInt("Zan.version", version);
    return disk;
}

/// "7 500 12.5", after a start on these.
std::string Load(engine::Preferences& disk) {
    Run run(disk);
    run.test.Start<IPreferenceVersionManager>();
    auto& preferences = run.test.Start<IPreferenceManager>();
    auto belongings = preferences.LoadValue("BoughtItems", Belongings());
    for (auto& [itemID, count] : belongings) count.SetKey(XorKey(run.mask));
    auto experience = preferences.LoadValue("PlayerExperience", ProtectedFloat(0, XorKey(run.mask)));
    experience.SetKey(XorKey(run.mask));
    return Value(preferences.LoadValue("Level", 0)).Write() + " " +
           Value(belongings["Currency/Money"].GetValue()).Write() + " " + Value(experience.GetValue()).Write();
}

}  // namespace

TEST_CASE("saves of every version come forward, wherever the game is killed meanwhile") {
    const LogCapture log;
    for (int version = 0; version <= 3; ++version) {
        CAPTURE(version);
        Disk disk = SavesOfVersion(version);
        CHECK(Load(disk) == "7 500 12.5");
        CHECK(disk.GetInt("Zan.version") == 3);
        for (const Value& left : disk.left) {
            Disk next(left);
            CHECK(Load(next) == "7 500 12.5");
        }
    }
}

TEST_CASE("an old value that can't be read is set aside, and all others come forward") {
    for (int version = 0; version <= 1; ++version) {
        CAPTURE(version);
        LogCapture log;
        Disk disk = SavesOfVersion(version);
        disk.SetText("Zan.BoughtItems", "{\"Currency/Mon");
        CHECK(Load(disk) == "7 0 12.5");
        CHECK(disk.GetText("Zan.BoughtItems.unreadable-1") == "{\"Currency/Mon");
        CHECK(log.Take().size() == 1);
    }
}

TEST_CASE("other secrets than those of the saved game stop the start and leave it alone") {
    Disk disk = SavesOfVersion(3);
    Load(disk);
    const size_t flushes = disk.left.size();
    SUBCASE("the key") {
        for (const std::string& entry : disk.Names()) {
            if (!disk.GetText(entry).empty()) disk.SetText(entry, "0123456789abcdefghijkw==");
        }
    }
    SUBCASE("the mask") { disk.SetText("Zan.StorageMaskCheck", disk.GetText("Zan.BoughtItems")); }
    const std::vector<std::string> names = disk.Names();
    Run run(disk);
    LogCapture log;
    CHECK_THROWS_AS(run.test.Start<IPreferenceVersionManager>(), Bindora::Core::PlayersMatter);
    CHECK(log.Take().size() == 1);  // the reason
    CHECK(disk.left.size() == flushes);
    CHECK(disk.Names() == names);
}

TEST_CASE("values and texts that got new names are found under them") {
    Disk disk;
    const auto load = [&](const char* settings) {
        Run run(disk);
        auto& preferences = run.test.Start<IPreferenceManager>(settings);
        std::string news = std::to_string(preferences.LoadValue<int>("Rank").value_or(0));
        for (const std::string& quest : preferences.LoadValue("Quests", std::vector<std::string>{"a", "c"}))
            news += quest;
        if (news[0] == '0') preferences.SaveValue("Level", 7);
        return news;
    };
    const char* const renames = R"({versionContainers: [
        {Changes: [{OldPrefName: "None", NewPrefName: "Some"}, {OldPrefName: "Level", NewPrefName: "Rank"}], ArrayChanges: [
            {ArrayPrefName: "Missing"},
            {ArrayPrefName: "Quests", Changes: [{OldPrefName: "a", NewPrefName: "b"}, {OldPrefName: "b", NewPrefName: "d"}]},
        ]}]})";
    CHECK(load("{}") == "0ac");
    CHECK(load(renames) == "7dc");
    CHECK(load(renames) == "7dc");
    Run(disk).test.Start<IPreferenceManager>().SaveValue("PrefsVersion", -9000);  // nonsense
    CHECK(load(renames) == "7dc");
}
