#include "progression/dailyrewards/IDailyRewardManager.h"
#include "tests/ManagerTest.h"
#include "tests/monetization/FakeVIPSubscriptionManager.h"
#include "tests/services/FakeServer.h"
#include "tests/services/content/FakeDatabaseManager.h"
#include "tests/services/preferences/FakePreferenceManager.h"
#include "ui/popupqueue/IPopupQueueManager.h"

using namespace Vontra;

namespace {

struct Server : FakeServer, IPopupQueueManager {
    void OpenNextPopup() override {}
    void WantToOpen(RequestPopupType, std::function<void()>, std::function<bool()>) override {}
    void RemoveRequest(RequestPopupType) override {}
    bool IsPopupInQueue(RequestPopupType) const override { return true; }
};

/// Three weeks, whose presents are named by week and day. Subscribers' presents need no storage.
struct Calendar {
    FakeDatabaseManager database{R"({
        A: {type: "RewardWeek", daysWithRewards: [{rewards: [{RewardName: "A0", VipReward: true}]}, {rewards: [{RewardName: "A1", VipReward: true}]}]},
        B: {type: "RewardWeek", daysWithRewards: [{rewards: [{RewardName: "B0", VipReward: true}]}, {rewards: [{RewardName: "B1", VipReward: true}]}]},
        C: {type: "RewardWeek", daysWithRewards: [{rewards: [{RewardName: "C0", VipReward: true}]}, {rewards: [{RewardName: "C1", VipReward: true}]}]}})"};
    FakePreferenceManager preferences;
    FakeVIPSubscriptionManager storage;
    Server server;
    std::unique_ptr<TestContext> test;
    IDailyRewardManager* calendar = nullptr;

    Calendar() { Restart(); }
    void Restart() {
        test = std::make_unique<TestContext>(database, preferences, storage, server);
        calendar = &test->Start<IDailyRewardManager>();
    }
    void Pass(double hours) { server.now = *server.now + TimeSpan::FromHours(hours); }
};

}  // namespace

TEST_CASE_FIXTURE(Calendar, "a present is due 24 hours after the last one, by the server's time") {
    CHECK(calendar->GiveCurrentDayReward().size() == 1);
    CHECK(calendar->GiveCurrentDayReward().empty());
    Pass(23.9);
    CHECK_FALSE(calendar->DoesAnyDailyRewardAvailable());
    CHECK(calendar->GetCurrentWeekRewards().currentDay == CalendarPage::NoDay);
    Pass(0.1);
    CHECK(calendar->GetCurrentWeekRewards().currentDay == 1);
    Pass(365 * 24);
    calendar->GiveCurrentDayReward();
    Pass(-365 * 24);  // the clock was wrong
    CHECK(calendar->DoesAnyDailyRewardAvailable());
    server.isOn = false;
    CHECK_FALSE(calendar->DoesAnyDailyRewardAvailable());
    server.isOn = true;
    server.now.reset();
    CHECK_FALSE(calendar->DoesAnyDailyRewardAvailable());
}

TEST_CASE_FIXTURE(Calendar, "in two months no present is lost, whatever he does, and no week comes twice in a row") {
    for (int day = 0; day < 60; ++day) {
        Pass(day % 7 == 3 ? 80 : 24);  // he stays away
        if (day % 5 == 1) Restart();
        for (int i = 0; i < day % 3; ++i) calendar->GetCurrentWeekRewards();  // he closes it and takes nothing
        calendar->GiveCurrentDayReward();
    }
    REQUIRE(storage.cached.size() == 60);
    for (size_t i = 0; i < 60; i += 2) {
        const std::string first = storage.cached[i].RewardName, second = storage.cached[i + 1].RewardName;
        CHECK(first[1] == '0');
        CHECK(second == std::string{first[0], '1'});
        if (i > 0) CHECK(first[0] != storage.cached[i - 1].RewardName[0]);
    }
}
