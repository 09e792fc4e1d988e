#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Common::Items {

/// Where the market shows an item.
ENUM(MarketCategoryType,
     Owned = -1, Recomended = 0, AllSkills, AllWeapons, AllConsumables, AllAbilities, AllVehicles, AllClothes,
     ArmorySkills = 10, Pistols, SMG, Rifles, Shotguns, HeavyWeapon, ArmorConsumable, MeleeWeapons,
     GymSkills = 20, MedKitConsumable,
     VehicleSkills = 30, Cars, Jeeps, Moto, RepairKitConsumable = 35,
     Hats = 40, BodyClothes, Pants, Shoes, Accessories,
     AirSkills = 50, Planes, Helicopters,
     MilitarySkills = 60, BattlePlanes, BattleHelicopters, Tanks, APC,
     Devices = 70)

}  // namespace Vontra::Zan::Common::Items

namespace Vontra {
using namespace Zan::Common::Items;
}
