#include <doctest/doctest.h>

#include <algorithm>

#include "combat/universaldialing/IAerostatAttacherManager.h"
#include "combat/universaldialing/IHitReceiverManager.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "engine/animation/Animator.h"
#include "engine/input/Input.h"
#include "engine/objects/Search.h"
#include "npc/INPCManager.h"
#include "npc/police/IPoliceManager.h"
#include "npc/presenters/TransportNPCPresenter.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "player/actors/IPlayerActorWithVehicle.h"
#include "player/manager/IPlayerManager.h"
#include "tests/player/Mission.h"
#include "tests/traffic/ParkCar.h"
#include "traffic/cars/ITrafficManager.h"
#include "traffic/pathfinding/IPathfindManager.h"
#include "traffic/smartcars/ISmartCarManager.h"
#include "traffic/smarthelicopters/ISmartHelicopterManager.h"
#include "vehicles/delivery/IVehicleDeliveryManager.h"
#include "vehicles/vehicle/IDestroyedVehiclesManager.h"
#include "vehicles/vehicle/VehicleStatus.h"
#include "world/balloons/Ballon.h"

using namespace Vontra;

namespace {

/// Flat ground, a player on it, and room for cars.
struct Ground : Game {
    Ground() {
        Get<IGameModeManager>().RunGameMode("Playground");
        Run(1);
        Bean<IPlayerManager>().TeleportPlayer({100, 0.2f, 0}, {}, true);
        Run(0.2f);
    }
    template <class T>
    T& Bean() {
        return SceneContext::Instance(world).GetBean<T>();
    }
    template <class T>
    T& Dial(int id) {
        return Bean<IUniversalDialer>().Dial<T>(id);
    }
    int Car(const std::vector<std::string>& people, Vec3 place = {100, 0.1f, 15}) {
        return Bean<ISmartCarManager>().SpawnSmartCar("Vehicle/CarMedium/1", people, place, Quat::Euler(0, 90, 0));
    }
    Vec3 PlaceOf(const IVehicleManager& owner, int id) { return owner.GetVehiclePositionAndRotation(id)->position; }
};

const std::vector<std::string> couple{"NPC/Home/Lvl-1", "NPC/Home/Lvl-1"};

}  // namespace

TEST_CASE("a driver flees; once his car is battered he gets out, and it parks on the street") {
    Ground game;
    auto& smart = game.Bean<ISmartCarManager>();
    const int car = game.Car(couple), people = game.Bean<INPCManager>().GetManagedNPCCount();
    REQUIRE(smart.GetNPCInVehicle(car).size() == 2);
    const Vec3 start = game.PlaceOf(smart, car);
    game.Run(1.2f);
    REQUIRE(smart.IsContainsID(car));
    CHECK(Distance(game.PlaceOf(smart, car), start) > 2);
    game.Run(12);
    CHECK_FALSE(smart.IsContainsID(car));
    CHECK(game.Bean<ITrafficManager>().IsContainsID(car));
    CHECK(game.Bean<INPCManager>().GetManagedNPCCount() == people + 2);
}

TEST_CASE("a driver who flees runs over nobody: before a crowd he stops, and goes on on foot") {
    Ground game;
    auto& people = game.Bean<INPCManager>();
    const int car = game.Car(couple);
    std::vector<int> crowd;
    for (int i = -8; i <= 8; ++i)
        crowd.push_back(people.SpawnSmartNPC("NPC/QuestActor/1", {125, 0, 15 + static_cast<float>(i)}, {}, 0));
    CHECK(game.RunUntil(30, [&] { return !game.Bean<ISmartCarManager>().IsContainsID(car); }));
    CHECK(std::ranges::all_of(crowd, [&](int id) { return people.IsNPCAllRight(id); }));
}

