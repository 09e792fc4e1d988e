#include "progression/dailyrewards/DayRewardsContainerUIItem.h"
#include "progression/dailyrewards/IDailyRewardManager.h"
#include "progression/dailyrewards/IDailyRewardView.h"
#include "quests/rewardui/IMenuRewardView.h"
#include "services/localization/ILocalizationManager.h"
#include "services/panelmanager/Screen.h"
#include "services/storage/IStorageManager.h"
#include "services/timer/TimedButton.h"
#include "services/timescale/ITimeScaleManager.h"

namespace Vontra::Zan::Global::DailyRewards {

/// A week of presents, one for each day that he comes back.
class DailyRewardView final : public BaseView, public virtual IDailyRewardView, public ITimeScaleChanger {
    COMPONENT()

    static constexpr size_t MaxRewardsInRow = 4;
    static constexpr const char* DayText = "DAY";

    Inject<IDailyRewardManager> dailyRewardManager;
    Inject<IMenuRewardView> menuRewardView;
    Inject<Storage::IStorageManager> storageManager;
    Inject<ILocalizationManager> localizationManager;
    Inject<ITimeScaleManager> timeScaleManager;

    Ref<Rows> PART(contentPlace);
    Ref<TimedButton> PART(acceptButton);

    bool isDue = false;

    ViewType GetViewType() const override { return ViewType::PopUp; }

    void Open() override {
        if (IsActive()) return;
        BaseView::Open();
        timeScaleManager->Pause(*this);
        ShowWeek();
    }
    void ShowWeek() {
        const CalendarPage page = dailyRewardManager->GetCurrentWeekRewards();
        isDue = page.currentDay != CalendarPage::NoDay;
        ShowWeekRewards(page);
        acceptButton->SetReady(isDue);
        acceptButton->TakeFocus();
    }
    void OnFrame() override {
        if (isDue) return;
        const std::optional<TimeSpan> left = dailyRewardManager->GetTimeToReward();
        acceptButton->DrawTimer(left ? std::optional(left->TotalSeconds()) : std::nullopt);
        if (dailyRewardManager->DoesAnyDailyRewardAvailable()) ShowWeek();
    }
    void Close() override {
        if (!IsActive()) return;
        BaseView::Close();
        timeScaleManager->Resume(*this);
    }
    void HANDLER(CloseClicked)() { Close(); }
    void HANDLER(AcceptButtonPressed)() {
        const std::vector<Reward> rewards = dailyRewardManager->GiveCurrentDayReward();
        Close();
        menuRewardView->Open(storageManager->GetUIRewardItems(rewards), {});
    }

    void ShowWeekRewards(const CalendarPage& page) {
        contentPlace->Show<Rows>(PackIntoRows(page), [](Rows& row, const std::vector<DayRewards>& days) {
            row.Show<DayRewardsContainerUIItem>(
                days, [](DayRewardsContainerUIItem& item, const DayRewards& day) { item.SetItem(day); });
        });
    }
    /// Days with many presents need more room.
    std::vector<std::vector<DayRewards>> PackIntoRows(const CalendarPage& page) const {
        std::vector<std::vector<DayRewards>> rows;
        size_t room = 0;
        for (int i = 0; i < static_cast<int>(page.week->daysWithRewards.size()); ++i) {
            DayRewards day{localizationManager->Translate(DayText) + " " + std::to_string(i + 1),
                           storageManager->GetUIRewardItems(page.week->daysWithRewards[i].rewards),
                           i < page.acceptedDays, i == page.currentDay};
            const size_t size = day.Rewards.size();
            if (size > room || rows.empty()) {
                rows.emplace_back();
                room = MaxRewardsInRow;
            }
            room -= std::min(room, size);
            rows.back().push_back(std::move(day));
        }
        return rows;
    }
};

}  // namespace Vontra::Zan::Global::DailyRewards
