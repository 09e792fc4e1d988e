#include "core/runtimeid/RuntimeID.h"
#include "npc/pedestrians/IPedestrianManager.h"
#include "services/achievements/IAchievementManager.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/items/ItemViewInfo.h"
#include "services/localization/ILocalizationManager.h"
#include "services/notifications/IGameNotificationsManager.h"
#include "services/spendcurrency/ISpendCurrencyManager.h"
#include "services/storage/IStorageManager.h"
#include "tests/ManagerTest.h"
#include "tests/progression/FakeBuildingManager.h"
#include "tests/quests/FakeQuestManager.h"
#include "tests/services/FakeLoadSceneManager.h"
#include "tests/services/FakeTimeManager.h"
#include "tests/services/content/FakeDatabaseManager.h"
#include "tests/services/preferences/FakePreferenceManager.h"
#include "tests/services/storage/FakeStorageManager.h"
#include "tests/ui/FakeMapUIController.h"
#include "tests/world/map/FakeMapMarks.h"
#include "ui/hud/IGameMessages.h"
#include "ui/map/AreaMapInfo.h"
#include "world/area/IAreaManager.h"
#include "world/district/IDistrictManager.h"
#include "world/map/IMapMarks.h"

using namespace Vontra;
using engine::DateTime;
using engine::TimeSpan;

namespace {

struct Notices final : Tracked, IGameNotificationsManager {
    std::vector<std::string> texts;
    bool passesBy = false;
    int RegisterGameNotification(GameNotificationParametrs notice) override {
        texts.push_back(notice.ViewParams.Text);
        passesBy = notice.RemoveAfterLostFocus;
        return 7;
    }
    void AcceptGameNotification(int) override {}
    void RemoveGameNotification(int) override { texts.push_back("removed"); }
    std::vector<GameNotificationParametrs> GetActualNotifications() const override { return {}; }
};
struct Messages final : Tracked, Zan::Mission::Hud::IGameMessages {
    std::string all;
    void CreateInGameMessage(const std::string& text, MessageType, const std::string&) override { all += text + "; "; }
    void ShowNumericalValues(float value, float amount, MessageType, const std::string&, float most) override {
        all += std::to_string(int(value - amount)) + " to " + std::to_string(int(value)) + " of " +
               std::to_string(int(most)) + "; ";
    }
    void EmitUIBlood() override {}
};
struct Language final : Tracked, ILocalizationManager {
    std::string Translate(const std::string& text) override { return text.ends_with("Key") ? text + " {0} {1}" : text; }
    LanguageType GetCurrentLanguageType() const override { return {}; }
    void ChangeLanguage(LanguageType) override {}
    std::vector<LanguageType> GetAvaibleLanguages() const override { return {}; }
    std::string GetLanguageName(LanguageType) const override { return {}; }
};
struct Purse final : Tracked, ISpendCurrencyManager {
    bool isRich = false;
    SpendCurrencyContainer asked;
    bool TryToSpendCurrency(const SpendCurrencyContainer& container) override {
        asked = container;
        return isRich;
    }
    void ActionAfterReceivingMoreCurrencyByIAP(const std::string&) override {}
};
struct Belongings final : Tracked, FakeStorageManager {
    ItemViewInfo GetUIRewardItem(const Reward& reward) const override {
        ItemViewInfo view;
        view.Amount = reward.Count;
        return view;
    }
};
struct Achievements final : Tracked, IAchievementManager {
    float areas = 0;
    void SendEvent(AchievementType type, float count) override {
        areas += type == AchievementType::ClaimAreas ? count : 0;
    }
};
struct Ids final : Tracked, IRuntimeGeneratorID {
    int last = 0;
    int GetUniqueID() override { return ++last; }
};
struct City final : Tracked, IDistrictManager {
    const CarForSpawn* none = nullptr;
    std::string GetAreaForSector(int, Vec3) const override { return "Ghetto"; }
    std::string GetPedestrianForSector(int) override { return {}; }
    const CarForSpawn& GetCarForSector(int) override { return *none; }
};
struct Marks final : Tracked, FakeMapMarks {
    std::map<std::string, AreaState> states;
    void SetAreaState(const std::string& area, AreaState state) override { states[area] = state; }
};

struct Areas {
    FakeDatabaseManager database{R"({
        Ghetto: {type: 'AreaInfo', defaultState: 'Gray', maxReputationValue: 100, lightGreenTimer: 3600, skipTimerPrice: 5, linkedAreas: ['Beach'],
                 areaStateToMaxGuards: 3.5, titleNameKey: 'Rust'},
        Beach: {type: 'AreaInfo', defaultState: 'Red', lightGreenTimer: 10, areaStateToMaxGuards: 2.5},
        'Currency/Gems': {type: 'CurrencyInfo'},
    })"};
    FakePreferenceManager preferences;
    FakeLoadSceneManager scenes;
    FakeClock clock{std::nullopt};
    Notices notices;
    Messages messages;
    Language language;
    Purse purse;
    Belongings belongings;
    Achievements achievements;
    Ids ids;
    City city;
    FakeMapUIController map;
    Marks marks;
    FakeBuildingManager houses;
    FakeQuestManager quests;
    TestContext test{database,   preferences,  scenes, clock, notices, messages, language, purse,
                     belongings, achievements, ids,    city,  map,     marks,    houses,   quests};
    IAreaManager& areas = test.Start<IAreaManager>(
        "{increaseReputationMessages: [{AreaName: 'Ghetto', MessageType: 'GhettoReputation'}]}");
};

}  // namespace

