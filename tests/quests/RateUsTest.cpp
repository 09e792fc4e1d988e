#include "combat/battlefield/IBattlefieldManager.h"
#include "engine/platform/device/SimulatedDevice.h"
#include "quests/rateus/IRateUsAnswers.h"
#include "quests/rateus/IRateUsManager.h"
#include "quests/rateus/IRateUsUIController.h"
#include "quests/rateus/IRateUsView.h"
#include "quests/rewardui/IGameRewardView.h"
#include "services/analytics/IAnalyticsManager.h"
#include "services/content/IInfo.h"
#include "services/items/ShopItemInfo.h"
#include "services/loading/ILoadingView.h"
#include "services/storage/IStorageManager.h"
#include "services/timescale/ITimeScaleManager.h"
#include "tests/ManagerTest.h"
#include "tests/monetization/FakeAdsManager.h"
#include "tests/player/FakePlayerManager.h"
#include "tests/quests/FakeQuestManager.h"
#include "tests/services/panelmanager/FakeView.h"
#include "tests/services/storage/FakeStorageManager.h"
#include "tests/services/tutorial/FakeTutorialManager.h"

using namespace Vontra;

namespace {

struct Question : FakeView<IRateUsView> {
    IUIController* controller = nullptr;
    int asked = 0;

    void Open() override {
        ++asked;
        FakeView::Open();
        controller->OnOpen();
    }
    void Close() override {
        FakeView::Close();
        controller->OnClose();
    }
    int GetRate() const override { return 5; }
};

struct Memory : Tracked, IRateUsManager {
    double lastShowTime = 0;
    bool isAnswered = false, wasOpen = false;
    int quests = 0;

    bool NeedShowRateUs() const override { return !isAnswered; }
    void SetAnswered() override { isAnswered = true; }
    double LastShowTime() const override { return lastShowTime; }
    void SetLastShowTime(double time) override { lastShowTime = time; }
    bool HasFirstOpenRateUs() const override { return wasOpen; }
    void SetFirstOpenRateUs() override { wasOpen = true; }
    int GetCompletedQuests() const override { return quests; }
    void SetCompletedQuests(int count) override { quests = count; }
};

struct TimeScale : ITimeScaleManager {
    void Pause(ITimeScaleChanger&) override {}
    void ReduceTimeScale(ITimeScaleChanger&) override {}
    void Resume(ITimeScaleChanger&) override {}
    bool IsPause() const override { return false; }
};

struct Fights : IBattlefieldManager {
    int count = 0;
    void RegisterSource(int, BfSourceType, Vec3, float) override {}
    std::vector<BattlefieldMemberInfo> GetBattlefieldMembers(int) const override { return {}; }
    void ResetAllBattlefields() override {}
    int GetBattlefieldsCount() const override { return count; }
};

struct Analytics : IAnalyticsManager {
    std::string sent;
    void SendEvent(AnalyticsEventType, const std::string& value) override { sent += value + " "; }
    void SendEventParams(AnalyticsEventType, const std::string&, const Value::Map&) override {}
    void SetUserProperty(const std::string&, const std::string&) override {}
    void SetAnalyticsEnabled(bool) override {}
};

struct Rewards : FakeView<IGameRewardView> {
    int gems = 0;
    void Open(const std::vector<ItemViewInfo>& items, Action<void()>) override { gems += items.at(0).Amount; }
    void OnceLastShows(Action<void()>) override {}
    void ToggleAdsButton(bool) override {}
    void DoubleCurrentReward() override {}
};

struct Loading : FakeView<ILoadingView> {
    void Open(const std::string&) override {}
};

struct Purse : Tracked, FakeStorageManager {
    int gems = 0;
    int GetItemCount(const std::string&) const override { return gems; }
    void ChangeItemCount(const std::string&, int amount, Zan::Global::Storage::Saving) override { gems += amount; }
};

}  // namespace

TEST_CASE("he is asked how he likes the game when nothing else goes on, and paid for one answer") {
    Question question;
    Memory memory;
    TimeScale timeScale;
    Analytics analytics;
    Rewards rewards;
    Loading loading;
    Purse purse;
    FakeAdsManager adverts;
    FakeTutorialManager tutorial;
    FakePlayerManager player;
    FakeQuestManager quests;
    Fights fights;
    SimulatedDevice device({.storePage = "https://store.example"}, "");
    TestContext test(question, memory, timeScale, analytics, rewards, loading, purse, adverts, tutorial, player, quests,
                     fights, static_cast<Device&>(device));
    auto& controller = test.Start<IRateUsUIController>();
    auto& answers = dynamic_cast<IRateUsAnswers&>(controller);
    question.controller = &controller;

    tutorial.isActive = true;
    test.Run(500);
    tutorial.isActive = false;
    test.Run(415);  // counted from the end of the tutorial
    CHECK(question.asked == 0);
    fights.count = 1;
    test.Run(60);
    CHECK(question.asked == 0);
    fights.count = 0;
    const std::string store = std::exchange(device.application.storePage, "");
    test.Run(60);
    CHECK(question.asked == 0);
    device.application.storePage = store;
    test.Run(20);
    CHECK(question.asked == 1);

    SUBCASE("Escape only puts it off") {
        question.Close();
        test.Run(400);
        CHECK(question.asked == 1);
        for (const char* const quest : {"a", "b", "c"}) controller.QuestComplete(quest);
        test.Run(10);
        CHECK(question.asked == 2);
    }
    SUBCASE("an answer is paid, and was the last one") {
        answers.RateUsOnButtonClick();
        CHECK(device.openedAddresses == std::vector<std::string>{"market://details?id=com.vontra.zan"});
        CHECK(purse.gems == 5);
        CHECK(analytics.sent == "start 5star ");
        test.Run(1000);
        CHECK(question.asked == 1);
    }
    SUBCASE("a comment becomes a mail") {
        answers.SendComment("Más & más?");
        CHECK(device.openedAddresses.back() == "mailto:?subject=Zan&body=M%C3%A1s%20%26%20m%C3%A1s%3F");
        CHECK(purse.gems == 0);
    }
}
