#include <doctest/doctest.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>

#include "combat/camera/CameraFocusParameters.h"
#include "combat/camera/ICameraManager.h"
#include "combat/universaldialing/IAerostatAttacherManager.h"
#include "core/container/SceneContext.h"
#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/math/Random.h"
#include "engine/objects/Search.h"
#include "engine/physics/Physics.h"
#include "npc/INPCManager.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "player/actors/IPlayerActorWithVehicle.h"
#include "player/manager/IPlayerManager.h"
#include "tests/Game.h"
#include "tests/npc/StopWalkers.h"
#include "tests/traffic/ParkCar.h"
#include "traffic/smartcars/ISmartCarManager.h"
#include "vehicles/car/CarInfo.h"
#include "vehicles/special/ISpecialVehicleManager.h"
#include "vehicles/vehicle/IDestroyedVehiclesManager.h"
#include "vehicles/vehicle/IVehiclePresenter.h"
#include "world/balloons/Ballon.h"

using namespace Vontra;

namespace {

/// The city, with cars of its own at the kerb.
struct City {
    City() {
        game.Run(1);
        StopWalkers(game.world);
        DriveAway({25, 0, -83}, 30);
        for (const float z : {-90.0f, -83.0f, -76.0f}) {
            cars.push_back(ParkCar(game.world, "Vehicle/CarMedium/1", {17.2f, 0.05f, z}, 180));
        }
        cars.push_back(ParkCar(game.world, "Vehicle/Moto/Sport_1", {32.8f, 0.05f, -85}, 0));
        car = cars[0];
        game.Run(1);
    }
    /// Those who have parked there before.
    void DriveAway(Vec3 place, float distance) {
        for (const Object* const root : AllRoots(game.world)) {
            const auto* const parked = root->IsActiveInHierarchy() ? FindComponent<IVehiclePresenter>(*root) : nullptr;
            if (parked && Distance(parked->GetPosition(), place) < distance)
                Bean<ITrafficManager>().RemoveVehicleControl(parked->ID());
        }
    }
    template <class T>
    T& Bean() {
        return SceneContext::Instance(game.world).GetBean<T>();
    }
    bool IsSeen(int id) {
        return std::ranges::any_of(AllRoots(game.world), [&](const Object* root) {
            const auto* const each = FindComponentBelow<IVehiclePresenter>(*root);
            return each && each->ID() == id;
        });
    }
    void Shoot(int id) {
        auto& player = Bean<IPlayerManager>();
        Bean<ITrafficManager>().Hit(id, player.GetPlayerID(), 1e5f, DamageType::Bullet, {}, Vec3::Up(),
                                    BodyPartType::Body);
    }

    Game game{"Mission0"};
    std::vector<int> cars;
    int car = 0;
};

}  // namespace

TEST_CASE("a car changes hands, and is a wreck for five seconds in the end") {
    City city;
    REQUIRE(city.Bean<ITrafficManager>().IsContainsID(city.car));
    auto& traffic = city.Bean<ITrafficManager>();
    auto& modes = city.Bean<ICurrentActorProcessor>();
    auto& player = city.Bean<IPlayerManager>();
    const VehiclePose before = *traffic.GetVehiclePositionAndRotation(city.car);

    city.Bean<IDefaultPlayerActor>().ForceSitInCar(city.car);
    CHECK_FALSE(traffic.IsContainsID(city.car));
    city.game.Run(1);
    CHECK(player.IsCarIDPlayer(city.car, false));
    CHECK(Distance(player.GetPlayerPosition(), before.position) < 0.5f);

    modes.GetCurrentActorWithVehicle()->GetOutFromVehicle(true);
    CHECK(traffic.IsContainsID(city.car));
    CHECK_FALSE(player.IsCarIDPlayer(city.car, false));
    city.game.Run(1);
    CHECK(Distance(traffic.GetVehiclePositionAndRotation(city.car)->position, before.position) < 0.5f);

    city.Shoot(city.car);
    CHECK_FALSE(traffic.IsContainsID(city.car));
    auto& wrecks = dynamic_cast<ICheckID&>(city.Bean<IDestroyedVehiclesManager>());
    city.game.Run(4.5f);
    CHECK(wrecks.IsContainsID(city.car));
    city.game.Run(1);
    CHECK_FALSE(wrecks.IsContainsID(city.car));
}

