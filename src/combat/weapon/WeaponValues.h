#pragma once

#include "combat/explosion/ExplosionType.h"
#include "combat/universaldialing/DamageType.h"
#include "combat/weapon/WeaponIKSettings.h"
#include "combat/weapon/WeaponType.h"
#include "engine/animation/AnimatorController.h"
#include "services/items/Currencies.h"

namespace Vontra::Zan::Common::Weapon {

/// What a weapon does, whoever has it.
struct WeaponValues {
    WeaponType FIELD(weaponType);
    Template FIELD(gameplayModelPrefab);        ///< in someone's hand
    float FIELD(damage, 0, nullptr, {0, 1e6});  ///< of a shot with all its bullets
    DamageType FIELD(damageType);
    int FIELD(critChance, 0, "%", {0, 100});
    float FIELD(critRate, 1, "times the damage", {0, 100});
    bool FIELD(canShootUnderwater);
    bool FIELD(canShootFromCar);
};

struct RangeWeaponValues {
    int FIELD(ammoPrice, 0, "for a clip", {0, 1e9});
    std::string FIELD(ammoCurrencyType, Currencies::Money, "Currency");
    float FIELD(fireRate, 1, "shots/s", {0.01, 100});
    float FIELD(stability, 50, nullptr, {0.1, 1e4});  ///< a shot throws the next one off by 1 / this
    int FIELD(cartridgeClipSize, 1, nullptr, {1, 1e4});
    float FIELD(reloadSpeed, 0.5f, "1/s", {0.01, 100});
    float FIELD(maxRange, 0, "m", {0, 1e4});  ///< from here on it does less
    float FIELD(rangeModifier, 1, nullptr, {0, 1});
    float FIELD(startScatter, 0, nullptr, {0, 10});  ///< sideways, for each metre ahead
    float FIELD(scatterRecoveryTime, 0.4f, "s", {0.001, 60});
    int FIELD(bulletsCount, 1, "of one shot", {1, 100});
    float FIELD(throwUpDelay, 0.1f, "s", {0, 10});  ///< from the press to the first shot
    float FIELD(alarmRange, 5, "m", {0, 1e3});      ///< who hears it
    std::string FIELD(shootSound, "None", "SoundTypes");
    std::string FIELD(rechargeSound, "None", "SoundTypes");
    std::string FIELD(tracerType, "None", "VisualEffect");
    std::string FIELD(muzzleFireType, "None", "VisualEffect");
    std::string FIELD(subShootVFXType, "None", "VisualEffect");
    std::string FIELD(statusEffectType, "None", "StatusEffect");
    AnimatorController FIELD(animatorOverrideControllerForPlayer);
    WeaponIKSettings FIELD(weaponIKSettings);
};

/// What only upgrades give.
struct AttackModifications {
    int explosiveBulletChance = 0;  ///< %
    ExplosionType explosiveBulletType = ExplosionType::HeavyImpactBullet;
    int ricochetCount = 0;
    int chainShotCount = 0;
    float chainShotRange = 0;  ///< m
};

}  // namespace Vontra::Zan::Common::Weapon

namespace Vontra {
using namespace Zan::Common::Weapon;
}
