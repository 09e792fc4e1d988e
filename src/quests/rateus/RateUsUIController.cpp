#include <algorithm>
#include <optional>

#include "combat/battlefield/IBattlefieldManager.h"
#include "core/Manager.h"
#include "core/slowupdate/SlowUpdateProc.h"
#include "engine/platform/device/Device.h"
#include "monetization/ads/IAdsManager.h"
#include "player/manager/IPlayerManager.h"
#include "quests/questmanager/IQuestManager.h"
#include "quests/rateus/IRateUsAnswers.h"
#include "quests/rateus/IRateUsManager.h"
#include "quests/rateus/IRateUsUIController.h"
#include "quests/rateus/IRateUsView.h"
#include "quests/rewardui/IGameRewardView.h"
#include "services/analytics/IAnalyticsManager.h"
#include "services/loading/ILoadingView.h"
#include "services/panelmanager/BaseUIController.h"
#include "services/storage/IStorageManager.h"
#include "services/timescale/ITimeScaleManager.h"
#include "services/tutorial/ITutorialManager.h"

namespace Vontra::Zan::Mission::RateUs {

namespace {

/// For addresses, in which everything else means something.
std::string Escaped(const std::string& text) {
    std::string escaped;
    for (const unsigned char letter : text) {
        const bool isPlain =
            letter < 128 && (std::isalnum(letter) || std::string("-._~").find(letter) != std::string::npos);
        constexpr const char* Digits = "0123456789ABCDEF";
        if (isPlain) {
            escaped += static_cast<char>(letter);
        } else {
            escaped += {'%', Digits[letter / 16], Digits[letter % 16]};
        }
    }
    return escaped;
}

}  // namespace

/// Only where there is a store that he can rate it in.
class RateUsUIController final : public BaseUIController,
                                 public virtual IRateUsUIController,
                                 public virtual IRateUsAnswers,
                                 public virtual ITimeScaleChanger,
                                 public virtual IPostResolved {
    COMPONENT()

    static constexpr float RateUsDefaultShowSeconds = 420, RateUsMinPauseSeconds = 120;  // unscaled
    static constexpr float TimerInterval = 5, AdditionalPause = 5;                       // s, unscaled

    std::string FIELD(iconForGems, "", "Drawing");
    int FIELD(gemsForReward, 5, nullptr, {0, 1e4});
    int FIELD(questsCompletedInRow, 3, nullptr, {1, 100});  ///< that bring the question forward
    std::vector<std::string> FIELD(ignoredQuests);          ///< don't count

    Inject<ITimeScaleManager> timeScaleManager;
    Inject<IRateUsView> rateUsView;
    Inject<IAnalyticsManager> analyticsManager;
    Inject<IAdsManager> adsManager;
    Inject<ITutorialManager> tutorialManager;
    Inject<IGameRewardView> gameRewardView;
    Inject<IStorageManager> storageManager;
    Inject<IRateUsManager> rateUsManager;
    Inject<IPlayerManager> playerManager;
    Inject<IQuestManager> questManager;
    Inject<IBattlefieldManager> battlefieldManager;
    Inject<ILoadingView> loadingView;
    Inject<Device> device;

    SlowUpdateProc slowUpdateProc{[this] { Check(); }, TimerInterval};
    bool needShowRateUs = false;
    bool needAfterQuest = false;  // enough of them are completed
    bool hasLock = false;         // the next chance is let go by: he has just been busy
    double lastTimerUpdate = 0;   // s, unscaled
    float extraTimer = 0;         // s, since he has come back to the game

    const TypeList* PostResolveDependency() const override { return Dependencies<>(); }  // the quests have it
    void PostResolved() override {
        needShowRateUs = rateUsManager->NeedShowRateUs();
        lastTimerUpdate = Now();
        const auto wait = [this] { extraTimer = AdditionalPause; };
        device->leftSignal.Listen(*this, wait);
    }
    void OnFrame() override {
        if (needShowRateUs) slowUpdateProc.ProceedOnFixedUpdate(GetTime().UnscaledDelta());
    }
    double Now() const { return GetTime().UnscaledNow(); }

    void Check() {
        const double now = Now();
        const float passed = static_cast<float>(now - std::exchange(lastTimerUpdate, now));
        if (!IsFree(now, passed)) {
            hasLock = true;
            return;
        }
        const double elapsed = now - rateUsManager->LastShowTime();
        const bool hasStore = !device->Application().storePage.empty() && device->IsNetworkReachable();
        const bool isDue = elapsed >= RateUsDefaultShowSeconds;
        const bool isEarly = elapsed >= RateUsMinPauseSeconds || rateUsManager->HasFirstOpenRateUs();
        if (hasStore && (isDue || (needAfterQuest && isEarly))) {
            TryToOpen();
        } else if (isDue) {
            hasLock = true;
        }
    }
    /// Nothing else asks for his attention.
    bool IsFree(double now, float passed) {
        if (tutorialManager->IsTutorialActive()) {
            rateUsManager->SetLastShowTime(now);
            return false;
        }
        if (loadingView->IsActive()) {  // that isn't play
            const double later = rateUsManager->LastShowTime() + std::min(passed, AdditionalPause);
            rateUsManager->SetLastShowTime(std::min(later, now));
            return false;
        }
        if (GetTime().Scale() < 1 || rateUsView->IsActive()) return false;
        if (extraTimer > 0) {
            extraTimer -= passed;
            return false;
        }
        const bool isInTrouble = battlefieldManager->GetBattlefieldsCount() > 0;  // a fight, or a chase
        return !isInTrouble && !questManager->IsQuestActive() && playerManager->IsAlive();
    }
    void TryToOpen() {
        if (std::exchange(hasLock, false)) return;
        rateUsManager->SetCompletedQuests(0);
        needAfterQuest = false;
        rateUsManager->SetFirstOpenRateUs();
        rateUsView->Open();
    }
    void QuestComplete(const std::string& questName) override {
        if (!needShowRateUs || std::ranges::find(ignoredQuests, questName) != ignoredQuests.end()) return;
        const int count = rateUsManager->GetCompletedQuests() + 1;
        rateUsManager->SetCompletedQuests(count);
        needAfterQuest |= count >= questsCompletedInRow;
    }

    // However it closes, he is left alone for a while.
    void OnOpen() override {
        BaseUIController::OnOpen();
        timeScaleManager->Pause(*this);
        Tell("start");
    }
    void OnClose() override {
        if (IsOpened()) timeScaleManager->Resume(*this);
        BaseUIController::OnClose();
        rateUsManager->SetLastShowTime(Now());
    }

    int GetGemsReward() const override { return gemsForReward; }
    void RateUsOnButtonClick() override {
        device->OpenAddress("market://details?id=" + device->Application().id);
        TellStars();
        CloseWithReward();
    }
    void SendRateUsEvent(EventRateUs reason) override {
        switch (reason) {
            case EventRateUs::None:
                break;
            case EventRateUs::Lags:
                Tell("lags");
                break;
            case EventRateUs::ManyAds:
                Tell("ads");
                break;
            case EventRateUs::Bugs:
                Tell("bugs");
                break;
            case EventRateUs::Other:
                Tell("other");
                break;
        }
        TellStars();
        CloseWithReward();
    }
    void SendComment(const std::string& comment) override {
        const ApplicationInfo& program = device->Application();
        device->OpenAddress("mailto:" + program.feedbackAddress + "?subject=" + Escaped(program.name) +
                            "&body=" + Escaped(comment));
        Postpone("close");
    }
    void RememberLaterOnButtonClick() override { Postpone("close"); }
    void CloseCommentPanel() override { Postpone("closeonq"); }

    void Postpone(const std::string& answer) {
        rateUsView->Close();
        Tell(answer);
        if (adsManager->IsInterstitialReady()) adsManager->ShowInterstitial();
    }
    void CloseWithReward() {
        rateUsManager->SetAnswered();
        needShowRateUs = false;
        rateUsView->Close();
        storageManager->ChangeItemCount(Currencies::Gems, gemsForReward, Saving::AtOnce);
        ItemViewInfo gems;
        gems.Icon = iconForGems;
        gems.Amount = gemsForReward;
        gems.IsPlural = true;
        gameRewardView->Open({gems}, {});
    }
    void Tell(const std::string& what) { analyticsManager->SendEvent(AnalyticsEventType::RateUs, what); }
    void TellStars() { Tell(std::to_string(rateUsView->GetRate()) + "star"); }
};

}  // namespace Vontra::Zan::Mission::RateUs
