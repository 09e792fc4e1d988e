#include "combat/fraction/FractionType.h"
#include "combat/universaldialing/DamageType.h"
#include "combat/weapon/WeaponType.h"
#include "engine/math/Random.h"
#include "monetization/ads/IAdsManager.h"
#include "progression/achievements/IAchievementProgress.h"
#include "progression/buildings/BuildingInfo.h"
#include "progression/dailytasks/DailyTask.h"
#include "progression/dailytasks/IDailyTasksManager.h"
#include "quests/rewardui/IMenuRewardView.h"
#include "services/achievements/IAchievementManager.h"
#include "services/factmanager/IFactManager.h"
#include "services/items/ItemInfo.h"
#include "services/localization/ILocalizationManager.h"
#include "services/notifications/IGameNotificationsManager.h"
#include "tests/ManagerTest.h"
#include "tests/progression/FakeBuildingManager.h"
#include "tests/services/FakeServer.h"
#include "tests/services/canvasmanager/FakeCanvasManager.h"
#include "tests/services/content/FakeDatabaseManager.h"
#include "tests/services/panelmanager/FakeView.h"
#include "tests/services/preferences/FakePreferenceManager.h"
#include "tests/services/storage/FakeStorageManager.h"
#include "vehicles/vehicle/VehiclePrototype.h"
#include "world/area/SavedArea.h"

using namespace Vontra;

TEST_CASE("each kind of task counts what it is about, and nothing else") {
    const FakeDatabaseManager database(FakeDatabaseManager::WholeGame);
    const auto taskOf = [&](const char* kind) {
        return DailyTask(database.GetInfo<BaseDailyTaskInfo>(kind), 1234, 0, false);
    };
    struct Kind {
        const char* name;
        Fact fact, other;
    };
    HitNPCContainer beaten{.npcWasDie = true, .isPlayerKill = true, .inDangerArea = true}, wounded = beaten;
    beaten.fraction = FractionType::Gangster;
    beaten.weaponName = taskOf("KillNPCwithWeapon").GetTarget().Name;
    wounded.npcWasDie = false;
    ItemInfo goods;
    const std::string category = taskOf("BuyItem").GetTarget().Name;
    goods.marketCategories = {static_cast<MarketCategoryType>(NamesOf(MarketCategoryType()).Find(category)->value)};
    const ItemInfo otherGoods;

    for (const Kind& kind : {
             Kind{"KillNPCwithWeapon", beaten, wounded},
             {"KillNPCWithFraction", beaten, HitNPCContainer{.npcWasDie = true, .isPlayerKill = true}},
             {"KillNPCinDangerArea", beaten, wounded},
             {"ExplodeNPC", NPCExploded{true}, NPCExploded{false}},
             {"DestroyVehicle", VehicleDestroyedContainer{.byPlayer = true}, VehicleDestroyedContainer{}},
             {"DestroyVehicle", TrafficManagerContainer{.isPlayerKill = true}, TrafficManagerContainer{}},
             {"KillNPCinVehicle", KillPassengerContainer{true}, KillPassengerContainer{false}},
             {"CompleteQuest", QuestFinished{"", true}, QuestFinished{"", false}},
             {"EnterInBuilding", EnteredInBuilding{taskOf("EnterInBuilding").GetTarget().Name}, EnteredInBuilding{}},
             {"BuyItem", ItemBought{&goods}, ItemBought{&otherGoods}},
             {"GetAwayFromCops", LeftTheCops(), BribeGiven()},
         }) {
        CAPTURE(kind.name);
        DailyTask task = taskOf(kind.name);
        CHECK_FALSE(task.ReceiveEvent(kind.other));
        for (int i = 0; i < task.GetTarget().Count; ++i) {
            CHECK_FALSE(task.IsFinished());
            CHECK(task.ReceiveEvent(kind.fact));
        }
        CHECK(task.GetProgress() == 1);
        CHECK_FALSE(task.ReceiveEvent(kind.fact));
    }

    DailyTask stars = taskOf("GetCopStar");
    stars.ReceiveEvent(CopStarsReached{1});
    CHECK_FALSE(stars.ReceiveEvent(CopStarsReached{0}));
    stars.ReceiveEvent(CopStarsReached{5});
    CHECK(stars.GetProgress() == 1);

    DailyTask cars = taskOf("StealVehicle");
    const GetInVehicleContainer car{cars.GetTarget().Name, 7, true};
    CHECK(cars.ReceiveEvent(car));
    CHECK_FALSE(cars.ReceiveEvent(car));  // the same again
}

