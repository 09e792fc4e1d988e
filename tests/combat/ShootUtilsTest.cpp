#include <doctest/doctest.h>

#include "combat/battlefield/FightSphere.h"
#include "combat/shoot/ShootUtils.h"
#include "combat/weapon/WeaponInfo.h"
#include "engine/objects/Object.h"
#include "tests/TestContext.h"

using namespace Vontra;
using doctest::Approx;

TEST_CASE("bullets lose force with the way, and spread right after a shot") {
    CHECK(ShootUtils::GetRangeDamageMultipler(9.9f, 10, 0.5f) == 1);
    CHECK(ShootUtils::GetRangeDamageMultipler(10, 10, 0.5f) == Approx(0.5));
    CHECK(ShootUtils::GetRangeDamageMultipler(20, 10, 0.5f) == Approx(0.25));

    RangeWeaponInfo gun;
    gun.damage = 80;
    gun.bulletsCount = 8;
    gun.maxRange = 100;
    gun.startScatter = 0.01f;
    gun.stability = 50;
    gun.scatterRecoveryTime = 0.4f;
    CHECK(ShootUtils::CalculateDamage(gun, nullptr, 5) == Approx(10));
    CHECK(ShootUtils::GetScatterValue(gun, 0) == Approx(0.04));
    CHECK(ShootUtils::GetScatterValue(gun, 0.4f) == Approx(0.013));
    CHECK(ShootUtils::GetScatterValue(gun, 0.5f) == Approx(0.01));
}

TEST_CASE("a shot into a vehicle hits who sits in its way") {
    TestContext test;
    Transform& seat = test.scene.Create("Seat").Pose();
    seat.SetPosition({10, 1, 0});
    const auto hit = [&](Vec3 from, Vec3 way) {
        return ShootUtils::CheckBodyAtPositionHitted(from, way, seat, 0.3f, 1).has_value();
    };
    CHECK(hit({8, 1.5f, 0}, Vec3::Right()));
    CHECK_FALSE(hit({8, 1.5f, 0}, -Vec3::Right()));
    CHECK_FALSE(hit({8, 1.5f, 0.5f}, Vec3::Right()));
    CHECK_FALSE(hit({8, 2.5f, 0}, Vec3::Right()));
    CHECK_FALSE(hit({10, 4, 0}, -Vec3::Up()));
}

TEST_CASE("fights that touch become one") {
    using Zan::Mission::Battlefield::FightSphere;
    const FightSphere near = FightSphere{{}, 2}.With({{0, 0, -3}, 2});
    CHECK(near.Center.z == Approx(-1.5));
    CHECK(near.Radius == Approx(3.5));
    CHECK(FightSphere{{}, 2}.With({{}, 5}).Radius == 5);
}
