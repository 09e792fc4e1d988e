#include <stdexcept>

#include "core/Manager.h"
#include "core/extensions/Formatted.h"
#include "core/numbers/Protected.h"
#include "core/runtimeid/RuntimeID.h"
#include "engine/math/Curve.h"
#include "engine/objects/World.h"
#include "player/exp/IExpManager.h"
#include "services/achievements/IAchievementManager.h"
#include "services/localization/ILocalizationManager.h"
#include "services/notifications/IGameNotificationsManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/secrets/Secrets.h"
#include "services/storage/IStorageManager.h"

namespace Vontra::Zan::Mission::Player::ExpManager {

namespace {

struct ExperienceGainEventInfo {
    int FIELD(PlayerLevelRequirement);
    ExperienceGainEventType FIELD(eventType);
    float FIELD(BaseExperience);
    float FIELD(AdditionalExperiencePercent);  ///< of the base, for each level of the player
};

}  // namespace

class ExpManager final : public Component, public virtual IExpManager, public virtual IPostResolved {
    COMPONENT()

    static constexpr const char* PlayerExperience = "PlayerExperience";

    Curve FIELD(expToLevelCurve);
    int FIELD(skillPointsPerLevel, 5);
    std::vector<ExperienceGainEventInfo> FIELD(expGainInfos);
    std::string FIELD(iconForNotification, "", "Drawing");

    Inject<IStorageManager> storageManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<IAchievementManager> achievementManager;
    Inject<IGameNotificationsManager> gameNotificationsManager;
    Inject<ILocalizationManager> localizationManager;
    Inject<IRuntimeGeneratorID> runtimeGeneratorID;

    ProtectedInt currentLevel;
    ProtectedFloat currentExp;
    int idForNotification = 0;

    void PostResolved() override {
        idForNotification = runtimeGeneratorID->GetUniqueID();
        const XorKey key(Global::Secrets::Secrets::Read(GetWorld().GetFiles()).storageMask);
        currentLevel = ProtectedInt(storageManager->Lvl(), key);
        currentExp = preferenceManager->LoadValue(PlayerExperience, ProtectedFloat(0, key));
        currentExp.SetKey(key);
        if (currentLevel == 0 && currentExp == 0) SetLevel(LevelFor(0));
    }

    int LevelFor(float experience) const { return static_cast<int>(expToLevelCurve.Evaluate(experience)); }
    void SetLevel(int level) {
        currentLevel.SetValue(level);
        storageManager->SetItemCount(IStorageManager::Level, level);
    }

    int GetCurrentLevel() const override { return currentLevel.GetValue(); }
    float GetLevelProgress() const override {
        return expToLevelCurve.Evaluate(currentExp.GetValue()) - static_cast<float>(GetCurrentLevel());
    }

    void AddExperience(ExperienceGainEventType expEventType) override {
        const ExperienceGainEventInfo* best = nullptr;
        for (const ExperienceGainEventInfo& info : expGainInfos) {
            const bool applies = info.eventType == expEventType && info.PlayerLevelRequirement <= GetCurrentLevel();
            if (applies && (!best || info.PlayerLevelRequirement > best->PlayerLevelRequirement)) best = &info;
        }
        if (!best) {
            throw std::runtime_error("Can not find experience gain info: '" + ToText(expEventType) +
                                     "' for player level: '" + std::to_string(GetCurrentLevel()) + "'.");
        }
        const float forLevels = best->AdditionalExperiencePercent * static_cast<float>(GetCurrentLevel());
        AddExperience(best->BaseExperience * (1 + forLevels));
    }
    void AddExperience(float value) override {
        currentExp = currentExp + value;
        preferenceManager->SaveValue(PlayerExperience, currentExp);
        CheckLevel();
        PlayerEventParametrs parametrs;
        parametrs.ExpParametrs = {GetLevelProgress()};
        RaiseEvent<PlayerAddExpEvent>(parametrs);
    }

    void CheckLevel() {
        const int newLevel = LevelFor(currentExp.GetValue());
        const int gain = newLevel - GetCurrentLevel();
        if (gain <= 0) return;
        storageManager->ChangeItemCount(Currencies::SkillPoints, gain * skillPointsPerLevel);
        PlayerEventParametrs parametrs;
        parametrs.LevelParametrs = {GetCurrentLevel(), newLevel};
        RaiseEvent<PlayerLevelUpEvent>(parametrs);
        SetLevel(newLevel);
        achievementManager->SendEvent(AchievementType::LevelUp, static_cast<float>(gain));
        Notify(newLevel);
    }
    void Notify(int level) {
        constexpr int Priority = 50;
        GameNotificationParametrs notice(
            iconForNotification,
            Formatted(localizationManager->Translate("LevelUpNotification"), {std::to_string(level)}),
            EventContextType::Scene, Priority);
        notice.ID = idForNotification;
        notice.NeedTranslateText = false;
        notice.RemoveAfterLostFocus = true;  // he has nothing to do about it
        gameNotificationsManager->RegisterGameNotification(std::move(notice));
    }
};

}  // namespace Vontra::Zan::Mission::Player::ExpManager
