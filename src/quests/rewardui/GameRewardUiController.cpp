#include "core/Manager.h"
#include "monetization/ads/IAdsManager.h"
#include "quests/questmanager/IQuestManager.h"
#include "quests/rewardui/IGameRewardUIController.h"
#include "quests/rewardui/IGameRewardView.h"
#include "services/panelmanager/BaseUIController.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/storage/Reward.h"
#include "services/timescale/ITimeScaleManager.h"
#include "services/timetracking/IGameplayTrackingManager.h"
#include "ui/hud/ICommonGameView.h"

namespace Vontra::Zan::Mission::RewardUI {

class GameRewardUiController final : public BaseUIController,
                                     public virtual IGameRewardUIController,
                                     public ITimeScaleChanger {
    COMPONENT()

    Inject<ITimeScaleManager> timeScaleManager;
    Inject<ICommonGameView> commonGameView;
    Inject<IGameRewardView> gameRewardView;
    Inject<IAdsManager> adsManager;
    Inject<IGameplayTrackingManager> gameplayTrackingManager;
    Inject<IQuestManager> questManager;
    Inject<IPreferenceManager> preferenceManager;

    std::vector<Reward> rewards;  // that an advert doubles

    void OnOpen() override {
        BaseUIController::OnOpen();
        timeScaleManager->Pause(*this);
        commonGameView->Close();
        rewards.clear();
        gameRewardView->ToggleAdsButton(false);
    }
    void OnClose() override {
        BaseUIController::OnClose();
        commonGameView->Open();
        timeScaleManager->Resume(*this);
        constexpr const char* RewardCountForRateUs = "RewardCountForRateUs";
        preferenceManager->SaveValue(RewardCountForRateUs, preferenceManager->LoadValue(RewardCountForRateUs, 0) + 1);
    }

    void SetRewardForDouble(const std::vector<Reward>& rewardsForDouble) override {
        gameRewardView->OnceLastShows([this, rewardsForDouble] {
            rewards = rewardsForDouble;
            gameRewardView->ToggleAdsButton(adsManager->IsRewardReady());
        });
    }
    void DoubleRewardClick() override {
        gameRewardView->ToggleAdsButton(false);
        if (rewards.empty() || !adsManager->IsRewardReady()) return;
        gameplayTrackingManager->TrackEvent(TrackingId::AdsDoubleReward, 1);
        adsManager->RunRewardAds([self = Ref<GameRewardUiController>(this)](AdsResult result) {
            if (self && result == AdsResult::Finished) self->Double();
        });
    }
    void Double() {
        if (rewards.empty()) return;
        gameRewardView->DoubleCurrentReward();
        questManager->GiveRewardItemsForQuest(std::exchange(rewards, {}));
    }
};

}  // namespace Vontra::Zan::Mission::RewardUI