TEST_CASE("a driver who flees straight towards a drop stops before it") {
    for (const float runUp : {6.0f, 15.0f}) {
        Ground game;
        auto& smart = game.Bean<ISmartCarManager>();
        game.Bean<IPlayerManager>().TeleportPlayer({0, 0.2f, 0}, {}, true);
        constexpr float Edge = -40;  // of the pool
        const int car =
            smart.SpawnSmartCar("Vehicle/CarMedium/1", couple, {Edge + runUp, 0.1f, 5}, Quat::Euler(0, 270, 0));
        float lowest = 0, nearest = runUp;
        game.RunUntil(10, [&] {
            if (!smart.IsContainsID(car)) return true;
            const Vec3 place = game.PlaceOf(smart, car);
            lowest = std::min(lowest, place.y);
            nearest = std::min(nearest, place.x - Edge);
            return false;
        });
        CAPTURE(runUp);
        CHECK(lowest > -0.3f);
        CHECK(nearest < 6);
    }
}

TEST_CASE("who sits in a closed car is shown from near only, as he sat there before; a rider always") {
    Ground game;
    const Vec3 place{100, 0.1f, 95};
    game.Car(couple, place);
    game.Bean<ISmartCarManager>().SpawnSmartCar("Vehicle/Moto/Sport_1", {"NPC/Home/Lvl-1"}, place + Vec3(8, 0, 0), {});
    const auto count = [&](auto&& isOne) {
        std::ptrdiff_t found = 0;
        for (Object* const root : AllRoots(game.world)) {
            found += std::ranges::count_if(ComponentsBelow<TransportNPCPresenter>(*root),
                                           [&](const auto* each) { return each->ID() != -1 && isOne(*each); });
        }
        return found;
    };
    const auto isShown = [](const TransportNPCPresenter& each) { return each.GetModel().IsActiveInHierarchy(); };
    game.Run(0.1f);
    CHECK(count(isShown) == 1);
    game.Bean<IPlayerManager>().TeleportPlayer({100, 0.2f, 70}, {}, true);
    game.Run(0.1f);
    CHECK(count(isShown) == 3);
    CHECK(count([](const auto& each) { return each.GetAnimator().GetFloat("isDriver") > 0; }) == 2);
}

TEST_CASE("a balloon lifts a car that somebody drives, and bursts once the car is gone") {
    Ground game;
    auto& smart = game.Bean<ISmartCarManager>();
    for (const bool isDestroyed : {false, true}) {
        const int car = game.Car(couple);
        game.Run(1);
        game.Dial<IAerostatAttacherManager>(car).AttachAerostat(car, game.PlaceOf(smart, car) + Vec3(0, 1.5f, 0));
        game.Run(4);
        CHECK_FALSE(game.RunUntil(6, [&] { return game.PlaceOf(smart, car).y < 7; }));
        isDestroyed ? smart.Hit(car, -1, 1e5f, DamageType::Simple, {}, Vec3::Up(), BodyPartType::Body)
                    : (void)smart.RemoveVehicleControl(car);
        CHECK(game.RunUntil(1, [&] { return !FindComponentAnywhere<Ballon>(game.world); }));
    }
}

TEST_CASE("a car goes from one to the next with its people, its damage and its balloon, and is a wreck in the end") {
    Ground game;
    auto& smart = game.Bean<ISmartCarManager>();
    auto& traffic = game.Bean<ITrafficManager>();
    const int car = game.Car({});
    game.Run(0.3f);  // nobody sits in it: it parks
    REQUIRE(traffic.IsContainsID(car));

    game.Dial<IHitReceiverManager>(car).Hit(car, -1, 100, DamageType::Simple, {}, Vec3::Up(), BodyPartType::Body);
    game.Dial<IAerostatAttacherManager>(car).AttachAerostat(car, game.PlaceOf(traffic, car) + Vec3::Up());
    std::unique_ptr<VehicleStatus> status = traffic.RemoveVehicleControl(car);
    const float health = status->CurrentHealth;
    CHECK(health < 450);
    REQUIRE(status->AerostatController);
    smart.AddVehicleControl(std::move(status));
    smart.SetCarRemovableInactiveSector(car, false);
    game.Run(15);
    REQUIRE(smart.IsContainsID(car));
    CHECK(game.PlaceOf(smart, car).y > 5);
    CHECK_FALSE(smart.IsPlayerCanGetInVehicle(car));

    game.Dial<IHitReceiverManager>(car).Hit(car, -1, health + 1, DamageType::Simple, {}, Vec3::Up(),
                                            BodyPartType::Body);
    CHECK_FALSE(smart.IsContainsID(car));
    CHECK(dynamic_cast<ICheckID&>(game.Bean<IDestroyedVehiclesManager>()).IsContainsID(car));
}

