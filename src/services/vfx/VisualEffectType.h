#pragma once

#include "services/content/KeyTable.h"

namespace Vontra::Zan::Global::VFX {

// clang-format off
/// The effects that code names itself.
KEYS(VisualEffectType, "VisualEffect",
     None = "None",
     LightBulletTracer = "Shot tracer/Bullet/Light",
     DirectedSparks = "Hit/DirectedSparks",
     ElectricSparks = "Environment/ElectricSparks",
     WaterStream = "Environment/WaterStream",
     WaterSplash = "Environment/WaterSplash",
     Garbage = "Environment/Garbage",
     Papers = "Environment/Papers",
     MuzzleFireBulletMedium = "Muzzle fire/Bullet/Medium",
     MuzzleFireBulletHeavy = "Muzzle fire/Bullet/Heavy",
     BulletShell = "Muzzle fire/Bullet/BulletShell",
     BuffPlayerQuad = "Buff/Player/QuadDamage",
     BuffPlayerAdrenaline = "Buff/Player/Adrenaline",
     LevelUpPlayer = "LevelUp/Player",
     HitSparks = "Hit/Sparks",
     HitDust = "Hit/Dust",
     HitBlood = "Hit/Blood",
     HitHeadBlood = "Hit/HeadBlood",
     HitFire = "Hit/Fire",
     ExplosionImpulse = "Explosion/Impulse",
     ExplosionDust = "Explosion/Dust",
     ExplosionFire = "Explosion/Fire",
     AerostatProjectileExplosion = "Explosion/AerostatProjectileExplosion",
     AcidVoidZone = "VoidZone/Acid",
     DeathRobotExplosion = "Death/Robot/Explosion",
     DeathRobotHeadExplosion = "Death/Robot/Head explosion",
     DamagedRobotSparks = "Damaged/Robot/Sparks",
     SwimWaterEffect = "Other/Swim",
     RopeBreakEffect = "Other/RopeBreak",
     LootableCrateEfffect = "Other/LootableCrate",
     LootableDropEfffect = "Other/LootableDrop",
     VehicleLightSmoke = "Damaged/Vehicle/LightSmoke",
     VehicleMediumSmoke = "Damaged/Vehicle/MediumSmoke",
     VehicleFireAndSmoke = "Damaged/Vehicle/FireAndSmoke",
     VehicleTireSmoke = "Vehicle/TireSmoke",
     VehicleTireSmokeNpc = "Vehicle/TireSmokeNpc",
     RedBarrelCriticalState = "Damaged/PDO/RedBarrel",
     InventoryRepairKitEffect = "Inventory/RepairKit",
     InventoryArmorEffect = "Inventory/Armor",
     InventoryMedKitEffect = "Inventory/MedKit",
     BoxShield = "Other/BoxShield",
     JetpackEngine = "Other/JetpackEngine",
     NPCFlame = "Damaged/NPC/Flame",
     NPCFreeze = "Damaged/NPC/Freeze",
     BossGrenadeDelay = "BossEffects/GrenadeDelay")
// clang-format on

}  // namespace Vontra::Zan::Global::VFX

namespace Vontra {
namespace VisualEffectType = Zan::Global::VFX::VisualEffectType;
}
