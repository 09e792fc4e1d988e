#include "progression/dailyrewards/DayRewardsContainerUIItem.h"

#include "engine/ui/layout/LayoutElement.h"
#include "quests/rewardui/SingleItemView.h"

namespace Vontra::Zan::Global::DailyRewards {

void DayRewardsContainerUIItem::SetItem(const DayRewards& day) {
    const auto count = static_cast<float>(day.Rewards.size());
    FindComponent<LayoutElement>(Owner())->SetPreferred({rewardWidth * count + spacing * (count - 1), 0});
    dayText->SetText(day.Title);
    acceptedMark->SetActive(day.IsAccepted);
    nonAcceptedBackground->SetActive(day.IsCurrent);
    currentDayBackground->SetActive(day.IsCurrent);
    rewardListPlace->Show<SingleItemView>(day.Rewards,
                                          [](SingleItemView& view, const ItemViewInfo& reward) { view.Setup(reward); });
}

}  // namespace Vontra::Zan::Global::DailyRewards
