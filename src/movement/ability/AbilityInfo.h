#pragma once

#include "engine/data/Kinds.h"
#include "services/items/RewardType.h"
#include "services/items/ShopItemInfo.h"
#include "services/stats/IStatsUpgradeInfo.h"

namespace Vontra::Zan::Mission::Ability {

KEYS(AbilityNames, "AbilityName", KickAbility = "Ability/Kick", RopeAbility = "Ability/Rope",
     ImpactLanding = "Ability/ImpactLanding", DroneAbility = "Ability/Drone", FlyAbility = "Ability/Fly",
     WallClimbAbility = "Ability/WallClimbing", Telekinesis = "Ability/Telekinesis",
     SuperKickAbility = "Ability/SuperKick", HeavySprint = "Ability/HeavySprint")

/// How an ability is tuned: each that can be has a class of its own.
struct BaseAbilityParametrs : Described {};

/// What the player can learn.
struct AbilityInfo : ShopItemInfo, virtual IStatsUpgradeInfo {
    DECLARE_RECORD()
    std::string FIELD(abilityButtonSprite, "", "Drawing");
    std::shared_ptr<const BaseAbilityParametrs> FIELD(abilityParametrs);
    bool FIELD(isActiveAbility);                     ///< has a button; else it works by itself
    std::string FIELD(controllerType);               ///< the class that does it: an IAbility
    std::vector<std::string> FIELD(affectedActors);  ///< the classes of the player's modes in which it works
    std::vector<StatsUpgrade> FIELD(statsUpgrade);

    RewardType GetRewardType() const override { return RewardType::Default; }
    bool IsPluralReward() const override { return false; }
    const std::vector<StatsUpgrade>& GetStatsUpgrade() const override { return statsUpgrade; }
    bool IsConsiderStatsOnEquip() const override { return true; }
};

}  // namespace Vontra::Zan::Mission::Ability

namespace Vontra {
using namespace Zan::Mission::Ability;
}
