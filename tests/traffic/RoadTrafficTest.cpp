#include <doctest/doctest.h>

#include <algorithm>
#include <cmath>
#include <functional>
#include <map>

#include "combat/universaldialing/IAerostatAttacherManager.h"
#include "combat/universaldialing/IHitReceiverManager.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "engine/input/Input.h"
#include "engine/objects/Search.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "npc/NPCStatus.h"
#include "npc/police/IPoliceManager.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "player/actors/IPlayerActorWithVehicle.h"
#include "player/manager/IPlayerManager.h"
#include "tests/player/Mission.h"
#include "tests/traffic/Lookout.h"
#include "tests/traffic/ParkCar.h"
#include "tests/traffic/WhyItStands.h"
#include "traffic/smartcars/ISmartCarManager.h"
#include "vehicles/physics/Wheel.h"
#include "vehicles/vehicle/IVehiclePresenter.h"
#include "vehicles/vehicle/VehicleInfo.h"
#include "vehicles/vehicle/VehicleModelHelper.h"
#include "vehicles/vehicle/VehicleSit.h"
#include "vehicles/vehicle/VehicleStatus.h"
#include "world/balloons/IAerostatMover.h"
#include "world/city/CityRoads.h"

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

namespace {

/// One car over the time.
struct Watched {
    Vec3 place;
    float stands = 0;        // s
    Ref<Collider> redLight;  // that it drives towards
    float seesRed = 0;       // s

    /// It has driven past it although it still is red, and was so before it could no longer stop.
    bool RanRedLight() const {
        if (!redLight || !redLight->IsEnabled() || seesRed < 2) return false;
        const Transform& line = redLight->Pose();
        return Dot(line.Forward(), place - line.Position()) > 0;
    }
};

}  // namespace

