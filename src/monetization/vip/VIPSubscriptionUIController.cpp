#include "core/Manager.h"
#include "engine/objects/Time.h"
#include "monetization/vip/IVIPStorage.h"
#include "monetization/vip/IVIPSubscriptionUIController.h"
#include "monetization/vip/IVIPSubscriptionView.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/panelmanager/BaseUIController.h"
#include "services/panelmanager/IPanelManager.h"
#include "ui/menu/IMenuToolbarView.h"

namespace Vontra::Zan::Global::VIPSubscription {

/// Counts down to the next day while the screen is open, and else reminds him of what waits there.
class VIPSubscriptionUIController final : public BaseUIController, public virtual IVIPSubscriptionUIController {
    COMPONENT()

    static constexpr double StorageRewardAnimateDelay = 300;  // s, unscaled

    Inject<IVIPStorage> vipStorage;
    Inject<IVIPSubscriptionView> vipSubscriptionView;
    Inject<IMenuToolbarView> menuToolbarView;
    Inject<ICanvasManager> canvasManager;
    Inject<IPanelManager> panelManager;

    double refillTime = 0;  // s, unscaled
    double nextStorageRewardAnimateTime = 0;

    void OnOpen() override {
        BaseUIController::OnOpen();
        Refresh();
    }
    void Refresh() {
        const VipSubscriptionInfoForView info = vipStorage->GetInfoForView();
        refillTime = GetTime().UnscaledNow() + info.ChargesTimeLeft.TotalSeconds();
        vipSubscriptionView->SetUp(info);
    }
    void InternetConnectionChanged() override {
        if (IsOpened()) Refresh();
    }
    void GetAllButtonClicked() override {
        vipStorage->CollectStorageItems();
        Refresh();
    }

    void OnFrame() override { IsOpened() ? CountDown() : Remind(); }
    void CountDown() {
        const double left = refillTime - GetTime().UnscaledNow();
        if (left < 0) return Refresh();
        vipSubscriptionView->SetChargesTimer(left);
    }
    void Remind() {
        const double now = GetTime().UnscaledNow();
        if (now <= nextStorageRewardAnimateTime || !canvasManager->IsInGlobalView()) return;
        if (panelManager->IsHaveOpenedPopup() || !vipStorage->ReadyToGetReward()) return;
        for (const ItemViewInfo& item : vipStorage->GetStorageRewardsUI()) {
            menuToolbarView->RewardVisualize(item.Icon, nullptr, RewardType::Default, true, nullptr);
        }
        nextStorageRewardAnimateTime = now + StorageRewardAnimateDelay;
    }
};

}  // namespace Vontra::Zan::Global::VIPSubscription