namespace {

/// A day on which everything happens at once.
struct Today : FakeServer,
               IAdsManager,
               IAchievementManager,
               Zan::Global::Achievements::IAchievementProgress,
               IGameNotificationsManager,
               ILocalizationManager,
               FakeCanvasManager {
    Action<void(AdsResult)> advert;
    Action<void()> onAchievement;
    int notices = 0;
    bool isAdvertReady = true;
    float timeToAdvert = 0;  // s

    Today() : FakeServer(DateTime(2030, 1, 1, 23)) {}

    bool IsRewardReady() const override { return isAdvertReady; }
    float GetTimeToReward() const override { return timeToAdvert; }
    void RunRewardAds(Action<void(AdsResult)> callback) override { advert = std::move(callback); }
    bool IsInterstitialReady() const override { return false; }
    void ShowInterstitial() override {}
    void ToggleBanner(bool) override {}
    void MakeAdsFree() override {}

    void SendEvent(AchievementType, float) override { onAchievement(); }
    AchievementInfo achievement;
    std::vector<BaseAchievement> achievements;
    const std::vector<BaseAchievement>& GetAchievements() const override { return achievements; }
    const BaseAchievement* FindAchievement(AchievementType) const override { return nullptr; }
    std::vector<Reward> CollectReward(AchievementType) override { return {}; }

    int RegisterGameNotification(GameNotificationParametrs) override { return ++notices; }
    void AcceptGameNotification(int) override {}
    void RemoveGameNotification(int id) override { notices -= id >= 0; }
    std::vector<GameNotificationParametrs> GetActualNotifications() const override { return {}; }

    std::string Translate(const std::string& text) override { return text; }
    LanguageType GetCurrentLanguageType() const override { return {}; }
    void ChangeLanguage(LanguageType) override {}
    std::vector<LanguageType> GetAvaibleLanguages() const override { return {}; }
    std::string GetLanguageName(LanguageType) const override { return {}; }
};

struct Window : FakeView<IMenuRewardView> {
    using IMenuRewardView::Open;
    void Open(const std::vector<ItemViewInfo>&, Action<void()>) override {}
};
struct Purse : Tracked, FakeStorageManager {
    std::map<std::string, int> counts;
    int GetItemCount(const std::string& name) const override { return counts.contains(name) ? counts.at(name) : 0; }
    void ChangeItemCount(const std::string& name, int change, Saving) override { counts[name] += change; }
    void GiveReward(const Reward& reward, Equipping) override { counts[reward.RewardName] += reward.Count; }
};

struct Tasks {
    FakeDatabaseManager database{FakeDatabaseManager::WholeGame};
    FakePreferenceManager preferences;
    Today today;
    Purse purse;
    Window window;
    FakeBuildingManager buildings;
    std::unique_ptr<TestContext> test;
    IDailyTasksManager* tasks = nullptr;

    /// With these first.
    void Start(const std::vector<std::string>& names) {
        preferences.SaveValue("GetDailyTasksTime", today.now->Date());
        preferences.SaveValue("DailyTasksNames", names);
        Restart();
    }
    void Restart() {
        test = std::make_unique<TestContext>(database, preferences, today, purse, window, buildings);
        tasks = &test->Start<IDailyTasksManager>(
            "{finishRewardVariants: [{Rewards: [{RewardName: 'Currency/Gems', Count: 30}]}], changeTaskPrice: 2}");
        test->Run(0.1f);
    }
    void Tell(const Fact& fact) { dynamic_cast<IFactReceiver&>(*tasks).ReceiveEvent(fact); }
    std::vector<std::string> Names() { return preferences.LoadValue("DailyTasksNames", std::vector<std::string>()); }
};

}  // namespace

TEST_CASE_FIXTURE(Tasks, "tasks that this version doesn't know are drawn anew, all others stay") {
    Start({"OpenChest", "CatchPigeons", "GiveBribe"});
    const auto names = Names();
    CHECK(names.size() == 5);
    CHECK(names[0] == "OpenChest");
    CHECK(names[2] == "GiveBribe");
    CHECK(std::set(names.begin(), names.end()).size() == 5);
    CHECK_FALSE(std::ranges::count(names, "CatchPigeons"));
}

TEST_CASE_FIXTURE(Tasks, "he is to watch adverts where there are any, though he may have to wait for the first") {
    Start({});
    const auto daysWithAdverts = [this] {
        int days = 0;
        for (int i = 0; i < 20; ++i) {
            today.Pass(24 * 3600);
            test->Run(60);
            days += std::ranges::count(Names(), "WatchRewardVideo") > 0;
        }
        return days;
    };
    today.isAdvertReady = false;
    CHECK(daysWithAdverts() == 0);
    today.timeToAdvert = 480;
    CHECK(daysWithAdverts() > 0);
}

