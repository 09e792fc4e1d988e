#include <doctest/doctest.h>

#include "combat/weapon/IWeapon.h"
#include "player/inventory/QuestWeaponStuff.h"
#include "tests/Heard.h"
#include "tests/player/inventory/ArmedPlayer.h"

using namespace Vontra;

namespace {

/// One who goes into a mission with a pistol, a rifle and some bullets for both.
struct Shooter : ArmedPlayer {
    explicit Shooter(int bullets = 40) : hand(BeginWith(bullets)) { neighbours.Take(); }
    IInventoryManager& BeginWith(int bullets) {
        for (const char* gun : {"Pistol", "Rifle"}) {
            storage.SetItemCount(gun, bullets);
            slots.EquipItem(gun);
        }
        return Begin();
    }
    /// The clip, what is beside it, and what he owns.
    std::string Ammo(const char* gun = "Pistol") const {
        return std::to_string(hand.GetLoadedAmmo()) + " " + std::to_string(hand.GetTotalAmmo()) + " " +
               std::to_string(storage.GetItemCount(gun));
    }
    void Shoot(int times) {
        for (int i = 0; i < times && hand.IsAvailableToShoot(); ++i) hand.DecreaseAmmo();
    }
    const RangeWeaponValues& Range() const {
        return dynamic_cast<const IRangeWeapon&>(*hand.GetCurrentWeapon()).Range();
    }

    IInventoryManager& hand;
};

}  // namespace

TEST_CASE("a gun is shot empty, loads itself, and gets the bullets that are bought meanwhile") {
    Shooter he(15);
    he.test.Run(0.1f);
    REQUIRE(he.hand.GetCurrentWeapon()->GetName() == "Pistol");  // the first after his fists
    auto shots = Hear<ChangeAmmoCountEvent>(he.hand);
    const auto reloads = Hear<EndReloadEvent>(he.hand);
    CHECK(he.Ammo() == "12 3 15");
    he.Shoot(1);
    CHECK(he.Ammo() == "11 3 14");
    CHECK(shots.all.back().AmmoParametrs.CurrentAmmoCount == 11);
    he.Shoot(20);
    CHECK(he.Ammo() == "0 3 3");
    CHECK(he.hand.WeaponIsReloading());
    he.test.Run(1.9f);
    CHECK(he.Ammo() == "0 3 3");
    he.test.Run(0.2f);
    CHECK(he.Ammo() == "3 0 3");
    CHECK(reloads.all.size() == 1);
    CHECK(he.neighbours.isNoticeShown);  // that there is little left
    he.storage.ChangeItemCount("Pistol", 20);
    CHECK(he.Ammo() == "3 20 23");
    CHECK_FALSE(he.neighbours.isNoticeShown);

    SUBCASE("with nothing left he hears it, but not at each try") {
        he.storage.SetItemCount("Pistol", 3);
        he.Shoot(3);
        he.test.Run(1);
        for (int i = 0; i < 5; ++i) CHECK_FALSE(he.hand.IsAvailableToShoot());
        CHECK(he.neighbours.Take() == "Weapon/OutOfAmmo Ammo! ");
    }
    SUBCASE("another gun is ready at once, and this one is loaded when he takes it again") {
        he.Shoot(4);
        REQUIRE(he.hand.WeaponIsReloading());
        he.input.RaiseInputEvent(InputType::ChangeWeapon, 1);
        CHECK(he.hand.IsAvailableToShoot());
        he.input.RaiseInputEvent(InputType::ChangeWeapon, 0);
        he.input.RaiseInputEvent(InputType::ChangeWeapon, -1);
        CHECK_FALSE(he.hand.IsAvailableToShoot());
        he.test.Run(2.1f);
        CHECK(he.Ammo() == "12 8 20");
    }
    SUBCASE("another mode drops the reload") {
        he.hand.StartReloading();
        he.neighbours.ChangeActor();
        he.test.Run(3);
        CHECK(he.Ammo() == "3 20 23");
        CHECK(reloads.all.size() == 1);
    }
}

TEST_CASE("what he holds is chosen among what he wears, or what a quest lends him") {
    Shooter he;
    he.test.Run(0.1f);
    auto changes = Hear<ChangeCurrentWeaponEvent>(he.hand);
    const auto next = [&](float way) {
        he.input.RaiseInputEvent(InputType::ChangeWeapon, way);
        he.input.RaiseInputEvent(InputType::ChangeWeapon, 0);
        return he.hand.GetCurrentWeapon()->GetName();
    };
    CHECK(next(1) == "Rifle");
    CHECK(next(1) == "Fist");
    CHECK(next(-1) == "Rifle");
    CHECK(changes.all.back().WeaponParametrs.NewCurrentWeapon == he.hand.GetCurrentWeapon());
    he.slots.EquipItem("Fist");  // he has them anyway
    CHECK(he.hand.GetAllEquippedWeaponsStuffs().size() == 3);

    he.hand.EquipQuestWeapons({{"Bazooka", true, true}});
    CHECK(next(1) == "Bazooka");
    CHECK(he.hand.IsQuestWeaponEquiped());
    CHECK(he.Ammo("Bazooka") == "999 999 0");
    he.Shoot(5);
    CHECK(he.storage.GetItemCount("Bazooka") == 0);
    CHECK(he.hand.GetCurrentWeapon()->Values().damage == 250);  // as if he had bought all its levels
    he.slots.UnequipItem("Rifle");
    he.hand.UnequipQuestWeapons();
    CHECK(he.hand.GetCurrentWeapon()->GetName() == "Pistol");
}

