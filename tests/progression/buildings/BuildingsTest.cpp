#include "core/runtimeid/RuntimeID.h"
#include "engine/math/Random.h"
#include "progression/buildings/IBuildingActions.h"
#include "progression/buildings/IBuildingAnalytics.h"
#include "progression/buildings/IBuildingCards.h"
#include "progression/buildings/IBuildingManager.h"
#include "progression/buildings/IBuildings.h"
#include "services/achievements/IAchievementManager.h"
#include "services/factmanager/IFactManager.h"
#include "services/items/ItemViewInfo.h"
#include "services/localization/ILocalizationManager.h"
#include "services/notifications/IGameNotificationsManager.h"
#include "services/spendcurrency/ISpendCurrencyManager.h"
#include "services/storage/IStorageManager.h"
#include "tests/ManagerTest.h"
#include "tests/market/FakeMechanicsManager.h"
#include "tests/monetization/FakeVIPSubscriptionManager.h"
#include "tests/services/FakeLoadSceneManager.h"
#include "tests/services/FakeTimeManager.h"
#include "tests/services/content/FakeDatabaseManager.h"
#include "tests/services/preferences/FakePreferenceManager.h"
#include "tests/services/storage/FakeStorageManager.h"
#include "tests/ui/FakeMapUIController.h"
#include "tests/world/map/FakeMapMarks.h"
#include "world/map/IMapMarks.h"

using namespace Vontra;
using Zan::Global::Buildings::IBuildings;

namespace {

/// His money, and what went for building.
struct Purse final : Tracked, ISpendCurrencyManager, FakeStorageManager {
    int money = 0, spentOnBuilding = 0;
    Ref<ICurrencySpender> refused;

    bool TryToSpendCurrency(const SpendCurrencyContainer& container) override {
        refused = {};
        if (container.Amount > money) {
            refused = container.Spender;
            return false;
        }
        money -= container.Amount;
        if (container.Type == SpendCurrencyPurposeType::Build) spentOnBuilding += container.Amount;
        return true;
    }
    void ActionAfterReceivingMoreCurrencyByIAP(const std::string&) override { refused->MoreCurrencyReceived(); }

    void ChangeItemCount(const std::string&, int amount, Zan::Global::Storage::Saving) override { money += amount; }
    int GetItemCount(const std::string&) const override { return money; }
};
/// The workshop's second level needs the home's.
struct Mechanics final : FakeMechanicsManager {
    const IBuildingManager* buildings = nullptr;
    std::vector<BuildingUpgradeDependency> GetBuildingUpgradeDependencies(const std::string& building,
                                                                          int level) const override {
        if (building != "Workshop" || level < 1 || buildings->GetBuildingLevel("House") >= 1)
            return {{building, level}};
        return {{"House", 1}, {building, level}};
    }
};
/// Everybody who only listens.
struct Others final : Tracked,
                      IAchievementManager,
                      IFactManager,
                      IRuntimeGeneratorID,
                      IGameNotificationsManager,
                      ILocalizationManager,
                      FakeMapMarks,
                      Zan::Global::Buildings::IBuildingCards,
                      Zan::Global::Buildings::IBuildingAnalytics {
    int ids = 0;
    void SendEvent(AchievementType, float) override {}
    void SendEvent(const Fact&) override {}
    int GetUniqueID() override { return ++ids; }
    int RegisterGameNotification(GameNotificationParametrs) override { return 0; }
    void AcceptGameNotification(int) override {}
    void RemoveGameNotification(int) override {}
    std::vector<GameNotificationParametrs> GetActualNotifications() const override { return {}; }
    std::string Translate(const std::string& text) override { return text; }
    LanguageType GetCurrentLanguageType() const override { return {}; }
    void ChangeLanguage(LanguageType) override {}
    std::vector<LanguageType> GetAvaibleLanguages() const override { return {}; }
    std::string GetLanguageName(LanguageType) const override { return {}; }
    std::unique_ptr<IBaseMapInfo> GetBuildingMapInfo(Building&) const override { return {}; }
    std::vector<AreaBuildingInfo> GetBuildingsInfoForArea(const std::string&) const override { return {}; }
    std::vector<std::string> GetMascotsNamesForLevel(const Building&, int) const override { return {}; }
    std::string GetMascotByMapIconType(MapIconType) const override { return {}; }
    Color GetBackColor(const Building&) const override { return {}; }
    void IncomeCollected(const Building&) override {}
    void UpgradeStarted(const Building&) override {}
};

const char* const records = R"({
    'Currency/Money': {type: 'CurrencyInfo'}, 'Currency/Gems': {type: 'CurrencyInfo'},
    House: {type: 'MechanicBuildingInfo', startLevel: 0, homeBuilding: true, mapIconType: 'BuildingHome', levelsInfo: [
        {}, {upgradePrice: 100, upgradeTime: 60, skipUpgradePrice: 1}, {upgradePrice: 200, upgradeTime: 90, skipUpgradePrice: 2}]},
    Workshop: {type: 'MechanicBuildingInfo', mapIconType: 'BuildingHome', levelsInfo: [
        {upgradePrice: 30, upgradeTime: 10, reduceUpgradeTimeForADS: 10, garageSlots: [{garageSlotName: 'GarageSlot/Car', number: 2}]},
        {upgradePrice: 50, upgradeTime: 20, skipUpgradePrice: 4}]},
    Van: {type: 'PropertyBuildingInfo', mapIconType: 'Property', levelsInfo: [
        {upgradePrice: 70, upgradeTime: 40, skipUpgradePrice: 3, incomePerTime: 9, skipIncomeTimerPrice: 2},
        {upgradePrice: 90, upgradeTime: 50, skipUpgradePrice: 3, incomePerTime: 20, skipIncomeTimerPrice: 2}]},
})";

