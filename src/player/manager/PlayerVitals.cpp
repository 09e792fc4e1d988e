#include "player/manager/PlayerVitals.h"

#include <algorithm>
#include <stdexcept>

#include "engine/math/Scalar.h"
#include "engine/objects/Time.h"

namespace Vontra::Zan::Mission::Player {

namespace {

constexpr float DefaultMaxHP = 100, DefaultMaxStamina = 100;
constexpr float DefaultArmorDamageAbsorb = 0.3f;
constexpr float DamageToArmorReducer = 3;
constexpr double IdleTimeForRestoreStamina = 2, IdleTimeForRestoreHP = 2;  // s
constexpr float StaminaForExhausted = 0.2f;
constexpr float LowHealth = 0.2f, LowStamina = 0.2f;  // of the most there can be

/// Keeps the share that he had; from nothing it becomes all.
void Rescale(DoubleProtectedFloat& current, DoubleProtectedFloat& max, float newMax) {
    const float share = max.GetValue() > 0 ? current.GetValue() / max.GetValue() : 1;
    max.SetValue(newMax);
    current.SetValue(share * newMax);
}

}  // namespace

void PlayerVitals::StartVitals(const Time& gameTime) {
    time = &gameTime;
    RefreshStats();
}

void PlayerVitals::RefreshStats() {
    Rescale(currentHP, maxHP, statsManager->GetStatValue(StatTypes::MaxHP) + DefaultMaxHP);
    RaiseHP();
    Rescale(currentStamina, maxStamina, statsManager->GetStatValue(StatTypes::MaxStamina) + DefaultMaxStamina);
    RaiseStamina(false);
}

void PlayerVitals::Regenerate(bool canRegenStamina) {
    const double now = time->Now();
    const float delta = time->Delta();
    if (currentStamina != maxStamina && canRegenStamina && now - lastStaminaActionTime > IdleTimeForRestoreStamina) {
        ChangeStamina(statsManager->GetStatValue(StatTypes::StaminaRegen) * delta);
    }
    if (currentHP != maxHP && now - lastHitTime > IdleTimeForRestoreHP) {
        ChangeHP(statsManager->GetStatValue(StatTypes::HPRegen) * delta, DeathChecks::Allowed);
    }
}

float PlayerVitals::StaminaCostOf(StaminaActionType actionType) const {
    const auto config = std::find_if(staminaConfigs.begin(), staminaConfigs.end(),
                                     [&](const StaminaCost& each) { return each.actionType == actionType; });
    if (config == staminaConfigs.end()) {
        throw std::runtime_error("Not found stamina config for action '" + ToText(actionType) + "'");
    }
    return Max(0, config->Cost + statsManager->GetOptionalStatValue(config->Stat));
}

bool PlayerVitals::IsEnoughStaminaForAction(StaminaActionType actionType) const {
    return !isExhausted && currentStamina.GetValue() >= StaminaCostOf(actionType);
}

void PlayerVitals::ConfirmStaminaAction(StaminaActionType actionType) {
    ChangeStamina(-StaminaCostOf(actionType));
    lastStaminaActionTime = time->Now();
    if (actionType == StaminaActionType::Jump) achievementManager->SendEvent(AchievementType::Jumping, 1);
}

void PlayerVitals::ChangeStamina(float amount) {
    const float max = maxStamina.GetValue();
    currentStamina.SetValue(Clamp(currentStamina.GetValue() + (freezeStamina ? 0 : amount), 0.0f, max));
    const float stamina = currentStamina.GetValue();
    if (stamina < StaminaForExhausted) {
        isExhausted = true;
        lowStaminaSound.Start();
    }
    if (isExhausted && stamina > LowStamina * max) {
        isExhausted = false;
        lowStaminaSound.Stop();
    }
    RaiseStamina(isExhausted);
}

void PlayerVitals::ChangeArmor(float amount) {
    currentArmor.SetValue(Clamp(currentArmor.GetValue() + amount, 0.0f, maxArmor));
    PlayerEventParametrs parametrs;
    parametrs.ArmorParametrs = {currentArmor.GetValue()};
    RaiseEvent<PlayerArmorChangeEvent>(parametrs);
}

float PlayerVitals::DamageShare(DamageType type) const {
    for (const DamageReducer& reducer : damageReducers) {
        const auto& types = reducer.DamageTypes;
        if (std::find(types.begin(), types.end(), type) != types.end())
            return 1 - statsManager->GetOptionalStatValue(reducer.Stat);
    }
    return 1;
}

float PlayerVitals::DamageShareOf(const std::string& defence) const {
    const bool isReduced = std::any_of(damageReducers.begin(), damageReducers.end(),
                                       [&](const DamageReducer& reducer) { return reducer.Stat == defence; });
    return isReduced ? 1 - statsManager->GetOptionalStatValue(defence) : 1;
}

void PlayerVitals::TakeDamage(float damage) {
    const float armor = currentArmor.GetValue();
    float healthDamage = damage, armorDamage = 0;
    if (armor > 0) {
        const float absorbed = (statsManager->GetStatValue(StatTypes::ArmorPower) + DefaultArmorDamageAbsorb) * damage;
        armorDamage = absorbed / DamageToArmorReducer;
        healthDamage = damage - absorbed + Max(0, armorDamage - armor) * DamageToArmorReducer;
    }
    ChangeArmor(-armorDamage);
    ChangeHP(-healthDamage, DeathChecks::Allowed);
    lastHitTime = time->Now();
}

void PlayerVitals::ChangeHP(float amount, DeathChecks checks) {
    if (amount < 0 && (currentHP.GetValue() <= 0 || dontDieManager->IsGodMode())) return;
    const float max = maxHP.GetValue();
    currentHP.SetValue(Clamp(currentHP.GetValue() + (freezeHp ? 0 : amount), 0.0f, max));
    if (currentHP.GetValue() <= LowHealth * max) {
        lowHealthSound.Start();
    } else {
        lowHealthSound.Stop();
    }
    RaiseHP();
    const auto isDying = [this] { return IsAlive() && currentHP.GetValue() <= 0; };
    if (isDying() && !freezeHp && !dontDieManager->IsGodMode()) {
        const bool isSaved = checks == DeathChecks::Allowed && IsSaved();
        if (!isSaved && isDying()) Die();
    }
}

void PlayerVitals::SilenceWarnings() {
    lowHealthSound.Stop();
    lowStaminaSound.Stop();
}

void PlayerVitals::RaiseHP() {
    PlayerEventParametrs parametrs;
    parametrs.HPParametrs = {currentHP.GetValue(), maxHP.GetValue()};
    RaiseEvent<PlayerHPChangeEvent>(parametrs);
}

void PlayerVitals::RaiseStamina(bool exhausted) {
    PlayerEventParametrs parametrs;
    parametrs.StaminaParametrs = {currentStamina.GetValue(), maxStamina.GetValue(), exhausted};
    RaiseEvent<PlayerStaminaChangeEvent>(parametrs);
}

}  // namespace Vontra::Zan::Mission::Player
