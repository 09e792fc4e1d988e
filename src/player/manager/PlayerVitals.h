#pragma once

#include <vector>

#include "combat/universaldialing/DamageType.h"
#include "core/Manager.h"
#include "core/numbers/Protected.h"
#include "player/dontdie/IDontDieManager.h"
#include "player/manager/IPlayerVitals.h"
#include "player/manager/PlayerEvents.h"
#include "player/manager/WarningSound.h"
#include "services/achievements/IAchievementManager.h"
#include "services/stats/IStatsManager.h"
#include "services/stats/StatTypes.h"

namespace Vontra::Zan::Mission::Player {

struct StaminaCost {
    StaminaActionType FIELD_AS(actionType, "ActionType");
    float FIELD(Cost);
    std::string FIELD(Stat, StatTypes::None, "StatType");  ///< is added to the cost
};

/// What keeps a share of some damage off the player.
struct DamageReducer {
    std::string FIELD(Stat, StatTypes::None, "StatType");  ///< that share
    std::vector<DamageType> FIELD(DamageTypes);
};

/// The player's health, armour and breath: what takes them, and how they come back.
class PlayerVitals : public virtual IPlayerVitals, public virtual IEventController<PlayerEvent, PlayerEventParametrs> {
    float FIELD(maxArmor, 100, nullptr, {0, 1e6});
    std::vector<StaminaCost> FIELD(staminaConfigs);
    std::vector<DamageReducer> FIELD(damageReducers);

public:
    float GetPlayerHP() const override { return currentHP.GetValue(); }
    float GetPlayerMaxHP() const override { return maxHP.GetValue(); }
    float GetPlayerArmor() const override { return currentArmor.GetValue(); }
    float GetPlayerMaxArmor() const override { return maxArmor; }
    float GetPlayerStamina() const override { return currentStamina.GetValue(); }
    float GetPlayerMaxStamina() const override { return maxStamina.GetValue(); }

    void HealPlayer(float amount) override { ChangeHP(amount, DeathChecks::Allowed); }
    void AddArmor(float amount) override { ChangeArmor(amount); }
    void FreezeHp(bool isFreeze) override { freezeHp = isFreeze; }
    bool IsHpFrozen() const override { return freezeHp; }
    void FreezeStamina(bool isFreeze) override { freezeStamina = isFreeze; }
    bool IsEnoughStaminaForAction(StaminaActionType actionType) const override;
    void ConfirmStaminaAction(StaminaActionType actionType) override;
    bool IsExhausted() const override { return isExhausted; }

protected:
    enum class DeathChecks { Allowed, Forbidden };

    /// Before all others of these.
    void StartVitals(const Time& gameTime);
    void RefreshStats();
    void Regenerate(bool canRegenStamina);
    void ChangeHP(float amount, DeathChecks checks);
    void ChangeArmor(float amount);
    void ChangeStamina(float amount);
    float DamageShare(DamageType type) const;               ///< that gets through to the player
    float DamageShareOf(const std::string& defence) const;  ///< the same, by the stat that keeps it off
    /// His armour takes a part of it.
    void TakeDamage(float damage);
    void SilenceWarnings();

    // The rest of him.
    virtual bool IsSaved() = 0;  ///< something keeps him from dying now
    virtual void Die() = 0;

    Inject<IDontDieManager> dontDieManager;
    Inject<IStatsManager> statsManager;

private:
    float StaminaCostOf(StaminaActionType actionType) const;
    void RaiseHP();
    void RaiseStamina(bool exhausted);

    Inject<IAchievementManager> achievementManager;

    const Time* time = nullptr;
    DoubleProtectedFloat maxHP, maxStamina, currentHP, currentArmor, currentStamina;
    double lastStaminaActionTime = -1e9, lastHitTime = -1e9;  // s
    bool isExhausted = false, freezeHp = false, freezeStamina = false;
    WarningSound lowHealthSound{"Player/HealthLow"}, lowStaminaSound{"Player/StaminaLow"};
};

}  // namespace Vontra::Zan::Mission::Player