struct Houses {
    explicit Houses(FakePreferenceManager& preferences, FakeClock& clock, Purse& purse)
        : clock(clock), purse(purse), test(database, preferences, clock, purse, mechanics, vip, scenes, map, others) {
        mechanics.buildings = &houses;
        scenes.location = "City";
    }
    int Id(const char* name) { return houses.GetBuildingID(name); }
    int Level(const char* name) { return houses.GetBuildingLevel(name); }
    void Build(const char* name) { actions.StartUpgradeBuilding(Id(name)); }
    /// The whole street is looked at within some seconds.
    void Wait(double seconds) {
        clock.Pass(seconds);
        test.Run(3);
    }

    FakeDatabaseManager database{records};
    FakeClock& clock;
    Purse& purse;
    Mechanics mechanics;
    FakeVIPSubscriptionManager vip;
    FakeLoadSceneManager scenes;
    FakeMapUIController map;
    Others others;
    TestContext test;
    IBuildingManager& houses = test.Start<IBuildingManager>();
    IBuildingActions& actions = dynamic_cast<IBuildingActions&>(houses);
};

struct Player {
    FakePreferenceManager preferences;
    FakeClock clock;
    Purse purse;
};

}  // namespace

TEST_CASE_FIXTURE(Player, "a building is paid once, takes its time also while nobody plays, and earns from then on") {
    purse.money = 75;
    {
        Houses today(preferences, clock, purse);
        today.Build("Van");
        today.Build("Van");
        CHECK(purse.money == 5);
        today.Wait(39);
        CHECK(today.Level("Van") == -1);
    }
    clock.Pass(1 + 3600);
    Houses later(preferences, clock, purse);
    CHECK(later.Level("Van") == -1);
    later.Wait(0);
    CHECK(later.Level("Van") == 0);
    CHECK(later.houses.IsIncomeReady("Van"));
    later.houses.CollectBuildingIncome(later.Id("Van"), false);
    later.houses.CollectBuildingIncome(later.Id("Van"), false);
    CHECK(purse.money == 14);
    CHECK_THROWS(later.houses.CollectBuildingIncome(later.Id("House"), false));
    clock.now.reset();
    later.Build("Van");
    CHECK(purse.money == 14);
    CHECK_FALSE(later.houses.IsIncomeReady("Van"));
}

TEST_CASE_FIXTURE(Player, "what began while a clock was a year ahead takes no longer than usual once that is mended") {
    Houses street(preferences, clock, purse);
    purse.money = 30;
    clock.Pass(365 * 86400);
    street.houses.SetBuildingLevel("Van", 0);  // it earns from now on
    street.Build("Workshop");
    clock.Pass(-365 * 86400);
    street.Wait(0);
    street.Wait(9);
    CHECK(street.Level("Workshop") == -1);
    street.Wait(1);
    CHECK(street.Level("Workshop") == 0);
    CHECK_FALSE(street.houses.IsIncomeReady("Van"));
    street.Wait(3600);
    CHECK(street.houses.IsIncomeReady("Van"));
}

