#include <doctest/doctest.h>

#include <algorithm>
#include <cmath>
#include <map>

#include "combat/universaldialing/IHitReceiverManager.h"
#include "engine/objects/Search.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "npc/NPCStatus.h"
#include "player/manager/IPlayerManager.h"
#include "tests/player/Mission.h"
#include "tests/traffic/ParkCar.h"
#include "traffic/smartcars/ISmartCarManager.h"
#include "vehicles/vehicle/IVehiclePresenter.h"
#include "vehicles/vehicle/VehicleStatus.h"

using namespace Vontra;

namespace {

/// The player at a busy crossing.
struct Streets : Mission {
    Streets() {
        Bean<IPlayerManager>().TeleportPlayer({15, 0.3f, -52}, {}, true);
        Run(12);
    }
    std::vector<IVehiclePresenter*> Cars() {
        std::vector<IVehiclePresenter*> all;
        for (Object* const root : AllRoots(world)) {
            auto* const car = root->IsActiveInHierarchy() ? FindComponent<IVehiclePresenter>(*root) : nullptr;
            if (car && traffic.IsContainsID(car->ID())) all.push_back(car);
        }
        return all;
    }
    IVehiclePresenter* Shown(int id) {
        const auto cars = Cars();
        const auto found = std::ranges::find(cars, id, [](auto* car) { return car->ID(); });
        return found == cars.end() ? nullptr : *found;
    }
    bool HasDriver(int id) { return !traffic.GetNPCInVehicle(id).empty(); }
    /// One that drives along; the nearest.
    int Driving() {
        const Vec3 here = Bean<IPlayerManager>().GetPlayerPosition();
        int nearest = -1;
        for (auto* const car : Cars()) {
            const bool isNearer =
                nearest < 0 || *traffic.GetDistance(car->ID(), here) < *traffic.GetDistance(nearest, here);
            if (HasDriver(car->ID()) && isNearer) nearest = car->ID();
        }
        return nearest;
    }
    static Body* BodyOf(const IVehiclePresenter& car) { return FindComponent<Body>(car.GetRootGameObject()); }

    ITrafficManager& traffic = Bean<ITrafficManager>();
    ISmartCarManager& smart = Bean<ISmartCarManager>();
};

}  // namespace

TEST_CASE_FIXTURE(Streets,
                  "cars drive through the streets, wait for each other and for red, and none gets stuck or lost") {
    const char* const minutes = std::getenv("TRAFFIC_MINUTES");  // for longer watches than a test may take
    const double end = world.GetTime().Now() + (minutes ? std::atof(minutes) * 60 : 100);
    constexpr float interval = 1, twoCycles = 140;  // s
    struct Known {
        Vec3 place;
        float stands = 0;
    };
    std::map<int, Known> known;
    int moves = 0, waits = 0;
    while (world.GetTime().Now() < end) {
        Run(interval);
        const Queries& physics = world.Get<Physics>();
        for (const auto* const car : Cars()) {
            const Vec3 place = car->GetPosition();
            CAPTURE(car->ID());
            CAPTURE(place.x);
            CAPTURE(place.z);
            Known& before = known.try_emplace(car->ID(), place).first->second;
            const bool drives = Distance(before.place, place) > 0.2f;
            before.stands = drives ? 0 : before.stands + interval;
            before.place = place;
            CHECK(car->GetRootGameObject().Pose().Up().y > 0.9f);
            const auto ground = physics.Raycast({place + Vec3::Up(), -Vec3::Up()}, 3, LayerMask{0, 1});
            if (ground) CHECK(std::fabs(ground->distance - 1) < 0.35f);
            if (!HasDriver(car->ID())) continue;
            CHECK(before.stands < twoCycles);
            (drives ? moves : waits) += 1;
        }
    }
    CHECK(moves > 500);
    CHECK(waits > 50);
    CHECK(moves > waits);
}

TEST_CASE_FIXTURE(Streets, "whatever stands in his lane, a driver waits for it and drives on once it is gone") {
    const int car = Driving();
    REQUIRE(car > 0);
    const VehiclePose start = *traffic.GetVehiclePositionAndRotation(car);
    const auto way = [&] { return *traffic.GetDistance(car, start.position); };
    const int obstacle = ParkCar(world, "Vehicle/CarSmall/1", start.position + start.rotation * Vec3(0, 0.05f, 9), 90);
    Run(8);
    REQUIRE(traffic.IsContainsID(car));
    const float waited = way();
    CHECK(waited < 7);
    Run(3);
    CHECK(way() == doctest::Approx(waited).epsilon(0.01));
    traffic.RemoveVehicleControl(obstacle);
    Run(40);  // it may have stood before a red light
    CHECK((!traffic.IsContainsID(car) || way() > waited + 5));
}