TEST_CASE("an ordered car comes down beside the player, and is his to use") {
    Ground game;
    auto& delivery = game.Bean<IVehicleDeliveryManager>();
    auto& player = game.Bean<IPlayerManager>();
    REQUIRE(delivery.IsCanOderVehicle());
    delivery.OrderVehicle("Vehicle/CarSmall/1");
    delivery.OrderVehicle("Vehicle/Moto/Sport_1");
    CHECK_FALSE(delivery.IsCanOderVehicle());
    game.Run(7);
    auto& traffic = game.Bean<ITrafficManager>();
    int landed = 0, last = 0;
    for (int id = 1; id < 1000; ++id) {
        if (!delivery.IsOrderedVehicle(id) || !traffic.IsContainsID(id)) continue;
        ++landed;
        last = id;
        CHECK(*traffic.GetDistance(id, player.GetPlayerPosition()) < 5);
    }
    REQUIRE(landed == 2);
    game.Bean<IDefaultPlayerActor>().ForceSitInCar(last);
    game.Run(1);
    game.Bean<ICurrentActorProcessor>().GetCurrentActorWithVehicle()->GetOutFromVehicle(true);
    game.Run(0.2f);
    CHECK(delivery.IsHaveVehiclesInDelivery());  // the other one waits
}

TEST_CASE("a motorcycle that a car rams falls aside, instead of standing before its bumper for the rest of the way") {
    Ground game;
    auto& traffic = game.Bean<ITrafficManager>();
    game.Bean<IDefaultPlayerActor>().ForceSitInCar(ParkCar(game.world, "Vehicle/CarMedium/1", {100, 0.1f, 10}, 0));
    const int along = ParkCar(game.world, "Vehicle/Moto/Sport_1", {100, 0.1f, 40}, 0);
    const int across = ParkCar(game.world, "Vehicle/Moto/Sport_1", {100, 0.1f, 70}, 90);
    game.Run(1);
    game.world.Get<Input>().Push({.kind = InputEvent::Kind::KeyDown, .key = Key::W});
    auto& player = game.Bean<IPlayerManager>();
    REQUIRE(game.RunUntil(20, [&] { return player.GetPlayerPosition().z > 140; }));
    for (const int id : {along, across}) CHECK(*traffic.GetDistance(id, player.GetPlayerPosition()) > 15);
}

TEST_CASE("police cars and vans stop before their own who are on foot between them and him") {
    std::string vehicle;
    SUBCASE("a patrol car") { vehicle = "Vehicle/Police/Sedan_1"; }
    SUBCASE("a van") { vehicle = "Vehicle/Police/Swat_1"; }
    Ground game;
    auto& player = game.Bean<IPlayerManager>();
    auto& people = game.Bean<INPCManager>();
    player.FreezeHp(true);
    game.Bean<IPoliceManager>().PlayerCreateCriminal(Criminal::KillCar, -1, player.GetPlayerPosition());
    game.Bean<IPoliceManager>().ChangeCriminalPoints(130);
    std::vector<int> officers;
    for (const float x : {98.5f, 100.0f, 101.5f})
        officers.push_back(people.SpawnSmartNPC("NPC/Police/Weak_1", {x, 0.1f, 30}, Quat::Euler(0, 180, 0), 0));
    game.Bean<ISmartCarManager>().SpawnSmartCar(vehicle, {"NPC/Police/Weak_3"}, {100, 0.1f, 130},
                                                Quat::Euler(0, 180, 0));
    for (int i = 0; i < 120; ++i) {
        game.Run(0.1f);
        for (const int officer : officers) CHECK(people.IsNPCAllRight(officer));
    }
}