// TRAFFIC_MINUTES=60 watches the whole city: he is carried from crossing to crossing. TRAFFIC_FROM=7 begins at another
// one, and all comes differently.
TEST_CASE_FIXTURE(Streets,
                  "cars drive through the streets, wait for each other and for red, and none gets stuck or lost") {
    const char* const minutes = std::getenv("TRAFFIC_MINUTES");
    const auto crossings =
        Zan::Mission::City::CrossingsOf(*world.GetAssets().Get<Zan::Mission::City::CityPlan>("Plan"));
    const double end = world.GetTime().Now() + (minutes ? std::atof(minutes) * 60 : 100);
    constexpr float interval = 1, twoCycles = 140, noteworthy = 80, stay = 160;  // s
    const LayerMask ground{0, 1}, walls{0, 3}, redLights{12};
    std::map<int, Watched> known;
    int moves = 0, waits = 0;
    double next = world.GetTime().Now() + (minutes ? 0 : stay);
    const char* const first = std::getenv("TRAFFIC_FROM");
    for (size_t crossing = first ? std::atoi(first) : 0; world.GetTime().Now() < end;) {
        Run(interval);
        const Queries& physics = world.Get<Physics>();
        for (const auto* const car : Cars()) {
            const Vec3 place = car->GetPosition();
            const Quat rotation = car->GetRotation();
            CAPTURE(world.GetTime().Now());
            CAPTURE(car->ID());
            CAPTURE(place.x);
            CAPTURE(place.z);
            Watched& watched = known.try_emplace(car->ID(), Watched{place}).first->second;
            const bool drives = Distance(watched.place, place) > 0.2f;
            watched.stands = drives ? 0 : watched.stands + interval;
            watched.place = place;
            CHECK(car->GetRootGameObject().Pose().Up().y > 0.9f);
            const auto below = physics.Raycast({place + Vec3::Up(), -Vec3::Up()}, 3, ground);
            if (below) CHECK(std::fabs(below->distance - 1) < 0.35f);
            CHECK_FALSE(physics.TouchesAny(Box{place + Vec3::Up() * 1.1f, {0.6f, 0.3f, 1.5f}, rotation},
                                           {walls, Triggers::Ignored}));
            if (!HasDriver(car->ID())) continue;
            if (watched.stands == twoCycles) FAIL_CHECK(WhyItStands(*car, traffic));
            if (minutes && watched.stands == noteworthy) MESSAGE(WhyItStands(*car, traffic));
            CHECK_FALSE(watched.RanRedLight());
            const auto light = physics.Raycast({place + Vec3::Up() * 0.5f, rotation * Vec3::Forward()}, 15, redLights);
            constexpr float nose = 5;  // m: longer cars may stand on the line already
            const bool isHis = light && light->distance > nose &&
                               Dot(light->collider->Pose().Forward(), rotation * Vec3::Forward()) > 0.9f;
            watched.seesRed = isHis && watched.redLight.Is(light->collider) ? watched.seesRed + interval : interval;
            watched.redLight = isHis ? light->collider : nullptr;
            (drives ? moves : waits) += 1;
        }
        if (world.GetTime().Now() < next) continue;
        next += stay;
        while (!crossings[++crossing % crossings.size()].hasLights) {
        }
        WatchFromAbove(world, crossings[crossing % crossings.size()].center);
        known.clear();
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
    const bool drivesOn = Shown(car) && BodyOf(*Shown(car))->IsKinematic(), wasThrownOut = !HasDriver(car);
    CHECK((smart.IsContainsID(car) || drivesOn || wasThrownOut));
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

namespace {

/// One car, whoever shows it, as anybody sees it between two steps.
struct Handover : Streets {
    struct Look {
        Vec3 place;
        Quat rotation;
        std::vector<float> doors;
        std::vector<Vec3> wheels;  ///< seen from the car
        Color paint;
        bool hangs;
    };

    IVehiclePresenter& Shown() {
        std::vector<IVehiclePresenter*> all;
        for (Object* const root : AllRoots(world)) {
            auto* const each = root->IsActiveInHierarchy() ? FindComponent<IVehiclePresenter>(*root) : nullptr;
            if (each && each->ID() == car) all.push_back(each);
        }
        if (all.size() != 1) throw std::runtime_error(std::to_string(all.size()) + " are seen");
        return *all[0];
    }
    Look See() {
        const IVehiclePresenter& shown = Shown();
        const Matrix seen = shown.GetRootGameObject().Pose().Seen();
        Look look{seen.origin, Quat::Look(seen.forward, seen.up), {}, {}, {}, false};
        ForEachComponent<Wheel>(shown.GetRootGameObject(), Inactive::Skipped, [&](const Wheel& wheel) {
            look.wheels.push_back(seen.Inverse().Point(wheel.visual->Pose().Seen().origin));
        });
        for (const VehicleSit& seat : shown.GetSeats()) look.doors.push_back(seat.GetCurrentAnimationProgress());
        ForEachComponent<VehicleModelHelper>(shown.GetRootGameObject(), Inactive::Skipped, [&](auto& model) {
            for (const Ref<Visual>& part : model.ColorizedParts) look.paint = part->Properties().GetColor("_ColorVar0");
        });
        for (auto* const owner : {dynamic_cast<IAerostatMover*>(&traffic), dynamic_cast<IAerostatMover*>(&smart)}) {
            look.hangs |= owner->GetAttachPoint(car).attachedTransform != nullptr;
        }
        return look;
    }
    /// Nothing has jumped since. `way`: what it should have rolled meanwhile.
    void Compare(const Look& before, float doorStep = 0, Vec3 way = {}) {
        const Look now = See();
        CHECK(Distance(now.place, before.place + way) < 0.02f);
        CHECK(Angle(now.rotation, before.rotation) < 0.5f);
        CHECK(now.paint == before.paint);
        CHECK(now.hangs == before.hangs);
        REQUIRE(now.wheels.size() == before.wheels.size());
        for (size_t i = 0; i < now.wheels.size(); ++i) CHECK(Distance(now.wheels[i], before.wheels[i]) < 0.03f);
        REQUIRE(now.doors.size() == before.doors.size());
        for (size_t i = 0; i < now.doors.size(); ++i) {
            CHECK(std::fabs(now.doors[i] - before.doors[i]) <= doorStep + 1e-4f);
        }
    }
    void Change(const std::string& how, const std::function<void()>& act) {
        CAPTURE(how);
        const Look before = See();
        act();
        Compare(before);
    }
    /// He gets in or out, as the key tells him.
    void PressAndWatch(bool shallSit) {
        constexpr float doorStep = 0.07f;  // of its way in a frame
        CAPTURE(shallSit);
        const Vec3 start = See().place;
        Run(Time::Step);
        Vec3 way = See().place - start;  // it may still roll
        for (const auto kind : {InputEvent::Kind::KeyDown, InputEvent::Kind::KeyUp}) {
            world.Get<Input>().Push({.kind = kind, .key = Key::E});
            for (int frame = 0; frame < (kind == InputEvent::Kind::KeyDown ? 5 : 400); ++frame) {
                const Look before = See();
                Run(Time::Step);
                Compare(before, doorStep, way);
                way = See().place - before.place;
            }
        }
        CHECK(Bean<IPlayerManager>().IsCarIDPlayer(car, false) == shallSit);
    }
    void Hit(float damage) {
        Bean<IUniversalDialer>().Dial<IHitReceiverManager>(car).Hit(
            car, Bean<IPlayerManager>().GetPlayerID(), damage, DamageType::Simple, {}, Vec3::Up(), BodyPartType::Body);
    }

    const int car = Driving();
};

}  // namespace

TEST_CASE_FIXTURE(Handover, "nobody sees a car change hands: from its driver to the player and to its wreck") {
    REQUIRE(car > 0);
    const std::vector<int> people = traffic.GetNPCInVehicle(car);
    REQUIRE_FALSE(people.empty());
    Shown().GetSeats()[0].Open(false);
    Change("he is shot at", [&] { Hit(60); });
    REQUIRE(smart.IsContainsID(car));
    CHECK(smart.GetNPCInVehicle(car) == people);
    Change("he calms down", [&] { traffic.AddVehicleControl(smart.RemoveVehicleControl(car)); });
    CHECK(traffic.GetNPCInVehicle(car) == people);
    Shown().GetSeats()[0].Close(false);
    Run(0.5f);

    const VehiclePose pose = *traffic.GetVehiclePositionAndRotation(car);
    Bean<IPlayerManager>().TeleportPlayer(pose.position + pose.rotation * Vec3(-2, 0.2f, 0), pose.rotation, true);
    Run(0.2f);
    PressAndWatch(true);
    const auto& driving = *Bean<ICurrentActorProcessor>().GetCurrentActorWithVehicle();
    CHECK(driving.GetVehicleHP() == driving.GetVehicleMaxHP() - 60);
    PressAndWatch(false);
    CHECK(traffic.GetNPCInVehicle(car).empty());

    Bean<IUniversalDialer>().Dial<IAerostatAttacherManager>(car).AttachAerostat(car, See().place + Vec3::Up());
    CHECK(See().hangs);
    Change("a balloon lifts it", [&] { smart.AddVehicleControl(traffic.RemoveVehicleControl(car)); });
    Change("and further", [&] { traffic.AddVehicleControl(smart.RemoveVehicleControl(car)); });
    std::unique_ptr<VehicleStatus> status = traffic.RemoveVehicleControl(car);
    CHECK(status->CurrentHealth <= status->Info->defaultHealth - 60);  // it may have rolled against something
    traffic.AddVehicleControl(std::move(status));
    const Look last = See();
    Hit(1e5f);
    CHECK(Distance(Shown().GetPosition(), last.place) < 0.02f);
    CHECK(Angle(Shown().GetRotation(), last.rotation) < 0.5f);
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
