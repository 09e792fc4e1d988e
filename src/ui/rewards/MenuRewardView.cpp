#include <algorithm>

#include "monetization/vip/IVIPSubscriptionManager.h"
#include "progression/lootboxes/ILootboxOpenView.h"
#include "quests/rewardui/BaseRewardView.h"
#include "quests/rewardui/IMenuRewardView.h"
#include "ui/menu/IMenuToolbarView.h"

namespace Vontra::Zan::Global::Rewards {

/// What he takes in the menu flies to where the toolbar counts it.
class MenuRewardView final : public BaseRewardView, public virtual IMenuRewardView {
    COMPONENT()

    static constexpr int MaxVisualizeItemCount = 10;

    Inject<IMenuToolbarView> menuToolbarView;
    Inject<IVIPSubscriptionManager> vipSubscriptionManager;
    Inject<Lootboxes::ILootboxOpenView> lootboxOpenView;

    void PostResolved() override {
        BaseRewardView::PostResolved();
        lootboxOpenView->closed.Listen(*this, [this] { ShowNext(); });
    }
    bool CanShow() const override { return !lootboxOpenView->IsActive(); }

    using BaseRewardView::Open;
    void Open(const std::vector<ItemViewInfo>& items, Action<void()> onClose) override {
        BaseRewardView::Open(items, std::move(onClose));
    }
    void OpenWithReason(const char* reasonKey, const std::vector<ItemViewInfo>& items) override {
        BaseRewardView::Open(items, {}, reasonKey);
    }

    void TakeRewards(bool vip) override {
        const bool getsVipRewards = HasVipReward && vipSubscriptionManager->CollectVIPRewards(vip);
        int flying = 0;
        for (const Ref<SingleItemView>& each : RewardItemViews) {
            if (each->VipReward() && !getsVipRewards) continue;
            if (++flying > MaxVisualizeItemCount) break;
            menuToolbarView->RewardVisualize(each->Icon(), &each->Owner(), each->ItemRewardType(), false, nullptr);
        }
        BaseView::Close();
    }
};

}  // namespace Vontra::Zan::Global::Rewards