TEST_CASE("who gets out on the side that the camera doesn't see has no car between them in the end") {
    City city;
    auto& camera = city.Bean<ICameraManager>();
    city.Bean<IDefaultPlayerActor>().ForceSitInCar(city.car);
    city.game.Run(1);
    camera.FocusOnTarget({.TargetDirection = {1, -0.1f, 0}});
    city.game.Run(0.2f);
    city.Bean<ICurrentActorProcessor>().GetCurrentActorWithVehicle()->GetOutFromVehicle(false);
    city.game.Run(3);
    REQUIRE_FALSE(city.Bean<ICurrentActorProcessor>().IsCurrentActorHasVehicle());
    const Vec3 eye = camera.GetGameCameraPosition();
    const Vec3 way = city.Bean<IPlayerManager>().GetPlayerPosition() + Vec3(0, 1, 0) - eye;
    CHECK_FALSE(city.game.world.Get<Physics>().Raycast({eye, way.Normalized()}, way.Length(),
                                                       {LayerMask{8}, Triggers::Ignored}));
}

TEST_CASE("whose car the player takes is on the street then, alive and with something against him") {
    City city;
    auto& smartCars = city.Bean<ISmartCarManager>();
    auto& people = city.Bean<INPCManager>();
    const int car =
        smartCars.SpawnSmartCar("Vehicle/CarMedium/1", {"NPC/Home/Lvl-1", "NPC/Home/Lvl-1"}, {17.2f, 0.05f, -60}, {});
    const std::vector<int> ids = smartCars.GetNPCInVehicle(car);
    REQUIRE(ids.size() == 2);
    city.Bean<IDefaultPlayerActor>().ForceSitInCar(car);
    city.game.Run(0.2f);
    CHECK(city.Bean<IPlayerManager>().IsCarIDPlayer(car, false));
    float most = 0;
    for (const int id : ids) CHECK(people.GetNPCHealth(id, most) > 0);
    city.Bean<ICurrentActorProcessor>().GetCurrentActorWithVehicle()->GetOutFromVehicle(true);
    CHECK(city.Bean<ITrafficManager>().GetNPCInVehicle(car).empty());
}

TEST_CASE("who sits in a car that blows up dies with it, and comes back to life on foot") {
    City city;
    REQUIRE(city.Bean<ITrafficManager>().IsContainsID(city.car));
    auto& player = city.Bean<IPlayerManager>();
    city.Bean<IDefaultPlayerActor>().ForceSitInCar(city.car);
    city.game.Run(1);
    auto& driving = dynamic_cast<IHitReceiverManager&>(*city.Bean<ICurrentActorProcessor>().GetCurrentActor());
    driving.Hit(city.car, -1, 1e6f, DamageType::Simple, {}, Vec3::Up(), BodyPartType::Body);
    CHECK_FALSE(player.IsAlive());
    city.game.Run(15);
    CHECK(player.IsAlive());
    CHECK_FALSE(city.Bean<ICurrentActorProcessor>().IsCurrentActorHasVehicle());
}

TEST_CASE("a car that is put somewhere else while he drives stands still there") {
    City city;
    auto& player = city.Bean<IPlayerManager>();
    const Vec3 place = city.Bean<ITrafficManager>().GetVehiclePositionAndRotation(city.car)->position;
    city.Bean<IDefaultPlayerActor>().ForceSitInCar(city.car);
    city.game.world.Get<Input>().Push({.kind = InputEvent::Kind::KeyDown, .key = Key::W});
    city.game.Run(3);
    city.game.world.Get<Input>().Push({.kind = InputEvent::Kind::KeyUp, .key = Key::W});
    REQUIRE(player.GetPlayerVelocity().Length() > 8);
    player.TeleportPlayer(place, Quat::Euler(0, 180, 0), true);
    city.game.Run(2);
    CHECK(Distance(player.GetPlayerPosition(), place) < 1);
}

