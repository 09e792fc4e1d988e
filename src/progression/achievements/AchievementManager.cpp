#include <algorithm>
#include <map>

#include "core/Manager.h"
#include "core/extensions/Formatted.h"
#include "core/slowupdate/SlowUpdateProc.h"
#include "engine/objects/Time.h"
#include "monetization/vip/IVIPSubscriptionManager.h"
#include "progression/achievements/IAchievementProgress.h"
#include "progression/achievements/IAchievementsView.h"
#include "progression/experience/IRewardExperience.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/factmanager/IFactManager.h"
#include "services/gamemechanic/IGameMechanicManager.h"
#include "services/localization/ILocalizationManager.h"
#include "services/notifications/IGameNotificationsManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/storage/IStorageManager.h"
#include "services/timemanager/ITimeManager.h"

namespace Vontra::Zan::Global::Achievements {

class AchievementManager final : public Component,
                                 public virtual IAchievementManager,
                                 public virtual IAchievementProgress,
                                 public virtual IPostResolved,
                                 public IGameMechanicRelated {
    COMPONENT()

    static constexpr const char* NotificationKey = "AchievmentNotificationKey";
    static constexpr int NotificationPriority = 60;
    static constexpr float SlowUpdatePeriod = 1;  // s

    Inject<IDatabaseManager> databaseManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<Storage::IStorageManager> storageManager;
    Inject<IVIPSubscriptionManager> vipSubscriptionManager;
    Inject<IRewardExperience> rewardExperience;
    Inject<IGameNotificationsManager> gameNotificationsManager;
    Inject<IFactManager> factManager;
    Inject<ILocalizationManager> localizationManager;
    Inject<ITimeManager> timeManager;
    Inject<IGameMechanicManager> gameMechanicManager;
    Inject<ICanvasManager> canvasManager;
    Inject<IAchievementsView> achievementsView;

    std::vector<BaseAchievement> achievements;
    std::map<AchievementType, int> indexByType;
    std::vector<int> savedInUpdate;  // indices
    SlowUpdateProc saveUpdateProc{[this] { SaveWhatGrows(); }, SlowUpdatePeriod};
    bool mechanicIsActive = false;

    const TypeList* PostResolveDependency() const override {
        return Dependencies<IDatabaseManager, IPreferenceManager, IGameMechanicManager>();
    }
    void PostResolved() override {
        gameMechanicManager->RegisterGameMechanic(GameMechanicType::Achievements, *this);
        for (const AchievementInfo* info : databaseManager->GetAllInfoByType<AchievementInfo>()) Restore(*info);
    }
    void SetMechanicActive(GameMechanicType, bool active) override { mechanicIsActive = active; }

    // -- What is remembered

    static std::string KeyOf(const char* what, const BaseAchievement& achievement) {
        return what + ToText(achievement.GetAchievementType());
    }
    static std::string DateKeyOf(const BaseAchievement& achievement) {
        return KeyOf("AchievementReceiveDate", achievement);
    }
    void Restore(const AchievementInfo& info) {
        const int index = static_cast<int>(achievements.size());
        if (!indexByType.emplace(info.achievementType, index).second) return;
        BaseAchievement& achievement = achievements.emplace_back(info);
        achievement.AddRate(preferenceManager->LoadValue(KeyOf("AchievementRate", achievement), 0.0f));
        achievement.SetRewardLevel(preferenceManager->LoadValue(KeyOf("AchievementRewardLevel", achievement), 0));
        achievement.SetReceivedDate(
            DateTime::FromPacked(preferenceManager->LoadValue(DateKeyOf(achievement), int64_t{0})));
        if (info.saveInUpdate) savedInUpdate.push_back(index);
    }
    void SaveRate(const BaseAchievement& achievement) {
        preferenceManager->SaveValue(KeyOf("AchievementRate", achievement), achievement.GetCurrentRate());
    }
    void OnStep() override {
        if (mechanicIsActive) saveUpdateProc.ProceedOnFixedUpdate(GetTime().Delta());
    }
    void SaveWhatGrows() {
        for (const int index : savedInUpdate) SaveRate(achievements[index]);
    }

    // -- Counting

    void SendEvent(AchievementType type, float count) override {
        if (!mechanicIsActive || count <= 0) return;
        BaseAchievement* const achievement = Find(type);
        if (!achievement || achievement->IsComplete()) return;
        const bool isLevelUp = achievement->AddRate(count);
        if (isLevelUp || !achievement->GetInfo().saveInUpdate) SaveRate(*achievement);
        if (isLevelUp) IncreaseLevel(*achievement);
    }
    void IncreaseLevel(BaseAchievement& achievement) {
        if (achievement.GetReceivedDate() == DateTime::Min()) {
            achievement.SetReceivedDate(timeManager->GetCurrentDateTime());
            preferenceManager->SaveValue(DateKeyOf(achievement), achievement.GetReceivedDate().Packed());
        }
        Notify(achievement.GetInfo());
        factManager->SendEvent(GetAchievment());
        RaiseEvent<AchievementUpgradeEvent>({achievement.GetInfo().icon});
    }

    // -- What he gets

    /// It passes by; the menu counts what waits for him.
    void Notify(const AchievementInfo& info) {
        const std::string text = Formatted(localizationManager->Translate(NotificationKey),
                                           {localizationManager->Translate(info.GetName())});
        const auto show = [this, type = info.achievementType] {
            canvasManager->OpenGlobalView(GlobalView::Achievments);
            achievementsView->OpenAchievement(type);
        };
        GameNotificationParametrs notice(info.icon, text, show, EventContextType::Global, {}, NotificationPriority);
        notice.NeedTranslateText = false;
        notice.RemoveAfterLostFocus = true;
        gameNotificationsManager->RegisterGameNotification(notice);
    }

    std::vector<Reward> CollectReward(AchievementType type) override {
        BaseAchievement* const achievement = Find(type);
        if (!achievement || !achievement->IsRewardAvailable()) return {};
        // What is paid may count for an achievement, this one too: only what waits now is paid, and once.
        const int begin = achievement->GetRewardLevel(), end = achievement->GetCurrentLevel();
        achievement->SetRewardLevel(end);
        preferenceManager->SaveValue(KeyOf("AchievementRewardLevel", *achievement), end);

        std::vector<Reward> collected;
        for (int i = begin; i < end; ++i) Pay(achievement->GetInfo().levels[i], collected);
        return collected;
    }
    void Pay(const AchievementLevel& level, std::vector<Reward>& collected) {
        for (const Reward& reward : level.items) storageManager->GiveReward(reward);
        for (const Reward& reward : level.vipItems) vipSubscriptionManager->AddItemToCache(reward);
        rewardExperience->Add(level.Experience);
        collected.insert(collected.end(), level.items.begin(), level.items.end());
        collected.insert(collected.end(), level.vipItems.begin(), level.vipItems.end());
    }

    const std::vector<BaseAchievement>& GetAchievements() const override { return achievements; }
    const BaseAchievement* FindAchievement(AchievementType type) const override {
        const auto found = indexByType.find(type);
        return found == indexByType.end() ? nullptr : &achievements[found->second];
    }
    BaseAchievement* Find(AchievementType type) { return const_cast<BaseAchievement*>(FindAchievement(type)); }
};

}  // namespace Vontra::Zan::Global::Achievements
