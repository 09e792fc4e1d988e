#pragma once

#include "core/Names.h"
#include "services/content/KeyTable.h"

namespace Vontra::Zan::Common::Stats {

/// The stats that code asks for. Those of weapons are named by their records.
KEYS(StatTypes, "StatType", None = "Stat/None", MaxHP = "Stat/MaxHP", HPRegen = "Stat/HPRegen",
     ArmorPower = "Stat/ArmorPower", MaxStamina = "Stat/MaxStamina", StaminaRegen = "Stat/StaminaRegen",
     SwimmingSpeed = "Stat/Swiming", SwimmingStaminaCost = "Stat/SwimingStaminaCost", MaxMedKits = "Stat/MaxMedKits",
     MaxArmorKits = "Stat/MaxArmorItems", PlayerPower = "Stat/PlayerPower", MeleeDefence = "Stat/Defence/Melee",
     BulletsDefence = "Stat/Defence/Bullets", ExplosionDefence = "Stat/Defence/Explosions",
     ImpactDefence = "Stat/Defence/Impact", FallDefence = "Stat/Defence/Fall", MeleeDamage = "Stat/MeleeDamage",
     SteelDamage = "Stat/SteelDamage", CarSpeed = "Stat/CarControl/Speed",
     CarAcceleration = "Stat/CarControl/Acceleration", CarHealth = "Stat/CarControl/Health",
     AbilityGlide = "Stat/Ability/Glide", AbilitySkateBoarding = "Stat/Ability/SkateBoarding",
     AbilityFly = "Stat/Ability/Fly")

}  // namespace Vontra::Zan::Common::Stats

namespace Vontra {
using namespace Zan::Common::Stats;
}