TEST_CASE_FIXTURE(Streets, "whose car is shot at drives away by his own will, and takes his damage along") {
    const int car = Driving();
    REQUIRE(car > 0);
    const std::vector<int> people = traffic.GetNPCInVehicle(car);
    traffic.Hit(car, Bean<IPlayerManager>().GetPlayerID(), 10, DamageType::Simple, {}, Vec3::Up(), BodyPartType::Body);
    CHECK_FALSE(traffic.IsContainsID(car));
    REQUIRE(smart.IsContainsID(car));
    CHECK(smart.GetNPCInVehicle(car) == people);
    const auto status = smart.RemoveVehicleControl(car);
    CHECK(status->CurrentHealth < 1e4f);
    CHECK(status->LastVelocity.Length() < 15);
}

TEST_CASE_FIXTURE(Streets,
                  "a push gives a moving car a body; it drives on from where it stood, or its driver decides") {
    const auto push = [&](int car, Vec3 velocity) {
        const VehiclePose pose = *traffic.GetVehiclePositionAndRotation(car);
        // Something heavy comes from the side.
        const int ram = ParkCar(world, "Vehicle/CarSmall/1", pose.position + pose.rotation * Vec3(-3.2f, 0.2f, 0), 0);
        BodyOf(*Shown(ram))->SetVelocity(pose.rotation * velocity);
        Run(0.6f);
        traffic.RemoveVehicleControl(ram);
    };
    const int car = Driving();
    REQUIRE(car > 0);
    push(car, {14, 0, 0});
    REQUIRE(traffic.IsContainsID(car));
    REQUIRE_FALSE(BodyOf(*Shown(car))->IsKinematic());
    for (int i = 0; i < 10 && traffic.IsContainsID(car) && !BodyOf(*Shown(car))->IsKinematic(); ++i) Run(1);
    CHECK((smart.IsContainsID(car) || (Shown(car) && BodyOf(*Shown(car))->IsKinematic())));
}

TEST_CASE_FIXTURE(Streets, "one car goes from the road to its own will and back as it is") {
    const int car = Driving();
    REQUIRE(car > 0);
    const VehiclePose pose = *traffic.GetVehiclePositionAndRotation(car);
    std::unique_ptr<VehicleStatus> status = traffic.RemoveVehicleControl(car);
    const auto people = status->NpcStatus;
    const Color paint = status->CurrentVehiclePalette.ColorRedChannel;
    status->CurrentHealth -= 50;
    const float health = status->CurrentHealth;
    const auto check = [&](const VehicleStatus& now) {
        CHECK(Distance(now.LastWorldPosition, pose.position) < 0.01f);
        CHECK(Angle(now.LastWorldRotation, pose.rotation) < 0.1f);
        CHECK(now.CurrentHealth == health);
        CHECK(now.NpcStatus == people);
        CHECK(now.CurrentVehiclePalette.ColorRedChannel == paint);
    };
    check(*status);
    for (int i = 0; i < 2; ++i) {
        smart.AddVehicleControl(std::move(status));
        status = smart.RemoveVehicleControl(car);
        check(*status);
        traffic.AddVehicleControl(std::move(status));
        REQUIRE(traffic.IsContainsID(car));
        status = traffic.RemoveVehicleControl(car);
        check(*status);
    }
    // He was only stopped: after a while he drives on.
    traffic.AddVehicleControl(std::move(status));
    Run(50);  // it may stand before a red light
    const auto now = traffic.IsContainsID(car) ? traffic.GetVehiclePositionAndRotation(car)
                                               : smart.GetVehiclePositionAndRotation(car);
    CHECK((!now || Distance(now->position, pose.position) > 3));
}

TEST_CASE_FIXTURE(Streets, "who leaves a car where nobody is finds it again only if it is needed") {
    const int forgotten = ParkCar(world, "Vehicle/CarSmall/1", {27, 0.1f, 300}, 0);
    CHECK(traffic.IsContainsID(forgotten));
    Run(20);
    REQUIRE(traffic.IsContainsID(forgotten));
    CHECK(traffic.GetVehiclePositionAndRotation(forgotten)->position.y > -0.5f);  // though there is no ground
    traffic.SetCarRemovableInactiveSector(forgotten, true);
    Run(20);
    CHECK_FALSE(traffic.IsContainsID(forgotten));
    auto status = traffic.RemoveVehicleControl(Driving());
    status->LastWorldPosition = {27, 0.1f, 300};
    const int id = status->VehicleID;
    traffic.AddVehicleControl(std::move(status));
    CHECK_FALSE(traffic.IsContainsID(id));
}
