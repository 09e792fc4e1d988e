#include "core/extensions/Formatted.h"
#include "engine/ui/controls/Button.h"
#include "monetization/gemsources/IGemSourcesView.h"
#include "monetization/iap/IIAPView.h"
#include "progression/achievements/IAchievementsView.h"
#include "progression/dailyrewards/IDailyRewardView.h"
#include "progression/dailytasks/IDailyTasksView.h"
#include "services/gamemechanic/IGameMechanicManager.h"
#include "services/localization/ILocalizationManager.h"
#include "services/panelmanager/Screen.h"

namespace Vontra::Zan::Global::GemSources {

class GemSourcesView final : public BaseView, public virtual IGemSourcesView {
    COMPONENT()

    Inject<IGameMechanicManager> gameMechanicManager;
    Inject<ILocalizationManager> localizationManager;
    Inject<IIAPView> iapView;
    Inject<IAchievementsView> achievementsView;
    Inject<IDailyTasksView> dailyTasksView;
    Inject<IDailyRewardView> dailyRewardView;

    Ref<Text> PART(missingText);
    Ref<Button> PART(achievements);
    Ref<Button> PART(dailyTasks);
    Ref<Button> PART(dailyRewards);
    Ref<Object> PART(laterText);  // some of it begins when he has moved in

    ViewType GetViewType() const override { return ViewType::PopUp; }

    void Open() override { Open(0); }
    void Open(int missing) override {
        if (IsActive()) Close();
        BaseView::Open();
        missingText->Owner().SetActive(missing > 0);
        missingText->SetText(Formatted(localizationManager->Translate("{0} more to go"), {std::to_string(missing)}));
        const bool hasTasks = gameMechanicManager->GetMechanicState(GameMechanicType::DailyTasks);
        const bool hasCalendar = gameMechanicManager->GetMechanicState(GameMechanicType::DailyRewards);
        dailyTasks->SetInteractable(hasTasks && dailyTasksView->IsCanOpen());
        dailyRewards->SetInteractable(hasCalendar);
        laterText->SetActive(!hasTasks || !hasCalendar);
        achievements->TakeFocus();
    }

    void HANDLER(CloseClicked)() { Close(); }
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
