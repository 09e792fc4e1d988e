#include <doctest/doctest.h>

#include <filesystem>

#include "services/content/ContentCheck.h"
#include "services/content/IDatabaseManager.h"
#include "services/items/CollectionInfo.h"
#include "tests/engine/platform/TestFolder.h"

namespace {

/// Part of another one, which must not be part of it in the end.
struct NestedCollection final : Vontra::Zan::Common::Items::CollectionInfo {
    RECORD()
    std::string FIELD(whole, "", "Collection");

    std::string Complaint(const Vontra::Zan::Global::Content::IDatabaseManager& others) const override {
        for (const auto* each = &others.GetInfo<NestedCollection>(whole); !each->whole.empty();
             each = &others.GetInfo<NestedCollection>(each->whole)) {
            if (each == this) return "is part of itself";
        }
        return {};
    }
};

}  // namespace

static std::string Mistakes(const std::string& folder) {
    std::string all;
    for (const std::string& each : Vontra::Zan::Global::Content::CheckContent(folder)) all += each + "\n";
    return all;
}

TEST_CASE("all data of the game can be loaded, and names only what there is") { CHECK(Mistakes(GAME_DATA) == ""); }

TEST_CASE("the check of all data tells where each mistake is") {
    const TestFolder data;
    std::filesystem::copy(GAME_DATA, data.path, std::filesystem::copy_options::recursive);
    const auto write = [&](const std::string& file, const char* text) {
        create_directories(std::filesystem::path(data / file).parent_path());
        data.Write(file, text);
    };
    write("content/currencies/Currencies.json5", R"({
        "Currency/Money": {},
        "Currency/Gem": {like: "Currency/Gem"},
        "Currency/SkillPoints": {icon: "icons/sta", titelKey: "Points"}})");
    write("content/buffs/More.json5", R"({
        all: {duration: "long", currencyName: "Currency/Monney"},
        "Buff/Speedup": {}, "Buff/Immortal": {like: "Buff/Speedupp"}})");
    write("content/guns/Guns.json5", "{}");
    write("templates/Other/Services.json5", "{LoadingVeiw: {}}");
    write("templates/Other/Film.json5", "{CutscenePlayer: {cutscene: 'ShopIdle'}}");
    write("templates/Other/Hints.json5", "{TutorialManager: {customScenarios: [{ScenarioElements: []}]}}");
    write("scenes/Ghost.json5", "{objects: [{template: 'Other/Ghost'}]}");
    write("scenes/Street.json5", R"({objects: [
        {ModelView: "sedann"},
        {template: "Vehicle/Car:sedann"}]})");
    write("clips/Broken.json5", "{loop: true");
    CHECK(
        Mistakes(data.path) ==
        R"(templates/Other/Film: no "CameraPlace" for its cutscene
templates/Other/Hints.json5:1: Hints.TutorialManager.TutorialManager.customScenarios.ScenarioElements: needs at least one entry
templates/Other/Services.json5:1: Services.LoadingVeiw: objects have no such field, or one of another kind, did you mean "LoadingView"?
content/buffs/More.json5:3: Buff/Speedup: this record is there already, in content/buffs/Buffs.json5:6
content/buffs/More.json5:3: Buff/Immortal: this record is there already, in content/buffs/Buffs.json5:4
content/buffs/More.json5:2: all.duration: expected a number, found a text
content/buffs/More.json5:2: all.currencyName: no Currency "Currency/Monney", did you mean "Currency/Money"?
content/buffs/More.json5:3: Buff/Immortal: no record "Buff/Speedupp", did you mean "Buff/Speedup"?
content/currencies/Currencies.json5:3: Currency/Gem: no Currency "Currency/Gem", did you mean "Currency/Gems"?
content/currencies/Currencies.json5:3: Currency/Gem: is like itself in the end
content/currencies/Currencies.json5:4: Currency/SkillPoints.icon: no Drawing "icons/sta", did you mean "icons/star"?
content/currencies/Currencies.json5:4: Currency/SkillPoints: no field "titelKey", did you mean "titleKey"?
scenes/Ghost.json5:1: template: templates/Other/Ghost.json5: no such data file
templates/Vehicle/Car:sedann.json5: sedann.CarModelHelper.CarModelHelper.model: no Model "sedann", did you mean "sedan"?
scenes/Street.json5:2: ModelView.ModelView.model: no Model "sedann", did you mean "sedan"?
)" + data.path +
            R"(/clips/Broken.json5:1: the file ends too early
