#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Mission::Player {

ENUM(StaminaActionType, Sprint = 0, Jump = 10, Swimming = 20, FastSwimming = 30, Kick = 40, Rope = 50, FlySprint = 60)

/// The player's health, armour and breath.
class IPlayerVitals {
public:
    virtual ~IPlayerVitals() = default;

    virtual float GetPlayerHP() const = 0;
    virtual float GetPlayerMaxHP() const = 0;
    virtual float GetPlayerArmor() const = 0;
    virtual float GetPlayerMaxArmor() const = 0;
    virtual float GetPlayerStamina() const = 0;
    virtual float GetPlayerMaxStamina() const = 0;
    virtual float GetPlayerPower() const = 0;  ///< how strong he counts as; at least 1

    virtual void HealPlayer(float amount) = 0;
    virtual void AddArmor(float amount) = 0;
    /// While frozen nothing takes or gives any.
    virtual void FreezeHp(bool isFreeze) = 0;
    virtual bool IsHpFrozen() const = 0;
    virtual void FreezeStamina(bool isFreeze) = 0;

    virtual bool IsEnoughStaminaForAction(StaminaActionType actionType) const = 0;
    virtual void ConfirmStaminaAction(StaminaActionType actionType) = 0;
    virtual bool IsExhausted() const = 0;

    virtual bool IsAlive() const = 0;
    /// No medkit and no offer saves him. With frozen health, or in god mode, he lives on: ask afterwards.
    virtual void CallDie() = 0;
    virtual void Resurrect() = 0;
};

}  // namespace Vontra::Zan::Mission::Player

namespace Vontra {
using namespace Zan::Mission::Player;
}