TEST_CASE_FIXTURE(Tasks, "what he has earned and not fetched is paid at midnight, once, and all keys of past days go") {
    Start({"GiveBribe", "GetAwayFromCops", "KnockDownPDO", "OpenChest", "GetCopStar"});
    preferences.SaveValue("GiveBribe01/31/2028 00:00:00DailyTaskProgress", 1.0f);  // nobody has forgotten that
    const int count = preferences.Count();
    today.onAchievement = [] {};
    Tell(BribeGiven());
    Tell(LeftTheCops());
    tasks->TakeTaskRewardsAtIndex(1);
    CHECK(purse.GetItemCount(Currencies::Gems) == 1);

    int gems = 2;
    SUBCASE("while he plays") {}
    SUBCASE("while he is away") { test.reset(); }
    SUBCASE("after all five") {
        for (int i = 0; i < 50; ++i) Tell(PDOKnockedDown());
        for (int i = 0; i < 50; ++i) Tell(ChestOpened());
        Tell(CopStarsReached{5});
        gems = 5 + 30;
    }
    today.Pass(2 * 3600);
    test ? test->Run(2) : Restart();
    CHECK(purse.GetItemCount(Currencies::Gems) == gems);
    CHECK(tasks->GetFinishedCount() == 0);
    CHECK(preferences.Count() <= count);
    Restart();
    today.Pass(24 * 3600);
    test->Run(2);
    CHECK(purse.GetItemCount(Currencies::Gems) == gems);
}

TEST_CASE_FIXTURE(Tasks, "who has done everything isn't asked for more of it") {
    const auto asked = [this] {
        std::set<std::string> names;
        for (int i = 0; i < 40; ++i) {
            today.Pass(24 * 3600);
            test->Run(2);
            for (const std::string& name : Names()) names.insert(name);
        }
        return names.contains("SpeedUpBuilding") + names.contains("GetAchievment") +
               names.contains("KillNPCinDangerArea");
    };
    today.achievement.levels.emplace_back();
    today.achievements.emplace_back(today.achievement);
    Start({});
    CHECK(asked() == 3);

    today.achievements.clear();
    for (const auto* const info : database.GetAllInfoByType<BuildingInfo>()) {
        buildings.levels[info->GetName()] = info->MaxLevel();
    }
    for (const auto* const info : database.GetAllInfoByType<AreaInfo>()) {
        AreaContainer area = LoadArea(preferences, *info);
        area.State = AreaState::Green;
        preferences.SaveValue(info->GetName(), area);
    }
    CHECK(asked() == 0);
}

TEST_CASE_FIXTURE(Tasks, "one task's end may bring the next one nearer") {
    Start({"GiveBribe", "GetAchievment"});
    today.onAchievement = [&, isFirst = true]() mutable {
        if (std::exchange(isFirst, false)) Tell(GetAchievment());
    };
    Tell(BribeGiven());
    CHECK(tasks->GetFinishedCount() == 2);
}

TEST_CASE_FIXTURE(Tasks, "an advert swaps a task once a day, unless that is done or gone by then") {
    Start({"WatchRewardVideo", "GiveBribe"});
    tasks->ChangeTaskForADS(0);
    Tell(RewardADSWatched());
    today.advert(AdsResult::Finished);
    CHECK(Names()[0] == "WatchRewardVideo");
    CHECK(tasks->IsCanChangeTaskForADS());

    tasks->ChangeTaskForADS(1);
    today.now = *today.now + TimeSpan::FromHours(2);
    test->Run(71);
    CHECK(today.notices == 1);  // yesterday's is gone, there are new tasks
    const auto tomorrow = Names();
    today.advert(AdsResult::Finished);
    CHECK(Names() == tomorrow);

    tasks->ChangeTaskForADS(1);
    today.advert(AdsResult::Skipped);
    CHECK(Names() == tomorrow);
    tasks->ChangeTaskForADS(1);
    today.advert(AdsResult::Finished);
    CHECK(Names() != tomorrow);
    CHECK_FALSE(tasks->IsCanChangeTaskForADS());

    purse.counts[Currencies::Gems] = 3;
    const auto before = Names();
    tasks->ChangeTask(1);
    CHECK(Names() != before);
    CHECK(purse.GetItemCount(Currencies::Gems) == 1);
    const auto after = Names();
    tasks->ChangeTask(1);  // he can't pay
    CHECK(Names() == after);
}
