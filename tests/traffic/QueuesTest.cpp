#include <doctest/doctest.h>

#include <algorithm>

#include "engine/physics/Body.h"
#include "tests/traffic/Lookout.h"
#include "tests/traffic/ParkCar.h"
#include "tests/traffic/Queues.h"

using namespace Vontra;

TEST_CASE_FIXTURE(Streets, "whatever stands in his lane, a driver waits for it and drives on once it is gone") {
    const int car = Driving();
    REQUIRE(car > 0);
    const VehiclePose start = *traffic.GetVehiclePositionAndRotation(car);
    const auto way = [&] { return *traffic.GetDistance(car, start.position); };
    const int obstacle = ParkCar(world, "Vehicle/CarSmall/1", start.position + start.rotation * Vec3(0, 0.05f, 9), 90);
    Run(8);
    REQUIRE(traffic.IsContainsID(car));
    CHECK(way() < 7);
    Run(3);
    const float waited = way();
    CHECK(waited < 7);
    traffic.RemoveVehicleControl(obstacle);
    constexpr float RedLight = 40;  // s, that it may stand before now
    CHECK(RunUntil(RedLight, [&] { return !traffic.IsContainsID(car) || way() > waited + 5; }));
}

TEST_CASE_FIXTURE(Queues, "who blocks a crossing holds all up, and within a light cycle after he has gone they flow") {
    std::vector<int> buses;
    for (const float x : {19.5f, 30.5f})
        buses.push_back(ParkCar(world, "Vehicle/CarReserved/Bus_1", {x, 0.1f, -40}, 90));
    Watch(2 * LightCycle);
    CHECK(StandLonger(LightCycle) > 2);
    for (const int bus : buses) traffic.RemoveVehicleControl(bus);
    Watch(LightCycle + StartsUp);
    CHECK(StandLonger(LightCycle + StartsUp) == 0);
}

TEST_CASE_FIXTURE(Streets, "where he comes to from elsewhere, nothing that was left long ago stands on a lane") {
    const int onLane = ParkCar(world, "Vehicle/CarSmall/1", {23.3f, 0.05f, -48}, 90);
    const int onPavement = ParkCar(world, "Vehicle/CarSmall/1", {12, 0.3f, -56}, 0);
    for (const int car : {onLane, onPavement}) traffic.SetCarRemovableInactiveSector(car, true);
    WatchFromAbove(world, {25, 0, 80});
    Run(35);
    CHECK(traffic.IsContainsID(onLane));  // he sees it from there
    WatchFromAbove(world, {25, 0, -40});
    Run(0.1f);
    CHECK_FALSE(traffic.IsContainsID(onLane));
    CHECK(traffic.IsContainsID(onPavement));
}

TEST_CASE_FIXTURE(Streets, "a car that was left right behind a crossing goes once he is away: all wait before it") {
    const int left = ParkCar(world, "Vehicle/CarMedium/3", {30.5f, 0.05f, 62}, 90);
    traffic.SetCarRemovableInactiveSector(left, true);
    const auto isGone = [&] { return !traffic.IsContainsID(left); };
    const auto holdsUp = [&](const IVehiclePresenter* car) {
        return HasDriver(car->ID()) &&
               WhyItStands(*car, traffic).find(std::to_string(left) + " parked") != std::string::npos;
    };
    REQUIRE(RunUntil(5 * Queues::LightCycle, [&] { return isGone() || std::ranges::any_of(Cars(), holdsUp); }));
    CHECK(RunUntil(2 * Queues::LightCycle, isGone));
}
