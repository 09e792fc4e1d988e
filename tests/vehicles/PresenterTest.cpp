#include <doctest/doctest.h>

#include "tests/vehicles/TestDrive.h"
#include "vehicles/vehicle/Turret.h"
#include "vehicles/vehicle/VehicleSit.h"

using namespace Vontra;

namespace {

/// What others see of it.
struct Look {
    Vec3 position, velocity;
    float heading, doorProgress, towerHeading;
};

Look LookOf(IVehiclePresenter& presenter) {
    Look look{presenter.GetPosition(), {}, presenter.GetRotation().EulerAngles().y, 0, 0};
    if (auto* const body = dynamic_cast<IRigidBody*>(&presenter)) look.velocity = body->GetRigidBody().Velocity();
    look.doorProgress = presenter.GetSeats()[0].GetCurrentAnimationProgress();
    if (!presenter.GetMainGuns().empty()) {
        look.towerHeading = presenter.GetMainGuns()[0]->CurrentPosition().TowerStartLocalRotation.EulerAngles().y;
    }
    return look;
}

}  // namespace

TEST_CASE("a vehicle looks the same when another owner shows it") {
    for (const std::string kind : {"Car", "Tank"}) {
        CAPTURE(kind);
        TestDrive drive(kind == "Car" ? "Vehicle/CarMedium/1" : "Vehicle/Special/Tank_1", {3, 0, 4}, 30);
        drive.throttle = 0.85f;
        drive.presenter->GetSeats()[0].Open(true);
        for (int i = 0; i < 8; ++i) {
            drive.presenter->MainGunsAimProcess({50, 0, 0}, Time::Step);
            drive.Step();
        }
        const Look before = LookOf(*drive.presenter);
        drive.status.SaveData(*drive.presenter);
        drive.pools.ReturnToPool(drive.body);
        for (const std::string way : {"Dummy", "Simple"}) {
            if (kind == "Tank" && way == "Simple") continue;
            const Template prefab = drive.test.world.GetTemplates().Get("Vehicle/Presenter/" + way + kind);
            auto* const next = drive.pools.GetFromPool<ICarPresenter>(prefab);
            next->Setup(drive.info->model, {}, drive.info->mass, 1);
            drive.status.RestoreData(*next);
            const Look after = LookOf(*next);
            CHECK(Distance(after.position, before.position) < 1e-3f);
            CHECK(after.heading == doctest::Approx(before.heading));
            CHECK(after.doorProgress == doctest::Approx(before.doorProgress));
            CHECK(after.towerHeading == doctest::Approx(before.towerHeading));
            if (way == "Dummy") CHECK(Distance(after.velocity, before.velocity) < 1e-3f);
        }
    }
}

TEST_CASE("a door opens within 17 steps, turns round half-way, and a seat without one always is open") {
    TestDrive drive("Vehicle/CarMedium/1");
    VehicleSit& seat = drive.presenter->GetSeats()[0];
    CHECK_FALSE(seat.IsOpen());
    seat.Open(true);
    for (int i = 0; i < 16; ++i) seat.AnimationProcess(Time::Step);
    CHECK_FALSE(seat.IsOpen());
    seat.AnimationProcess(Time::Step);
    CHECK(seat.IsOpen());
    seat.Close(true);
    seat.AnimationProcess(Time::Step);
    seat.Open(true);
    CHECK(seat.GetCurrentAnimationProgress() > 0.9f);
    seat.Close(false);
    seat.AnimationProcess(Time::Step);
    CHECK(seat.GetCurrentAnimationProgress() == 0);

    TestDrive bike("Vehicle/Moto/Sport_1");
    CHECK(bike.presenter->GetSeats()[0].IsOpen());
}
