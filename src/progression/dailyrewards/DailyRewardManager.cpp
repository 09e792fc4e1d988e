#include <algorithm>
#include <cmath>
#include <numeric>

#include "core/Manager.h"
#include "core/slowupdate/SlowUpdateProc.h"
#include "engine/math/Random.h"
#include "engine/objects/Time.h"
#include "monetization/vip/IVIPSubscriptionManager.h"
#include "progression/dailyrewards/IDailyRewardManager.h"
#include "progression/dailyrewards/IDailyRewardView.h"
#include "services/content/IDatabaseManager.h"
#include "services/gamemechanic/IGameMechanicManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/storage/IStorageManager.h"
#include "services/timemanager/ITimeManager.h"
#include "ui/popupqueue/IPopupQueueManager.h"

namespace Vontra::Zan::Global::DailyRewards {

class DailyRewardManager final : public Component, public virtual IDailyRewardManager, public virtual IPostResolved {
    COMPONENT()

    static constexpr float SlowUpdatePeriod = 3;  // s
    static constexpr const char* LastRewardDate = "LastRewardDate";
    static constexpr const char* LastRewardDayIndex = "LastRewardDayIndex";
    static constexpr const char* LastWeekIndex = "LastWeekIndex";
    static constexpr const char* RandomizedRewardWeeksOrder = "RandomizedRewardWeeksOrder";

    Inject<IDatabaseManager> databaseManager;
    Inject<ITimeManager> timeManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<Storage::IStorageManager> storageManager;
    Inject<IGameMechanicManager> gameMechanicManager;
    Inject<IDailyRewardView> dailyRewardView;
    Inject<IPopupQueueManager> popupQueueManager;
    Inject<IVIPSubscriptionManager> vipSubscriptionManager;
    Inject<Random> random;

    std::vector<const RewardWeek*> allWeeksWithRewards;
    DateTime lastRewardDate;  // the smallest one: he has never had any
    SlowUpdateProc slowUpdateProc{[this] { RequestPopup(); }, SlowUpdatePeriod};

    void PostResolved() override {
        lastRewardDate = preferenceManager->LoadValue(LastRewardDate, DateTime::Min());
        allWeeksWithRewards = databaseManager->GetAllInfoByType<RewardWeek>();
    }
    void OnFrame() override { slowUpdateProc.ProceedOnFixedUpdate(GetTime().UnscaledDelta()); }
    void RequestPopup() {
        if (popupQueueManager->IsPopupInQueue(RequestPopupType::DailyReward) || !DoesAnyDailyRewardAvailable()) return;
        popupQueueManager->WantToOpen(
            RequestPopupType::DailyReward, [this] { dailyRewardView->Open(); },
            [this] { return DoesAnyDailyRewardAvailable(); });
    }

    bool DoesAnyDailyRewardAvailable() const override {
        const std::optional<DateTime> now = timeManager->GetServerTime();
        return now && gameMechanicManager->GetMechanicState(GameMechanicType::DailyRewards) &&
               std::abs((*now - lastRewardDate).TotalDays()) >= 1;  // a wrong clock may have been far ahead
    }
    std::optional<TimeSpan> GetTimeToReward() const override {
        const std::optional<DateTime> now = timeManager->GetServerTime();
        if (!now) return {};
        return lastRewardDate + TimeSpan(TimeSpan::TicksPerDay) - *now;
    }

    CalendarPage GetCurrentWeekRewards() override {
        const bool isDue = DoesAnyDailyRewardAvailable();
        CalendarPage page = ReadPage();
        if (isDue && page.acceptedDays >= DayCount(page)) {
            TurnPage();
            page = ReadPage();
        }
        if (isDue) page.currentDay = page.acceptedDays;
        return page;
    }
    static int DayCount(const CalendarPage& page) { return static_cast<int>(page.week->daysWithRewards.size()); }
    CalendarPage ReadPage() const {
        return {&WeekAt(preferenceManager->LoadValue(LastWeekIndex, 0)),
                preferenceManager->LoadValue(LastRewardDayIndex, -1) + 1};
    }

    // -- The order of the weeks

    /// Empty as long as there is none, and when it was made for other weeks.
    std::vector<int> LoadOrder() const {
        auto order = preferenceManager->LoadValue(RandomizedRewardWeeksOrder, std::vector<int>());
        if (order.size() != allWeeksWithRewards.size()) order.clear();
        return order;
    }
    const RewardWeek& WeekAt(int position) const {
        const int count = static_cast<int>(allWeeksWithRewards.size());
        const int place = position >= 0 && position < count ? position : 0;
        const std::vector<int> order = LoadOrder();
        return *allWeeksWithRewards.at(order.empty() ? place : std::clamp(order[place], 0, count - 1));
    }
    void TurnPage() {
        const std::vector<int> order = LoadOrder();
        int position = preferenceManager->LoadValue(LastWeekIndex, 0) + 1;
        if (order.empty() || position >= static_cast<int>(order.size())) {
            preferenceManager->SaveValue(RandomizedRewardWeeksOrder,
                                         RandomizeWeeksOrder(order.empty() ? 0 : order.back()));
            position = 0;
        }
        preferenceManager->SaveValue(LastWeekIndex, position);
        preferenceManager->SaveValue(LastRewardDayIndex, -1);
    }
    /// No week comes again right after itself.
    std::vector<int> RandomizeWeeksOrder(int lastWeekIndex) {
        const int count = static_cast<int>(allWeeksWithRewards.size());
        std::vector<int> order(count);
        std::iota(order.begin(), order.end(), 0);
        for (int i = 1; i < count; ++i) std::swap(order[i], order[random->Range(i, count)]);
        if (order[0] == lastWeekIndex && count >= 3) std::swap(order[0], order[random->Range(1, count)]);
        return order;
    }

    std::vector<Reward> GiveCurrentDayReward() override {
        const CalendarPage page = GetCurrentWeekRewards();
        if (page.currentDay == CalendarPage::NoDay) return {};
        lastRewardDate = *timeManager->GetServerTime();
        preferenceManager->SaveValue(LastRewardDate, lastRewardDate);
        preferenceManager->SaveValue(LastRewardDayIndex, page.currentDay);

        const std::vector<Reward>& rewards = page.week->daysWithRewards[page.currentDay].rewards;
        for (const Reward& reward : rewards) {
            reward.VipReward ? vipSubscriptionManager->AddItemToCache(reward) : storageManager->GiveReward(reward);
        }
        return rewards;
    }
};

}  // namespace Vontra::Zan::Global::DailyRewards