TEST_CASE("a vehicle that can't be shown is nobody's, and leaves neither half of itself nor its balloon behind") {
    City city;
    auto& traffic = city.Bean<ITrafficManager>();
    auto& smartCars = city.Bean<ISmartCarManager>();
    auto& wrecks = dynamic_cast<ICheckID&>(city.Bean<IDestroyedVehiclesManager>());
    const Template noVehicle = city.game.world.GetTemplates().Get("Prop/Balloon");
    LogCapture log;
    for (int i = 0; i < 3; ++i) {
        CAPTURE(i);
        const int id = city.cars[i];
        dynamic_cast<IAerostatAttacherManager&>(traffic).AttachAerostat(
            id, traffic.GetVehiclePositionAndRotation(id)->position + Vec3::Up());
        REQUIRE(FindComponentAnywhere<Ballon>(city.game.world));
        std::unique_ptr<VehicleStatus> status = traffic.RemoveVehicleControl(id);
        auto broken = dynamic_cast<const CarInfo&>(*status->Info);
        (i == 2 ? broken.destroyedModel : broken.model) = noVehicle;
        status->Info = &broken;
        IVehicleManager& next = i == 1 ? static_cast<IVehicleManager&>(smartCars) : traffic;
        next.AddVehicleControl(std::move(status));
        CHECK(next.IsContainsID(id) == (i == 2));
        if (i == 2) city.Shoot(id);
        city.game.Run(0.5f);
        CHECK_FALSE((next.IsContainsID(id) || wrecks.IsContainsID(id)));
        CHECK_FALSE(city.IsSeen(id));
        CHECK_FALSE(FindComponentAnywhere<Ballon>(city.game.world));
        CHECK(log.Take().size() == 1);
    }
}

TEST_CASE("whoever presses keys at random drives, crashes, gets out or dies, and every car stays somebody's") {
    City city;
    LogCapture log;
    Random chance(7);
    auto& traffic = city.Bean<ITrafficManager>();
    auto& player = city.Bean<IPlayerManager>();
    auto& wrecks = dynamic_cast<ICheckID&>(city.Bean<IDestroyedVehiclesManager>());
    const auto push = [&](InputEvent::Kind kind, Key key) {
        city.game.world.Get<Input>().Push({.kind = kind, .key = key});
    };
    constexpr Key Keys[] = {Key::W, Key::W, Key::A, Key::D, Key::S, Key::Space};
    std::vector<int> cars = city.cars;
    const char* const minutes = std::getenv("DRIVE_MINUTES");  // for longer rides than a test may take
    int rides = 0;
    for (double end = (minutes ? std::atof(minutes) : 1) * 60; city.game.world.GetTime().Now() < end;) {
        const int car = cars[chance.Range(0, static_cast<int>(cars.size()))];
        if (!player.IsAlive() || !traffic.IsContainsID(car)) {
            city.game.Run(1);
            continue;
        }
        city.Bean<IDefaultPlayerActor>().ForceSitInCar(car);
        city.game.Run(0.5f);
        rides += player.IsCarIDPlayer(car, false);
        for (int i = 0; i < 30 && player.IsCarIDPlayer(car, false); ++i) {
            const Key key = Keys[chance.Range(0, static_cast<int>(std::size(Keys)))];
            push(InputEvent::Kind::KeyDown, key);
            city.game.Run(chance.Range(0.1f, 1.5f));
            push(InputEvent::Kind::KeyUp, key);
        }
        push(InputEvent::Kind::KeyDown, Key::E);
        city.game.Run(0.1f);
        push(InputEvent::Kind::KeyUp, Key::E);
        city.game.Run(4);
        CHECK(traffic.IsContainsID(car) + wrecks.IsContainsID(car) + player.IsCarIDPlayer(car, false) <= 1);
        if (!traffic.IsContainsID(car)) std::erase(cars, car);
        if (cars.empty()) break;
        CHECK(std::isfinite(player.GetPlayerPosition().x));
    }
    CHECK(rides >= 2);
    CHECK(log.Take() == std::vector<std::string>());
}
