#include <algorithm>

#include "core/extensions/Formatted.h"
#include "engine/math/Scalar.h"
#include "monetization/iap/IIAPView.h"
#include "progression/dailytasks/DailyTaskViewItem.h"
#include "progression/dailytasks/IDailyTasksManager.h"
#include "progression/dailytasks/IDailyTasksView.h"
#include "quests/rewardui/SingleItemView.h"
#include "services/panelmanager/ReturnableView.h"
#include "services/storage/IStorageManager.h"
#include "services/timemanager/ITimeManager.h"
#include "services/timer/UITimer.h"
#include "services/yesno/IYesNoView.h"
#include "ui/menu/IMainUIView.h"

namespace Vontra::Zan::Global::DailyTasks {

/// Five things to do today, and a reward for whoever does them all.
class DailyTasksView final : public ReturnableView, public virtual IDailyTasksView {
    COMPONENT()

    Inject<IDailyTasksManager> dailyTasksManager;
    Inject<IMainUIView> mainUIView;
    Inject<IYesNoView> yesNoView;
    Inject<IIAPView> iapView;
    Inject<Storage::IStorageManager> storageManager;
    Inject<ILocalizationManager> localizationManager;
    Inject<ITimeManager> timeManager;

    Ref<Rows> PART(contentPlace);
    Ref<Rows> PART(totalRewardsPlace);
    Ref<Bar> PART(totalProgressSlider);
    Ref<Text> PART(totalProgressText);
    Ref<Object> PART(totalHiglighterImage);
    Ref<Button> PART(getTotalRewardsButton);
    Ref<UITimer> PART(dayTimer);

    const TypeList* PostResolveDependency() const override { return Dependencies<IDailyTasksManager>(); }
    void PostResolved() override {
        ReturnableView::PostResolved();
        dailyTasksManager->AddListener<DailyTasksChangedEvent>(On<&DailyTasksView::OnDailyTaskChanged>(this));
        dailyTasksManager->AddListener<DailyTasksChangeCountEvent>(On<&DailyTasksView::OnCountChanged>(this));
    }
    void OnDailyTaskChanged() {
        if (IsActive()) RepaintTasks();
    }

    void OnCountChanged(const DailyTasksEventParametrs& counts) {
        mainUIView->SetDailyTaskCount(counts.RewardReadyCount);
    }

    bool IsCanOpen() const override { return dailyTasksManager->IsTasksInited(); }
    void Open() override {
        if (!IsCanOpen()) return;
        ReturnableView::Open();
        dailyTasksManager->DailyTasksViewOnOpen();
        RepaintTasks();
    }

    // -- What is seen

    void OnFrame() override {
        const std::optional<TimeSpan> left = timeManager->TimeToNextDay();
        dayTimer->InternetConnection(left.has_value());
        if (left) dayTimer->DrawTimer(left->TotalSeconds());
    }

    struct Row {
        int index;
        DailyTaskViewInfo info;
    };
    /// What he can take comes first, then what is nearly done, and last what he has taken.
    static int WeightOf(const Row& row) {
        if (row.info.IsCanTakeReward) return 200;
        return row.info.IsFinished ? -1 : RoundToInt(row.info.Progress * 100);
    }
    void RepaintTasks() {
        std::vector<Row> rows;
        for (int i = 0; i < dailyTasksManager->GetDailyTasksCount(); ++i) {
            rows.push_back({i, dailyTasksManager->GetDailyTaskViewInfoAtIndex(i)});
        }
        std::ranges::stable_sort(rows, std::greater(), WeightOf);
        contentPlace->Show<DailyTaskViewItem>(rows, [this](DailyTaskViewItem& item, const Row& row, int place) {
            item.Repaint(row.info);
            item.OnClick([this, index = row.index] { TakeReward(index); },
                         [this, index = row.index] { ChangeTaskClicked(index); });
            if (place == 0) item.TakeFocus();
        });
        RepaintTotalRewardsInfo();
    }
    void RepaintTotalRewardsInfo() {
        totalRewardsPlace->Show<SingleItemView>(
            dailyTasksManager->GetFinishRewards(),
            [](SingleItemView& view, const ItemViewInfo& reward) { view.Setup(reward); });
        const bool isReady = dailyTasksManager->IsCanTakeFinishRewards();
        totalProgressSlider->SetShare(dailyTasksManager->GetOverallProgress());
        totalProgressText->SetText(std::to_string(dailyTasksManager->GetFinishedCount()) + "/" +
                                   std::to_string(dailyTasksManager->GetDailyTasksCount()));
        totalHiglighterImage->SetActive(isReady);
        getTotalRewardsButton->SetInteractable(isReady);
        if (isReady) getTotalRewardsButton->TakeFocus();
    }

    // -- What he does

    void TakeReward(int index) {
        dailyTasksManager->TakeTaskRewardsAtIndex(index);
        RepaintTasks();
    }
    void HANDLER(TakeFinishRewardClick)() {
        dailyTasksManager->TakeFinishRewards();
        RepaintTasks();
    }
    void ChangeTaskClicked(int index) {
        if (dailyTasksManager->IsCanChangeTaskForADS()) return dailyTasksManager->ChangeTaskForADS(index);
        const int price = dailyTasksManager->GetChangeTaskPrice();
        if (storageManager->Gems() < price) return iapView->Open(IAPViewTab::Gems, IAP::CloseAfterBuying::No);
        const std::string question = localizationManager->Translate("You want to spend {0} gems for change task?");
        yesNoView->OpenWithSpecificConfig({
            .FirstButtonConfig = {.ButtonTextKey = "YES",
                                  .IsHighlight = true,
                                  .ClickAction = [this, index] { dailyTasksManager->ChangeTask(index); }},
            .SecondButtonConfig = {.ButtonTextKey = "NO"},
            .MessageKey = Formatted(question, {std::to_string(price)}),
            .NotTranslateMessage = true,
        });
    }
};

}  // namespace Vontra::Zan::Global::DailyTasks
