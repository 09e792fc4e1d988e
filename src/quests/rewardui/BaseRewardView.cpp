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
    onClose = std::move(newOnClose);
    ++openings;

    ShowCells(items);
    vipButton->Owner().SetActive(false);
    vipScroll->SetActive(false);
    BaseView::Open();
    if (std::ranges::any_of(items, &ItemViewInfo::NeedRewardCutscene)) ShowCutscene(items);
}

/// Also when the scene or an advert over it ends.
void BaseRewardView::OnFocus() {
    BaseView::OnFocus();
    acceptButton->TakeFocus();
}

void BaseRewardView::ShowCells(const std::vector<ItemViewInfo>& items) {
    RewardItemViews.clear();
    HasVipReward = false;
    for (const bool areVip : {false, true}) {
        const auto isHere = [=](const ItemViewInfo& item) { return !item.CutsceneOnly && item.IsVipReward == areVip; };
        Rows& holder = areVip ? *vipContentHolder : *contentHolder;
        holder.Show<SingleItemView>(items | std::views::filter(isHere),
                                    [this](SingleItemView& view, const ItemViewInfo& item) { ShowCell(view, item); });
    }
}

void BaseRewardView::ShowCell(SingleItemView& view, const ItemViewInfo& item) {
    view.Setup(item);
    if (item.OnClickAction) {
        view.TrySetOnClickAction([this, action = item.OnClickAction] {
            AcceptRewardClick(false);
            action();
        });
    }
    RewardItemViews.emplace_back(&view);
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