TEST_CASE_FIXTURE(Areas, "his name grows up to what there is to make, in steps that are worth a word") {
    areas.ChangeAreaReputation("Ghetto", 4);
    CHECK(notices.texts.empty());
    areas.ChangeAreaReputation("Ghetto", 76);
    messages.all.clear();
    auto changes = Hear<AreaReputationChangedEvent>(areas);
    areas.ChangeAreaReputation({"Ghetto", 30}, true);
    CHECK(messages.all == "70 to 100 of 100; + 30; ");
    CHECK(areas.GetAreaReputation("Ghetto") == 100);
    CHECK(notices.texts.back() == "AreaReputationIncreasedNotificationKey Rust 100");
    CHECK(notices.passesBy);
    int room = -1;
    CHECK_FALSE(areas.AreaReputationCanBeChanged("Ghetto", room));
    areas.ChangeAreaReputation("Beach", 5);  // its gang doesn't care yet
    areas.ChangeAreaReputation("None", 5);
    CHECK(areas.GetAreaReputation("Beach") == 0);
    CHECK(changes.all.size() == 1);
}

TEST_CASE_FIXTURE(Areas,
                  "an area is taken over by the server's clock, also while nobody plays, and opens the next one") {
    auto changes = Hear<AreaStateChangedEvent>(areas);
    CHECK_THROWS(areas.LightGreenAreaUnlock("Beach"));
    areas.LightGreenAreaUnlock("Ghetto");
    CHECK(notices.texts.back() == "AreaStartCaprtureNoticationKey Rust 1 Hours");
    const int id = areas.GetAreaID("Ghetto");
    test.Run(2);  // no server yet
    CHECK(areas.GetMapInfoForArea(id).Timer == AreaMapInfo::NoTimer);
    clock.now = DateTime(2030, 1, 1);
    test.Run(1.1f);
    CHECK(areas.GetMapInfoForArea(id).Timer == 3600);
    const auto online = std::exchange(clock.now, {});
    CHECK(areas.GetMapInfoForArea(id).Timer == AreaMapInfo::NoTimer);
    clock.now = online;
    clock.Pass(3599);
    test.Run(1.1f);
    CHECK(areas.GetAreaState("Ghetto") == AreaState::LightGreen);

    FakeClock later;
    later.now = *clock.now + TimeSpan::FromSeconds(1);
    TestContext nextDay(database, preferences, scenes, later, notices, messages, language, purse, belongings,
                        achievements, ids, city, map, marks, houses, quests);
    auto& again = nextDay.Start<IAreaManager>();
    CHECK(again.GetAreaState("Ghetto") == AreaState::LightGreen);
    nextDay.Run(0.1f);
    CHECK(again.GetAreaState("Ghetto") == AreaState::Green);
    CHECK(again.GetAreaState("Beach") == AreaState::Gray);
    CHECK(marks.states == std::map<std::string, AreaState>{{"Beach", AreaState::Gray}, {"Ghetto", AreaState::Green}});
    CHECK(achievements.areas == 1);
}

TEST_CASE_FIXTURE(Areas,
                  "an area that was taken while a clock was a year ahead is his an hour after that has been mended") {
    clock.now = DateTime(2031, 1, 1);
    areas.LightGreenAreaUnlock("Ghetto");
    test.Run(1.1f);
    clock.now = DateTime(2030, 1, 1);
    test.Run(1.1f);
    clock.Pass(3599);
    test.Run(1.1f);
    CHECK(areas.GetAreaState("Ghetto") == AreaState::LightGreen);
    clock.Pass(1);
    test.Run(1.1f);
    CHECK(areas.GetAreaState("Ghetto") == AreaState::Green);
}

TEST_CASE_FIXTURE(Areas, "the wait can be paid for, also once he has more") {
    clock.now = DateTime(2030, 1, 1);
    const int id = areas.GetAreaID("Ghetto");
    areas.SkipTimer(id);
    CHECK(purse.asked.Amount == 0);  // there is nothing to wait for
    areas.LightGreenAreaUnlock("Ghetto");
    areas.SkipTimer(id);
    CHECK(purse.asked.Amount == 5);
    CHECK(areas.GetAreaState("Ghetto") == AreaState::LightGreen);
    purse.isRich = true;
    purse.asked.Spender->MoreCurrencyReceived();
    CHECK(areas.GetAreaState("Ghetto") == AreaState::Green);
}

TEST_CASE_FIXTURE(Areas, "how many guards stand there goes by who holds it") {
    const auto& sender = dynamic_cast<const IPedestrianSender&>(areas);
    CHECK(sender.MaxGuardsCount("Beach", 10) == 2);
    CHECK(sender.MaxGuardsCount("Ghetto", 10) == 4);
    CHECK(sender.MaxGuardsCount("None", 10) == 10);
}
