#include "monetization/vip/IVIPSubscriptionManager.h"
#include "quests/rewardui/BaseRewardView.h"
#include "quests/rewardui/IGameRewardUIController.h"
#include "quests/rewardui/IGameRewardView.h"
#include "ui/hud/ICommonGameView.h"

namespace Vontra::Zan::Mission::RewardUI {

class GameRewardView final : public BaseRewardView, public virtual IGameRewardView {
    COMPONENT()

    Inject<IGameRewardUIController> gameRewardUiController;
    Inject<ICommonGameView> commonGameView;
    Inject<IVIPSubscriptionManager> vipSubscriptionManager;

    Ref<Button> PART(adsButton);

    void PostResolved() override {
        BaseRewardView::PostResolved();
        adsButton->clicked.Listen(*this, [this] { gameRewardUiController->DoubleRewardClick(); });
    }
    IUIController* GetCurrentController() override { return &*gameRewardUiController; }

    using BaseRewardView::Open;
    void Open(const std::vector<ItemViewInfo>& items, Action<void()> onClose) override {
        BaseRewardView::Open(items, std::move(onClose));
    }
    void OnceLastShows(Action<void()> act) override { BaseRewardView::OnceLastShows(std::move(act)); }
    void ToggleAdsButton(bool show) override { adsButton->Owner().SetActive(show); }
    void DoubleCurrentReward() override {
        for (const Ref<SingleItemView>& each : RewardItemViews) each->DoubleAmount();
    }

    void TakeRewards(bool vip) override {
        for (const Ref<SingleItemView>& each : RewardItemViews) {
            commonGameView->RewardVisualize(each->Icon(), each->Owner(), each->ItemRewardType() == RewardType::Weapon);
        }
        BaseView::Close();
        if (HasVipReward) vipSubscriptionManager->CollectVIPRewards(vip);
    }
};

}  // namespace Vontra::Zan::Mission::RewardUI