TEST_CASE("a helicopter of the police hunts who has three stars, and leaves who has none") {
    Ground game;
    auto& helicopters = game.Bean<ISmartHelicopterManager>();
    auto& player = game.Bean<IPlayerManager>();
    const auto spawn = [&] {
        return helicopters.SpawnSmartHelicopter("Vehicle/Special/Helicopter_1", {"NPC/Police/Normal_1"}, {100, 0, 100},
                                                Quat::Euler(0, 180, 0));
    };
    const int harmless = spawn();
    game.Run(6);
    CHECK(*helicopters.GetDistance(harmless, player.GetPlayerPosition()) > 100);
    helicopters.RemoveVehicleControl(harmless);

    auto& police = game.Bean<IPoliceManager>();
    police.PlayerCreateCriminal(Criminal::KillCar, -1, player.GetPlayerPosition());  // there they look for him
    police.ChangeCriminalPoints(800);
    const int hunter = spawn();
    CHECK(helicopters.IsIDPoliceman(hunter));
    float health = player.GetPlayerHP();
    game.Run(8);
    CHECK(*helicopters.GetDistance(hunter, player.GetPlayerPosition()) < 65);
    CHECK((player.GetPlayerHP() < health || !player.IsAlive()));
}

TEST_CASE("a way that is asked for twice is cancelled, and one that begins nowhere never comes") {
    Ground game;
    auto& ways = game.Bean<IPathfindManager>();
    std::vector<Vec3> points;
    CHECK(ways.CreatePathRequest(1, {100, 0, 0}, {100, 0, 80}, RequestAgent::Car));
    CHECK_FALSE(ways.GetPointsFromPathRequest(1, points));
    CHECK_FALSE(ways.CreatePathRequest(1, {100, 0, 0}, {100, 0, 80}, RequestAgent::Car));
    CHECK(ways.CreatePathRequest(1, {100, 0, 0}, {100, 0, 80}, RequestAgent::Car));
    CHECK(ways.CreatePathRequest(2, {100, 500, 0}, {100, 0, 80}, RequestAgent::Car));
    game.Run(0.5f);
    REQUIRE(ways.GetPointsFromPathRequest(1, points));
    CHECK(Distance(points.back(), {100, 0, 80}) < 2);
    CHECK_FALSE(ways.GetPointsFromPathRequest(2, points));
    game.Run(6);
    CHECK_FALSE(ways.RemovePathRequest(1));  // too old
}

TEST_CASE("cars that blow each other up do so one after the other") {
    Ground game;
    auto& traffic = game.Bean<ITrafficManager>();
    auto& wrecks = dynamic_cast<ICheckID&>(game.Bean<IDestroyedVehiclesManager>());
    std::vector<int> cars;
    for (const float aside : {0.0f, 3.0f, 6.0f, 9.0f}) cars.push_back(game.Car({}, {100, 0.1f, 15 + aside}));
    game.Run(0.5f);
    for (const int car : cars) {
        std::unique_ptr<VehicleStatus> status = traffic.RemoveVehicleControl(car);
        REQUIRE(status);
        status->CurrentHealth = 5;
        traffic.AddVehicleControl(std::move(status));
    }
    game.Dial<IHitReceiverManager>(cars[0]).Hit(cars[0], -1, 5, DamageType::Simple, {}, Vec3::Up(), BodyPartType::Body);
    const auto countWrecks = [&] {
        return std::ranges::count_if(cars, [&](int car) { return wrecks.IsContainsID(car); });
    };
    CHECK(countWrecks() == 1);
    for (int before = 1; before < 4;) {
        REQUIRE(game.RunUntil(1, [&] { return countWrecks() > before; }));
        CHECK(countWrecks() == ++before);
    }
}
