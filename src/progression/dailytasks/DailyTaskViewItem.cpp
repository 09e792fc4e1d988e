#include "progression/dailytasks/DailyTaskViewItem.h"

#include <algorithm>

#include "quests/rewardui/SingleItemView.h"

namespace Vontra::Zan::Global::DailyTasks {

void DailyTaskViewItem::Repaint(const DailyTaskViewInfo& info) {
    iconImage->SetDrawing(info.Icon);
    descriptionText->SetText(info.Description);
    subDescriptionText->SetText(info.SubDescription);
    progressSlider->SetShare(info.Progress);
    progressText->SetText(info.ProgressText);
    difficultText->SetText(localizationManager->Translate(ToText(info.Difficult)));
    const auto color = std::ranges::find(difficultColors, info.Difficult, &DifficultColor::Difficult);
    if (color != difficultColors.end()) difficultText->SetColor(color->Color);
    rewardsPlace->Show<SingleItemView>(info.Rewards,
                                       [](SingleItemView& view, const ItemViewInfo& reward) { view.Setup(reward); });

    highlighterImage->SetActive(info.IsCanTakeReward);
    getRewardButton->Owner().SetActive(info.IsCanTakeReward);
    rewardTakenIcon->SetActive(info.IsFinished && !info.IsCanTakeReward);
    changeTaskButton->Owner().SetActive(!info.IsFinished);
}

/// An advert that pays for another task may come while he looks.
void DailyTaskViewItem::OnFrame() {
    const bool isForADS = dailyTasksManager->IsCanChangeTaskForADS();
    changePrice->SetIcon(dailyTasksManager->GetChangeTaskSprite());
    changePrice->SetText(isForADS ? "" : std::to_string(dailyTasksManager->GetChangeTaskPrice()));
}

void DailyTaskViewItem::OnClick(Action<void()> takeReward, Action<void()> changeTask) {
    getRewardButton->clicked.ListenAnew(*this, std::move(takeReward));
    changeTaskButton->clicked.ListenAnew(*this, std::move(changeTask));
}

void DailyTaskViewItem::TakeFocus() {
    for (const Ref<Button>& button : {getRewardButton, changeTaskButton}) {
        if (button->Owner().IsActive()) return button->TakeFocus();
    }
}

}  // namespace Vontra::Zan::Global::DailyTasks