TEST_CASE("bullets that are bought while a vehicle's gun shoots aren't lost") {
    Shooter he;
    he.test.Run(0.1f);
    he.hand.EquipVehicleWeapon("Bazooka", {}, 1);
    CHECK(he.neighbours.Take() == "gun 1 Bazooka ");
    CHECK(he.hand.GetLoadedAmmo() == IInventoryManager::InfiniteAmmo);
    CHECK_FALSE(he.hand.CanChangeWeapon());
    he.storage.ChangeItemCount("Pistol", 10);
    he.hand.UnequipVehicleWeapon();
    CHECK(he.neighbours.Take() == "no guns ");
    he.Shoot(1);
    CHECK(he.Ammo() == "11 38 49");
    CHECK_THROWS_AS(he.hand.EquipVehicleWeapon("", {}, 0), std::invalid_argument);
}

TEST_CASE("a weapon is as good as its record, its level and who holds it") {
    Shooter he;
    he.test.Run(0.1f);
    const IWeapon& pistol = *he.hand.GetCurrentWeapon();
    CHECK(pistol.Values().damage == 100);
    CHECK(he.Range().cartridgeClipSize == 12);

    he.slots.EquipItem("Glove");  // 50 % more of both, at once
    CHECK(he.hand.GetCurrentWeapon()->Values().damage == 150);
    CHECK(he.Range().cartridgeClipSize == 18);

    const auto changes = Hear<ChangeCurrentWeaponEvent>(he.hand);
    he.mods.UpgradeWeapon("Pistol");
    CHECK(changes.all.size() == 1);
    CHECK(he.hand.GetCurrentWeapon()->Values().damage == doctest::Approx(187.5));
    he.mods.UpgradeWeapon("Pistol");
    CHECK(he.Range().cartridgeClipSize == 22);  // 22.5: to the even one
    CHECK(he.hand.GetCurrentWeapon()->Values().critChance == 12);
    he.mods.UpgradeWeapon("Rifle");
    CHECK(changes.all.size() == 2);

    he.hand.SwitchWeapon(true);  // the rifle makes its owner better, and not the pistol's next owner
    CHECK(he.hand.GetCurrentWeapon()->Values().damage == doctest::Approx(250));
    he.hand.SwitchWeapon(false);
    CHECK(he.hand.GetCurrentWeapon()->Values().damage == doctest::Approx(187.5));
}

TEST_CASE("every weapon on sale can be bought, taken in hand, shot empty and loaded again") {
    ArmedPlayer he(FakeDatabaseManager::WholeGame);
    IInventoryManager& hand = he.Begin("Weapon/Melee/Fist");
    int guns = 0;
    for (const WeaponInfo* const weapon : he.database.GetAllInfoByType<WeaponInfo>()) {
        if (weapon->marketCategories.empty()) continue;
        const std::string& name = weapon->GetName();
        CAPTURE(name);
        const auto* const gun = dynamic_cast<const RangeWeaponInfo*>(weapon);
        const int bullets = gun ? gun->maxAmmo : 1;
        he.storage.GiveReward({name});
        REQUIRE(hand.GetAllEquippedWeaponsStuffs().size() == 2);
        hand.ReplaceWeapon(1);
        REQUIRE(hand.GetCurrentWeapon()->GetName() == name);
        CHECK(weapon->currencyPrice > 0);
        if (gun) {
            ++guns;
            const int clip = std::min(gun->cartridgeClipSize, bullets);
            CHECK(hand.GetLoadedAmmo() == clip);
            while (hand.GetLoadedAmmo() > 0 && hand.IsAvailableToShoot()) hand.DecreaseAmmo();
            CHECK(he.storage.GetItemCount(name) == bullets - clip);
            CHECK_FALSE(hand.IsAvailableToShoot());
            he.test.Run(1 / gun->reloadSpeed + 0.1f);
            CHECK(hand.GetLoadedAmmo() == std::min(clip, bullets - clip));
        }
        he.slots.UnequipItem(name);
    }
    CHECK(guns > 30);
}
