#include <doctest/doctest.h>

#include <map>

#include "combat/universaldialing/IHitReceiverManager.h"
#include "engine/physics/Body.h"
#include "npc/police/IPoliceManager.h"
#include "player/manager/IPlayerManager.h"
#include "tests/traffic/Lookout.h"
#include "tests/traffic/ParkCar.h"
#include "tests/traffic/Streets.h"
#include "tests/traffic/WhyItStands.h"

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
    Run(40);  // it may have stood before a red light
    CHECK((!traffic.IsContainsID(car) || way() > waited + 5));
}

namespace {

/// Of all cars that have a driver, since when they stand.
struct Queues : Streets {
    std::map<int, Watched> known;
    static constexpr float lightCycle = 44, startsUp = 15;  // s

    void Watch(float seconds) {
        for (int i = 0; i < seconds; ++i) {
            Run(1);
            for (const auto* const car : Cars()) {
                if (!HasDriver(car->ID())) continue;
                Watched& watched = known.try_emplace(car->ID(), Watched{car->GetPosition()}).first->second;
                watched.stands = Distance(watched.place, car->GetPosition()) > 0.2f ? 0 : watched.stands + 1;
                watched.place = car->GetPosition();
            }
        }
    }
    enum class LeftCars { Block, DontCount };
    /// Within sight. Behind a car that its driver has left they stand as long as it does.
    int StandLonger(float seconds, LeftCars leftCars = LeftCars::Block) {
        int count = 0;
        for (const auto* const car : Cars()) {
            const bool isNear = *traffic.GetDistance(car->ID(), Bean<IPlayerManager>().GetPlayerPosition()) < 70;
            if (!isNear || !HasDriver(car->ID()) || known[car->ID()].stands <= seconds) continue;
            const std::string why = WhyItStands(*car, traffic);
            if (leftCars == LeftCars::DontCount && why.find("parked") != std::string::npos) continue;
            MESSAGE(why);
            ++count;
        }
        return count;
    }
};

}  // namespace

TEST_CASE_FIXTURE(Queues, "who blocks a crossing holds all up, and within a light cycle after he has gone they flow") {
    std::vector<int> buses;
    for (const float x : {19.5f, 30.5f})
        buses.push_back(ParkCar(world, "Vehicle/CarReserved/Bus_1", {x, 0.1f, -40}, 90));
    Watch(2 * lightCycle);
    CHECK(StandLonger(lightCycle) > 2);
    for (const int bus : buses) traffic.RemoveVehicleControl(bus);
    Watch(lightCycle + startsUp);
    CHECK(StandLonger(lightCycle + startsUp) == 0);
}

TEST_CASE_FIXTURE(Queues, "after a chase with shots the streets flow again") {
    auto& player = Bean<IPlayerManager>();
    player.FreezeHp(true);
    Bean<IPoliceManager>().ChangeCriminalPoints(750);
    for (int i = 0; i < 4; ++i) {
        const int car = Driving();
        if (car > 0) traffic.Hit(car, player.GetPlayerID(), 30, DamageType::Simple, {}, Vec3::Up(), BodyPartType::Body);
        Watch(10);
    }
    CHECK(Bean<IPoliceManager>().CurrentCriminalStars() == 3);
    Bean<IPoliceManager>().ResetCriminalPoints();
    WatchFromAbove(world, {25, 0, -40});
    Watch(2 * lightCycle + startsUp);  // who turns off may have to let others go first
    CHECK(StandLonger(2 * lightCycle, LeftCars::DontCount) == 0);
}
