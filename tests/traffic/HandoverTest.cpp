#include <doctest/doctest.h>

#include <cmath>
#include <functional>

#include "combat/universaldialing/IAerostatAttacherManager.h"
#include "combat/universaldialing/IHitReceiverManager.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "engine/input/Input.h"
#include "engine/objects/Search.h"
#include "engine/physics/Body.h"
#include "npc/NPCStatus.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/actors/IPlayerActorWithVehicle.h"
#include "player/manager/IPlayerManager.h"
#include "tests/traffic/ParkCar.h"
#include "tests/traffic/Streets.h"
#include "vehicles/physics/Wheel.h"
#include "vehicles/vehicle/IVehiclePresenter.h"
#include "vehicles/vehicle/VehicleModelHelper.h"
#include "vehicles/vehicle/VehicleSit.h"
#include "vehicles/vehicle/VehicleStatus.h"
#include "world/balloons/IAerostatMover.h"
#include "world/roads/IRoadManager.h"

using namespace Vontra;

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

TEST_CASE_FIXTURE(Streets, "who flees from shots gets away along the lanes, not over the pavement") {
    const auto& roads = Bean<IRoadManager>();
    const auto isOnLane = [&](Vec3 place) {
        constexpr float Beside = 3;  // m
        for (int i = 0; i < roads.GetCountRoadPoints(RoadMapType::CAR); ++i) {
            const RoadPoint& point = roads.GetRoadPoint(i, RoadMapType::CAR);
            if (point.Parking || point.LinkedPointIndexes.empty()) continue;
            const Vec3 next = roads.GetRoadPoint(point.LinkedPointIndexes.front(), RoadMapType::CAR).Point;
            const Vec3 way = next - point.Point;
            const float share = engine::Clamp01(Dot(place - point.Point, way) / way.SquaredLength());
            if (Distance(place, point.Point + way * share) < Beside) return true;
        }
        return false;
    };
    int onLane = 0, beside = 0;  // s
    int gone = 0;
    for (int i = 0; i < 4; ++i) {
        const int car = Driving();
        REQUIRE(car > 0);
        const Vec3 start = traffic.GetVehiclePositionAndRotation(car)->position;
        traffic.Hit(car, Bean<IPlayerManager>().GetPlayerID(), 10, DamageType::Simple, {}, Vec3::Up(),
                    BodyPartType::Body);
        float away = 0;
        for (int second = 0; second < 20 && smart.IsContainsID(car); ++second) {
            const Vec3 place = smart.GetVehiclePositionAndRotation(car)->position;
            ++(isOnLane(place) ? onLane : beside);
            away = std::max(away, Distance(place, start));
            Run(1);
        }
        if (away > 40) ++gone;
    }
    CHECK(gone >= 3);  // one may run into others at a crossing, and get out
    CHECK(onLane > 4 * beside);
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
    constexpr float RedLight = 50;  // s, that it may stand before now
    CHECK(RunUntil(RedLight, [&] {
        const auto now = traffic.IsContainsID(car) ? traffic.GetVehiclePositionAndRotation(car)
                                                   : smart.GetVehiclePositionAndRotation(car);
        return !now || Distance(now->position, pose.position) > 3;
    }));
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
        for (const VehicleSit& seat : shown.GetSeats()) {
            look.doors.push_back(seat.doorJoint ? seat.GetCurrentAnimationProgress() : 0);  // a bicycle has none
        }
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
        constexpr float DoorStep = 0.07f;  // of its way in a frame
        CAPTURE(shallSit);
        const Vec3 start = See().place;
        Run(Time::Step);
        Vec3 way = See().place - start;  // it may still roll
        for (const auto kind : {InputEvent::Kind::KeyDown, InputEvent::Kind::KeyUp}) {
            world.Get<Input>().Push({.kind = kind, .key = Key::E});
            for (int frame = 0; frame < (kind == InputEvent::Kind::KeyDown ? 5 : 400); ++frame) {
                const Look before = See();
                Run(Time::Step);
                Compare(before, DoorStep, way);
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
