#include <cmath>

#include "core/extensions/Formatted.h"
#include "core/slowupdate/SlowUpdateProc.h"
#include "engine/base/TimeSpan.h"
#include "engine/ui/controls/Button.h"
#include "monetization/ads/IAdsManager.h"
#include "monetization/gemsources/IGemSourcesView.h"
#include "monetization/iap/IIAPUIController.h"
#include "monetization/iap/IIAPView.h"
#include "progression/achievements/IAchievementsView.h"
#include "progression/dailyrewards/IDailyRewardView.h"
#include "progression/dailytasks/IDailyTasksView.h"
#include "services/gamemechanic/IGameMechanicManager.h"
#include "services/localization/ILocalizationManager.h"
#include "services/panelmanager/Screen.h"
#include "services/storage/IStorageManager.h"

namespace Vontra::Zan::Global::GemSources {

class GemSourcesView final : public BaseView, public virtual IGemSourcesView {
    COMPONENT()

    Inject<IGameMechanicManager> gameMechanicManager;
    Inject<ILocalizationManager> localizationManager;
    Inject<Storage::IStorageManager> storageManager;
    Inject<IAdsManager> adsManager;
    Inject<IIAPView> iapView;
    Inject<IIAPUIController> iapUIController;
    Inject<IAchievementsView> achievementsView;
    Inject<IDailyTasksView> dailyTasksView;
    Inject<IDailyRewardView> dailyRewardView;

    Ref<Text> PART(missingText);
    Ref<Button> PART(advert);
    Ref<Text> PART(advertYield);  // or how long he has to wait
    Ref<Button> PART(achievements);
    Ref<Button> PART(dailyTasks);
    Ref<Button> PART(dailyRewards);
    Ref<Object> PART(laterText);  // some of it begins when he has moved in

    int wanted = 0;  // gems; 0: he only asks
    SlowUpdateProc advertSlowUpdate{[this] { ShowAdvert(); }, 1};

    ViewType GetViewType() const override { return ViewType::PopUp; }

    void Open() override { Open(0); }
    void Open(int missing) override {
        if (IsActive()) Close();
        wanted = missing > 0 ? storageManager->Gems() + missing : 0;
        BaseView::Open();
        const bool hasTasks = gameMechanicManager->GetMechanicState(GameMechanicType::DailyTasks);
        const bool hasCalendar = gameMechanicManager->GetMechanicState(GameMechanicType::DailyRewards);
        dailyTasks->SetInteractable(hasTasks && dailyTasksView->IsCanOpen());
        dailyRewards->SetInteractable(hasCalendar);
        laterText->SetActive(!hasTasks || !hasCalendar);
        ShowAdvert();
        (adsManager->IsRewardReady() ? advert : achievements)->TakeFocus();
    }
    /// Also after an advert, which has brought some.
    void OnFocus() override {
        BaseView::OnFocus();
        const int missing = wanted - storageManager->Gems();
        missingText->Owner().SetActive(missing > 0);
        missingText->SetText(Formatted(localizationManager->Translate("{0} more to go"), {std::to_string(missing)}));
    }
    void ShowAdvert() {
        advert->SetInteractable(adsManager->IsRewardReady());
        const float wait = adsManager->GetTimeToReward();
        advertYield->SetIcon(wait > 0 ? "icons/clock" : "icons/gem");
        advertYield->SetText(wait > 0 ? TimeSpan::FromSeconds(std::ceil(wait)).Format("mm:ss")
                                      : std::to_string(iapUIController->GetRewardForAds(IAPViewTab::Gems).Count));
    }
    void OnFrame() override { advertSlowUpdate.ProceedOnFixedUpdate(GetTime().UnscaledDelta()); }

    void HANDLER(CloseClicked)() { Close(); }
    void HANDLER(AdvertClicked)() { iapUIController->AdsClicked(IAPViewTab::Gems); }
    void HANDLER(AchievementsClicked)() { GoTo(*achievementsView); }
    void HANDLER(DailyTasksClicked)() { GoTo(*dailyTasksView); }
    void HANDLER(DailyRewardsClicked)() { GoTo(*dailyRewardView); }
    void GoTo(IView& view) {
        Close();
        if (iapView->IsActive()) iapView->Close();
        if (!view.IsActive()) view.Open();
    }
};

}  // namespace Vontra::Zan::Global::GemSources