TEST_CASE_FIXTURE(Player, "a level that needs another building is paid and skipped with it") {
    Houses street(preferences, clock, purse);
    street.houses.SetBuildingLevel("Workshop", 0);
    CHECK(street.houses.GetBuildingsGaragesSlotsCountByType("GarageSlot/Car") == 2);
    street.Build("Workshop");
    CHECK(purse.refused);  // he has nothing
    purse.money = 155;
    purse.ActionAfterReceivingMoreCurrencyByIAP(Currencies::Money);
    CHECK(purse.money == 5);
    street.Wait(79);
    CHECK(street.Level("House") == 1);
    CHECK(street.Level("Workshop") == 1);  // it no longer waits for the other one
    street.Build("House");
    purse.money = 2;
    street.actions.SkipTimer(street.Id("House"), true);
    CHECK(purse.money == 2);
    CHECK(street.Level("House") == 1);
}

TEST_CASE_FIXTURE(Player, "what is refused isn't paid for after time has brought it") {
    Houses street(preferences, clock, purse);
    purse.money = 70;
    street.Build("Van");
    street.actions.SkipTimer(street.Id("Van"), true);
    CHECK(purse.refused);
    street.Wait(40);
    purse.money = 50;
    purse.ActionAfterReceivingMoreCurrencyByIAP(Currencies::Money);
    CHECK(purse.money == 50);
    CHECK_FALSE(street.houses.IsIncomeReady("Van"));
}

TEST_CASE_FIXTURE(Player, "one advert a day shortens an upgrade, which may end by it") {
    Houses street(preferences, clock, purse);
    purse.money = 1000;
    for (const int level : {0, -1}) {
        street.Build("Workshop");
        street.actions.ReduceTimerForADS(street.Id("Workshop"));
        CHECK(street.Level("Workshop") == level);
        street.houses.SetBuildingLevel("Workshop", -1);
    }
}

TEST_CASE_FIXTURE(Player, "whatever he orders in whatever order, he pays for each level once and gets it") {
    constexpr const char* Names[] = {"House", "Workshop", "Van"};
    auto street = std::make_unique<Houses>(preferences, clock, purse);
    engine::Random chance(5);
    int best[] = {0, -1, -1};
    for (int i = 0; i < 1000; ++i) {
        const int which = chance.Range(0, 3);
        const int id = street->Id(Names[which]);
        switch (chance.Range(0, 6)) {
            case 0:
                street->Build(Names[which]);
                break;
            case 1:
                street->actions.SkipTimer(id, chance.Share() < 0.5f);
                break;
            case 2:
                if (which == 2) street->houses.CollectBuildingIncome(id, false);
                break;
            case 3:
                purse.money += chance.Range(0, 30);
                if (purse.refused) purse.ActionAfterReceivingMoreCurrencyByIAP(Currencies::Money);
                break;
            case 4:
                clock.Pass(chance.Range(0.0f, 60.0f));
                street->test.Run(0.7f);
                break;
            case 5:
                if (chance.Share() < 0.1f) street = std::make_unique<Houses>(preferences, clock, purse);
                break;
        }
        for (int each = 0; each < 3; ++each) {
            const int level = street->Level(Names[each]);
            CHECK(level >= best[each]);
            best[each] = level;
        }
    }
    street->Wait(1000);
    int price = 0;
    for (const char* name : Names) {
        const auto& info = street->database.GetInfo<BuildingInfo>(name);
        for (int level = info.startLevel + 1; level <= street->Level(name); ++level) {
            price += info.LevelInfo(level).upgradePrice;
        }
    }
    CHECK(price > 0);
    CHECK(purse.spentOnBuilding == price);
}

TEST_CASE("records that make no building are named, and the last level is the highest") {
    const FakeDatabaseManager database(R"({
        Good: {type: 'PropertyBuildingInfo', mapIconType: 'Property', levelsInfo: [{}]},
        Empty: {type: 'PropertyBuildingInfo', mapIconType: 'Property'},
        High: {type: 'MechanicBuildingInfo', mapIconType: 'BuildingHome', startLevel: 2, levelsInfo: [{}]},
        Hidden: {type: 'MechanicBuildingInfo', levelsInfo: [{}]},
        Roomless: {type: 'MechanicBuildingInfo', mapIconType: 'BuildingHome', levelsInfo: [{interiorResourceName: 'Cellar'}]},
    })");
    for (const BuildingInfo* const info : database.GetAllInfoByType<BuildingInfo>()) {
        CHECK(info->Complaint(database).empty() == (info->GetName() == "Good"));
    }
}
