#include <doctest/doctest.h>

#include "combat/weapon/WeaponInfo.h"
#include "engine/math/Random.h"
#include "npc/NPCStatus.h"
#include "npc/shoot/INPCShootManager.h"
#include "tests/vehicles/TestDrive.h"
#include "vehicles/vehicle/Turret.h"
#include "vehicles/weapon/VehicleWeaponController.h"

using namespace Vontra;

namespace {

/// Tower and barrel of a gun that stands at the origin and looks along z.
struct TestGun {
    TestGun() {
        Object& base = test.scene.Create("Base");
        gun.turretBase = &base;
        gun.turretTower = &test.scene.Create("Tower", &base);
        gun.turretBarrel = &test.scene.Create("Barrel", gun.turretTower.Get());
    }
    void Aim(Vec3 at, float seconds) {
        for (int i = RoundToInt(seconds / Time::Step); i > 0; --i) gun.AimProcess(at, Time::Step);
    }
    float Heading() const { return gun.turretTower->Pose().Rotation().EulerAngles().y; }
    float Pitch() const { return ToDegrees * std::asin(gun.turretBarrel->Pose().Forward().y); }

    TestContext test;
    NonPhysicsTurret& gun = test.scene.Create("Gun").Add<NonPhysicsTurret>();
};

struct FakeShooting final : INPCShootManager {
    int shots = 0;
    CheckAvailableShootResult IsAvailableToShoot(NPCWeaponConfig&) override { return {}; }
    bool TargetInVision(int, Vec3, const Object&, Vec3) const override { return true; }
    void NPCShoot(int, NPCWeaponConfig&, Object&, Vec3, Vec3) override { ++shots; }
    Zan::Common::Weapon::Projectile* ShootProjectile(int, NPCWeaponConfig&, Object&, Vec3, Vec3, Vec3) override {
        ++shots;
        return nullptr;
    }
};

}  // namespace

TEST_CASE("a gun turns at its speed and within its limits") {
    TestGun test;
    test.Aim({100, 0, 0}, 1);
    CHECK(test.Heading() == doctest::Approx(30));
    test.Aim({100, 0, 0}, 2.1f);
    CHECK(test.Heading() == doctest::Approx(90));

    test.Aim({0, 100, 17}, 6);  // 80 degrees up
    CHECK(test.Pitch() == doctest::Approx(60));
    test.Aim({0, -36, 100}, 6);  // 20 degrees down
    CHECK(test.Pitch() == doctest::Approx(-5));

    test.gun.limitTraverse = true;
    test.Aim({100, 0, 0}, 6);
    CHECK(test.Heading() == doctest::Approx(60));
}

TEST_CASE("a car without the player at its wheel shoots at him until its driver dies") {
    TestDrive drive("Vehicle/CarOffroad/with_gun");
    FakeShooting shooting;
    Random random;
    RangeWeaponInfo weapon;
    weapon.weaponType = WeaponType::Range;
    weapon.fireRate = 4;
    auto driver = std::make_shared<NPCStatus>();
    drive.status.NpcStatus = {driver};
    VehicleWeaponController guns(*drive.presenter, shooting, drive.status, NPCWeaponConfig(&weapon), 0);

    const Vec3 player = drive.Position() + Vec3(30, 1, 0);
    double now = 0;
    const auto fight = [&](float seconds) {
        for (int i = RoundToInt(seconds / Time::Step); i > 0; --i) {
            guns.FixedUpdateProcess(player);
            guns.Fire(player, now += Time::Step, random);
        }
        return std::exchange(shooting.shots, 0);
    };
    fight(8);  // turns to him
    const int shots = fight(10);
    CHECK(shots >= 36);
    CHECK(shots <= 40);
    driver->IsDead = true;
    fight(0.1f);
    driver->IsDead = false;
    CHECK(fight(5) == 0);
}
