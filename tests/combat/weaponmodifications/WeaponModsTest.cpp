#include <doctest/doctest.h>

#include "combat/weaponmodifications/WeaponModTypes.h"
#include "player/inventory/ResultingWeapon.h"
#include "tests/player/inventory/ArmedPlayer.h"

using namespace Vontra;

TEST_CASE("weapons have ten levels, which are kept") {
    ArmedPlayer he;
    const auto& pistol = he.database.GetInfo<WeaponInfo>("Pistol");
    const auto clip = [&] { return he.mods.GetModedValueForWeapon(pistol, WeaponModTypes::ClipSize, 7); };
    CHECK(he.mods.GetWeaponLevel("Pistol") == -1);
    CHECK(clip() == 7);
    he.mods.UpgradeWeapon("Pistol");
    he.mods.UpgradeWeapon("Pistol");
    CHECK(clip() == 9);
    CHECK(he.mods.GetModedValueForWeapon(pistol, WeaponModTypes::ExplosiveBullets, 0) == 0);
    for (int i = 0; i < 9; ++i) he.mods.UpgradeWeapon("Pistol");
    CHECK(he.mods.GetWeaponLevel("Pistol") == 9);
    CHECK(he.mods.GetModedValueForWeapon(pistol, WeaponModTypes::ExplosiveBullets, 0) == 100);
    for (int i = 0; i < 10; ++i) he.mods.UpgradeWeapon("Rifle");
    CHECK(he.neighbours.Take() == "OneUpgradeWeapon UpgradeWeapon FullUpgradeWeapon UpgradeWeapon ");
    CHECK(he.preferences.LoadValue("PistolWeaponLevel", -1) == 9);
}

TEST_CASE("bullets explode from the level on that makes them") {
    ArmedPlayer he;
    struct Case {
        int level, chance;
        ExplosionType type;
    };
    for (const Case& each :
         {Case{1, 0, {}}, {2, 100, ExplosionType::ExplosiveBullet}, {3, 100, ExplosionType::HeavyImpactBullet}}) {
        CAPTURE(each.level);
        RangedResultingWeapon pistol(he.database.GetInfo<RangeWeaponInfo>("Pistol"));
        he.mods.GetModedVersion(each.level, pistol);
        CHECK(pistol.modifications.explosiveBulletChance == each.chance);
        if (each.chance) CHECK(pistol.modifications.explosiveBulletType == each.type);
    }
}
