#include "core/slowupdate/SlowUpdateProc.h"
#include "engine/ui/controls/Button.h"
#include "monetization/iap/ManagedIAPInfo.h"
#include "monetization/iap/PackLines.h"
#include "monetization/limitedoffer/ILimitedOfferUIController.h"
#include "monetization/limitedoffer/ILimitedOfferView.h"
#include "services/items/ItemInfo.h"
#include "services/items/ItemViewInfo.h"
#include "services/localization/ILocalizationManager.h"
#include "services/panelmanager/Screen.h"
#include "services/storage/IStorageManager.h"
#include "services/timemanager/ITimeManager.h"

namespace Vontra::Zan::Mission::LimitedOffer {

class LimitedOfferView final : public BaseView, public virtual ILimitedOfferView {
    COMPONENT()

    static constexpr float TimerRepaintPeriod = 0.5f;  // s

    Inject<ILimitedOfferUIController> controller;
    Inject<ITimeManager> timeManager;
    Inject<ILocalizationManager> localizationManager;
    Inject<IStorageManager> storageManager;

    Ref<Image> PART(iapImage);
    Ref<PackLines> PART(packRewardsParent);
    Ref<Text> PART(priceText);
    Ref<Text> PART(timerText);
    Ref<Button> PART(leave);

    DateTime expireTime;  // local
    SlowUpdateProc timerSlowUpdate{[this] { RepaintTimer(); }, TimerRepaintPeriod};

    ViewType GetViewType() const override { return ViewType::PopUp; }
    IUIController* GetCurrentController() override { return &*controller; }

    void OpenExample() override {
        SingleIAP pack;
        pack.ContentBigSprite = "goods/pack";
        pack.Reward.RewardList = {{Currencies::Money, 3600}, {ItemNames::SmallMedkit, 5}};
        pack.UseGemPrice = true;
        Open();
        ShowIAP({&pack, "48", "", "", timeManager->GetCurrentDateTime() + TimeSpan::FromDays(3)});
    }
    void ShowIAP(const ManagedIAPInfo& info) override {
        priceText->SetText(info.Price);
        priceText->SetIcon(info.PriceIcon());
        iapImage->SetDrawing(info.ContentBigSprite());
        packRewardsParent->Show(storageManager->GetUIRewardItems(info.GetRewardList().RewardList));
        expireTime = info.ExpireTime;
        leave->TakeFocus();  // it comes unasked
        RepaintTimer();
    }
    void RepaintTimer() {
        const TimeSpan left = expireTime - timeManager->GetCurrentDateTime();
        if (left >= TimeSpan()) {
            timerText->SetText(left.Format(localizationManager->Translate("Days and time")));
        } else if (!controller->IsBuying()) {
            Close();
        }
    }
    void OnFrame() override {
        if (IsActive()) timerSlowUpdate.ProceedOnFixedUpdate(GetTime().UnscaledDelta());
    }

    void HANDLER(CloseClicked)() { Close(); }
    void HANDLER(OnBuyClicked)() { controller->Buy(); }
};

}  // namespace Vontra::Zan::Mission::LimitedOffer
