#pragma once

#include "core/Names.h"

namespace Vontra::Zan::Mission::Ability {

struct BaseAbilityParametrs;

/// What an ability does for the player. It is made when he equips it and ends when he puts it away; it runs while he
/// does one of the things that its record names, and rests in between.
class IAbility {
public:
    virtual ~IAbility() = default;

    /// Once, with its neighbours there already. Null when its record says nothing.
    virtual void Init(const BaseAbilityParametrs* abilityParametrs) = 0;
    virtual void Activate() = 0;
    /// `completely`: it is put away. Either way it lets go of whatever it holds.
    virtual void Deactivate(bool completely) = 0;

    virtual void ProcessUpdate() = 0;        ///< each frame while it runs
    virtual void ProcessFixedUpdate() = 0;   ///< each physics step while it runs
    virtual void InactiveUpdate() = 0;       ///< each frame while it rests
    virtual void InactiveFixedUpdate() = 0;  ///< each physics step while it rests

    virtual bool IsCanUseAbility() const = 0;  ///< whether its button shows
    virtual void SetInput(float value) = 0;    ///< of that button: 1 while it is held
};

}  // namespace Vontra::Zan::Mission::Ability

namespace Vontra {
using namespace Zan::Mission::Ability;
}
