#include "quests/rewardui/BaseRewardView.h"

#include <algorithm>

namespace Vontra::Zan::Mission::RewardUI {

void BaseRewardView::PostResolved() {
    BaseView::PostResolved();
    acceptButton->clicked.Listen(*this, [this] { AcceptRewardClick(false); });
    vipButton->clicked.Listen(*this, [this] { AcceptRewardClick(true); });
}

void BaseRewardView::Open(const std::vector<ItemViewInfo>& items, Action<void()> newOnClose) {
    if (items.empty()) return;
    AcceptRewardClick(false);
    for (const Ref<SingleItemView>& view : RewardItemViews) poolManager->ReturnToPool(view.Get());
    RewardItemViews.clear();
    HasVipReward = false;
    onClose = std::move(newOnClose);
    ++openings;

    for (const ItemViewInfo& item : items) {
        if (!item.CutsceneOnly) AddCell(item);
    }
    vipButton->Owner().SetActive(false);
    vipScroll->SetActive(false);
    BaseView::Open();
    acceptButton->TakeFocus();
    if (std::ranges::any_of(items, &ItemViewInfo::NeedRewardCutscene)) ShowCutscene(items);
}

void BaseRewardView::AddCell(const ItemViewInfo& item) {
    auto* const view =
        poolManager->GetFromPool<SingleItemView>(cell, item.IsVipReward ? *vipContentHolder : *contentHolder);
    view->Setup(item);
    if (item.OnClickAction) {
        view->TrySetOnClickAction([this, action = item.OnClickAction] {
            AcceptRewardClick(false);
            action();
        });
    }
    RewardItemViews.emplace_back(view);
    HasVipReward |= item.IsVipReward;
}

/// After the scene of a single thing there is nothing left to be seen of it.
void BaseRewardView::ShowCutscene(const std::vector<ItemViewInfo>& items) {
    rewardCutsceneView->Open(items, [view = Ref<BaseRewardView>(this), opening = openings, isOne = items.size() == 1] {
        if (isOne && view && view->openings == opening) view->AcceptRewardClick(false);
    });
}

void BaseRewardView::AcceptRewardClick(bool vip) {
    if (!IsActive()) return;
    const int opening = openings;
    std::exchange(onClose, {})();
    const bool wasTakenMeanwhile = !IsActive() || openings != opening;  // the callback may open this window again
    if (!wasTakenMeanwhile) TakeRewards(vip);
}

}  // namespace Vontra::Zan::Mission::RewardUI
