#include <algorithm>
#include <cmath>

#include "core/Manager.h"
#include "core/slowupdate/SlowUpdateProc.h"
#include "engine/math/Curve.h"
#include "engine/math/Scalar.h"
#include "npc/brawl/BrawlInfoForView.h"
#include "npc/brawl/IBrawlScoreManager.h"
#include "npc/police/IPoliceManager.h"
#include "services/achievements/IAchievementManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/storage/IStorageManager.h"
#include "ui/hud/ICommonGameUIController.h"
#include "world/area/AreaInfo.h"
#include "world/area/IAreaManager.h"

namespace Vontra::Zan::Mission::BrawlScore {

namespace {

struct BrawlAction {
    std::string FIELD(name);
    int FIELD(Score);
    int FIELD(MoneyReward);
};

struct BrawlTitleMessage {
    std::string FIELD(Text, "", "Text");
    int FIELD(ScoreBorder);
    bool achieved = false;
};

/// What the running brawl has earned.
struct RewardContainer {
    float Money = 0, Reputation = 0;
    std::string Area;  ///< the first one that counted; empty: none yet
    std::string ReputationIcon, MoneyIcon;

    int MoneyCeiled() const { return RoundToInt(std::ceil(Money)); }
    int ReputationCeiled() const { return RoundToInt(std::ceil(Reputation)); }
};

}  // namespace

class BrawlScoreManager final : public Component, public virtual IBrawlScoreManager, public virtual IPostResolved {
    COMPONENT()

    static constexpr const char* BrawlRecord = "BrawlRecord";

    int FIELD(timeToAggressiveAction, 10, "s", {1, 1e4});
    std::vector<BrawlAction> FIELD(brawlActions);
    std::vector<BrawlTitleMessage> FIELD(brawlTitleMessages);
    Curve FIELD(moneyCurve, Curve(1));       ///< by the score
    Curve FIELD(reputationCurve, Curve(1));  ///< by the score

    Inject<Hud::ICommonGameUIController> commonGameUIController;
    Inject<IPoliceManager> policeManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<IAchievementManager> achievementManager;
    Inject<IAreaManager> areaManager;
    Inject<Global::Storage::IStorageManager> storageManager;
    Inject<IDatabaseManager> databaseManager;

    float timeLeft = 0;  // s, in whole steps
    int currentScore = 0, record = 0;
    bool brawlIsActive = false;
    RewardContainer rewardContainer;
    SlowUpdateProc slowUpdate{[this] { SlowUpdate(); }, 1};

    /// The police stop brawls, so they start after this one.
    const TypeList* PostResolveDependency() const override {
        return Dependencies<IDatabaseManager, Hud::ICommonGameUIController>();
    }
    void PostResolved() override { commonGameUIController->EnableBrawlPanel(false); }

    void OnStep() override { slowUpdate.ProceedOnFixedUpdate(GetTime().Delta()); }
    void SlowUpdate() {
        if (brawlIsActive && --timeLeft <= 0) StopBrawl();
    }

    bool BrawlIsActive() const override { return brawlIsActive; }
    float GetTimeLeft() const override { return timeLeft; }
    int GetTimeToAggressiveAction() const override { return timeToAggressiveAction; }
    int GetRecordScore() const override { return record; }

    void OnBrawlAction(const BrawlActionInfo& info) override {
        const int stars = policeManager->CurrentCriminalStars();
        if (stars == 0) return;
        if (!brawlIsActive) StartBrawl();
        const auto action = std::ranges::find(brawlActions, info.ActionName, &BrawlAction::name);
        if (action != brawlActions.end()) Count(*action, info, stars);
        ShowTitle();
        if (currentScore > record) {
            record = currentScore;
            preferenceManager->SaveValue(BrawlRecord, record);
        }
        commonGameUIController->ChangeBrawlScore({currentScore, record, rewardContainer.MoneyIcon,
                                                  rewardContainer.MoneyCeiled(), rewardContainer.ReputationIcon,
                                                  rewardContainer.ReputationCeiled(), timeToAggressiveAction});
    }
    void StartBrawl() {
        brawlIsActive = true;
        currentScore = 0;
        record = preferenceManager->LoadValue(BrawlRecord, 0);
        rewardContainer = {};
        commonGameUIController->EnableBrawlPanel(true);
    }
    void Count(const BrawlAction& action, const BrawlActionInfo& info, int stars) {
        const float factor = 1 + 0.1f * static_cast<float>(stars);
        currentScore += RoundToInt(factor * static_cast<float>(action.Score));
        const auto score = static_cast<float>(currentScore);
        rewardContainer.MoneyIcon = databaseManager->GetInfo<IInfo>(Currencies::Money).GetIcon();
        rewardContainer.Money += moneyCurve.Evaluate(score) * static_cast<float>(action.MoneyReward);
        CountReputation(info, score);
        timeLeft = static_cast<float>(timeToAggressiveAction);
    }
    void CountReputation(const BrawlActionInfo& info, float score) {
        if (info.ReputationArea.empty() || info.ReputationValue == 0) return;
        int room = 0;
        if (rewardContainer.Area.empty() && areaManager->AreaReputationCanBeChanged(info.ReputationArea, room)) {
            rewardContainer.Area = info.ReputationArea;
            rewardContainer.ReputationIcon = areaManager->GetAreaInfoByName(info.ReputationArea).spriteForReward;
        }
        if (rewardContainer.Area != info.ReputationArea) return;
        rewardContainer.Reputation += reputationCurve.Evaluate(score) * static_cast<float>(info.ReputationValue);
    }
    void ShowTitle() {
        for (BrawlTitleMessage& message : brawlTitleMessages) {
            if (message.achieved || message.ScoreBorder >= currentScore) continue;
            message.achieved = true;
            return commonGameUIController->ShowBrawlMessage(message.Text);
        }
    }

    void StopBrawl() override {
        if (!std::exchange(brawlIsActive, false)) return;
        commonGameUIController->EnableBrawlPanel(false);
        achievementManager->SendEvent(AchievementType::CollectBrawlPoints,
                                      static_cast<float>(std::exchange(currentScore, 0)));
        PayReputation();
        PayMoney();
    }
    void PayReputation() {
        const int earned = rewardContainer.ReputationCeiled();
        int room = 0;
        if (rewardContainer.Area.empty() || earned <= 0) return;
        if (!areaManager->AreaReputationCanBeChanged(rewardContainer.Area, room)) return;
        areaManager->ChangeAreaReputation({rewardContainer.Area, std::min(earned, room)}, true);
    }
    void PayMoney() {
        const int earned = rewardContainer.MoneyCeiled();
        if (earned <= 0) return;
        storageManager->GiveReward({Currencies::Money, earned});
        commonGameUIController->CreateInGameMessage(std::to_string(earned), Hud::MessageType::Money,
                                                    rewardContainer.MoneyIcon);
    }
};

}  // namespace Vontra::Zan::Mission::BrawlScore