content/guns/Guns.json5: the catalogue has no such folder
)");

    write("content/currencies/Currencies.json5", R"({"Currency/Money": {}, "Currency/Gems": {}})");
    std::filesystem::remove(data / "content/buffs/More.json5");
    CHECK(Mistakes(data.path).find("content/currencies: \"Currency/SkillPoints\" has no record\n") !=
          std::string::npos);

    std::filesystem::remove_all(data / "content/collections");
    write("content/currencies/Currencies.json5",
          R"({"Currency/Money": {}, "Currency/Gems": {}, "Currency/SkillPoints": {}})");
    write("content/collections/Nested.json5", R"({
        all: {type: "NestedCollection"},
        "Collection/Vontra": {whole: "Collection/Hero"}, "Collection/Hero": {whole: "Collection/Vontra"},
        "Collection/Fox": {whole: "Collection/Faberge"}})");
    const std::string nested = Mistakes(data.path);
    CHECK(nested.find("content/collections/Nested.json5:3: Collection/Vontra: is part of itself\n") !=
          std::string::npos);
    CHECK(nested.find("content/collections/Nested.json5:4: Collection/Fox: Datatabse not contains info") !=
          std::string::npos);

    write("content/vehicles/Small.json5", R"({
        "Vehicle/CarSmall/1": {defaultHealth: 400},
        "Vehicle/CarSmall/2": {type: "CarInfo"}})");
    const std::string cars = Mistakes(data.path);
    CHECK(cars.find("Small.json5:2: Vehicle/CarSmall/1: nobody can drive it without a type") != std::string::npos);
    CHECK(cars.find("Small.json5:3: Vehicle/CarSmall/2: is a wreck from the start") != std::string::npos);

    write("models/Twins.json5", R"({sedan: {}})");
    CHECK(Mistakes(data.path).find("there is a \"sedan\" in models/") != std::string::npos);
}

TEST_CASE("the check of all data tells what can't be offered as it stands") {
    const TestFolder data;
    std::filesystem::copy(GAME_DATA, data.path, std::filesystem::copy_options::recursive);
    const auto mistakesOfConfig = [&](const std::string& fields) {
        data.Write("content/managerconfigs/Offers.json5",
                   "{ManagerConfigInfo: {type: 'BuyOfferManagerConfigInfo', " + fields + "}}");
        return Mistakes(data.path);
    };
    const std::string place = "content/managerconfigs/Offers.json5:1: ManagerConfigInfo: ";
    CHECK(mistakesOfConfig("discounts: [{OffetName: 'offer_pantry', Discount: 1}]") ==
          place + "the discount of \"offer_pantry\" is no share below 1\n");
    CHECK(mistakesOfConfig("cyclePeriodInHours: 48") == place + "there are turns, but no packs that take them\n");
    CHECK(mistakesOfConfig("cycledOfferSequence: ['offer_pantry']") == place + "packs take turns of 0 hours\n");
    CHECK(mistakesOfConfig("cycledOfferSequence: ['pack_cake'], cyclePeriodInHours: 1") ==
          place + "\"pack_cake\" has a turn, but no special offer says so\n");

    mistakesOfConfig("");
    data.Write("content/specialoffers/Offers.json5", "{AOffer: {iapID: 'offer_pantri'}}");
    data.Write("templates/Global/Membership.json5", R"({VIPSubscriptionUIController: {}, VIPSubscriptionManager: {
        vipChargeInfos: [{chargeType: "BribeToPolice"}, {chargeType: "BribeToPolice"}],
        vipDailyItemInfos: [{itemName: "Item/Kit"}]}})");
    CHECK(Mistakes(data.path) ==
          R"(templates/Global/Membership: VIPSubscriptionManager: the charge BribeToPolice is there twice
templates/Global/Membership.json5:3: Membership.VIPSubscriptionManager.VIPSubscriptionManager.vipDailyItemInfos.itemName: no Currency, Item "Item/Kit"
content/specialoffers/Offers.json5:1: AOffer.iapID: no Pack "offer_pantri", did you mean "offer_pantry"?
)");
}
