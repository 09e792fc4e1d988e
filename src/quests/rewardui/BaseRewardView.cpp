#include "quests/rewardui/BaseRewardView.h"

#include <algorithm>

namespace Vontra::Zan::Mission::RewardUI {

void BaseRewardView::PostResolved() {
    BaseView::PostResolved();
    acceptButton->clicked.Listen(*this, [this] { AcceptRewardClick(false); });
    vipButton->clicked.Listen(*this, [this] { AcceptRewardClick(true); });
}

void BaseRewardView::Open(const std::vector<ItemViewInfo>& items, Action<void()> onClosed, const char* reasonKey) {
    if (items.empty()) return;
    waiting.push_back({items, reasonKey, std::move(onClosed), {}});
    ShowNext();
}

void BaseRewardView::OpenExample() {
    Open({{.Icon = "icons/cash", .Amount = 250, .IsPlural = true},
          {.Icon = "icons/plus", .Amount = 2, .IsPlural = true}},
         {});
}

void BaseRewardView::OnceLastShows(Action<void()> act) {
    if (waiting.empty()) return act();
    waiting.back().onShown = std::move(act);
}

void BaseRewardView::ShowNext() {
    if (IsActive() || waiting.empty() || !CanShow()) return;
    Gift next = std::move(waiting.front());
    waiting.pop_front();
    onClose = std::move(next.onClosed);
    ++openings;

    ShowCells(next.items);
    reason->SetText(next.reasonKey.empty() ? "" : localizationManager->Translate(next.reasonKey));
    vipButton->Owner().SetActive(false);
    vipScroll->SetActive(false);
    BaseView::Open();
    next.onShown();
    if (std::ranges::any_of(next.items, &ItemViewInfo::NeedRewardCutscene)) ShowCutscene(next.items);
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

void BaseRewardView::ClosedByBackButton() {
    BaseView::ClosedByBackButton();
    ShowNext();
}

void BaseRewardView::AcceptRewardClick(bool vip) {
    Take(vip);
    ShowNext();
}

void BaseRewardView::Take(bool vip) {
    if (!IsActive()) return;
    const int opening = openings;
    std::exchange(onClose, {})();
    const bool wasTakenMeanwhile = !IsActive() || openings != opening;  // the callback may close this window
    if (!wasTakenMeanwhile) TakeRewards(vip);
}

}  // namespace Vontra::Zan::Mission::RewardUI
