#include <doctest/doctest.h>

#include <tuple>

#include "combat/weaponmodifications/WeaponModTypes.h"
#include "player/inventory/ResultingWeapon.h"
#include "services/content/IDatabaseManager.h"
#include "tests/Game.h"
#include "tests/player/inventory/ArmedPlayer.h"

using namespace Vontra;

namespace {

/// What he notices of it: blows and explosions are never critical, and whoever loads after each shot has no pace.
auto Merits(const RangedResultingWeapon& gun) {
    const bool shootsBullets = gun.values.weaponType == WeaponType::Range, isRepeater = gun.range.cartridgeClipSize > 1;
    const float critical = shootsBullets ? static_cast<float>(gun.values.critChance) * gun.values.critRate : 0;
    const AttackModifications& attacks = gun.modifications;
    return std::tuple(gun.values.damage, critical, gun.range.cartridgeClipSize, gun.range.reloadSpeed,
                      isRepeater ? gun.range.fireRate : 0, isRepeater ? gun.range.stability : 0,
                      attacks.explosiveBulletChance + attacks.ricochetCount + attacks.chainShotCount);
}
auto Merits(const MeleeResultingWeapon& blade) { return blade.values.damage; }

template <class Weapon, class Info>
void CheckLevels(Game& game) {
    for (const Info* const info : game.Get<IDatabaseManager>().GetAllInfoByType<Info>()) {
        for (int level = 0; level < static_cast<int>(info->WeaponLevels().size()); ++level) {
            CAPTURE(info->GetName());
            CAPTURE(level);
            Weapon before(*info), after(*info);
            game.Get<IWeaponModsManager>().GetModedVersion(level - 1, before);
            game.Get<IWeaponModsManager>().GetModedVersion(level, after);
            CHECK(Merits(before) != Merits(after));
        }
    }
}

}  // namespace

TEST_CASE("each level that he pays for makes a weapon better") {
    Game game;
    CheckLevels<MeleeResultingWeapon, MeleeWeaponInfo>(game);
    CheckLevels<RangedResultingWeapon, RangeWeaponInfo>(game);
}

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
