#pragma once

#include <cmath>
#include <cstdio>
#include <deque>
#include <utility>

#include "bench/CitySession.h"
#include "combat/camera/ICameraManager.h"
#include "core/runtimeid/RuntimeID.h"
#include "devtools/walk/TurnView.h"
#include "engine/input/HeldKeys.h"
#include "engine/input/Input.h"
#include "engine/math/Scalar.h"
#include "engine/physics/Physics.h"
#include "player/presenters/IPlayerPresenter.h"
#include "player/presenters/RagdollPlayerPresenter.h"
#include "services/content/IDatabaseManager.h"
#include "traffic/cars/ITrafficManager.h"
#include "vehicles/car/CarInfo.h"
#include "vehicles/owner/NewVehicle.h"
#include "vehicles/special/ISpecialVehicleManager.h"
#include "world/roads/IRoadManager.h"

/// Takes the player along the roads of the city, as his hands would: at the wheel by keys, on foot by the stick.
class RoadDriver {
public:
    RoadDriver(CitySession& city, uint64_t seed, Vontra::RoadMapType map = Vontra::RoadMapType::CAR)
        : city(city), chance(seed), roads(city.Bean<Vontra::IRoadManager>()), map(map) {}
    virtual ~RoadDriver() = default;

    /// A car stands there, and he gets in.
    void TakeCar(const std::string& key, const Vontra::RoadPoint& place) {
        using namespace Vontra;
        auto& player = city.Bean<IPlayerManager>();
        LetGo();
        info = &city.Bean<IDatabaseManager>().GetInfo<CarInfo>(key);
        auto status = Zan::Mission::Vehicle::NewVehicle(*info, city.Bean<IRuntimeGeneratorID>().GetUniqueID(),
                                                        city.Bean<IDatabaseManager>(), chance);
        const RoadPoint& next = roads.GetRoadPoint(place.LinkedPointIndexes.front(), map);
        const engine::Quat heading = engine::Quat::Look((next.Point - place.Point).Flat());
        status->LastWorldPosition = place.Point + engine::Vec3(0, 0.4f, 0);
        status->LastWorldRotation = heading;
        auto& special = city.Bean<ISpecialVehicleManager>();
        IVehicleManager& owner =
            special.IsSpecialVehicleName(key) ? static_cast<IVehicleManager&>(special) : city.Bean<ITrafficManager>();
        owner.AddVehicleControl(std::move(status));
        city.Run(0.1f);
        const float aside = info->vehicleDimensions.x / 2 + 1.4f;
        city.Stand(place.Point + heading * engine::Vec3(-aside, 0.1f, 0), heading.EulerAngles().y + 90);
        city.Run(1);
        Press(engine::Key::E);
        for (int i = 0; i < 400 && !player.IsPlayerCarDrive(); ++i) city.Run(0.02f);
        GoOnFrom(next);
    }
    /// A car stands near him, where its door can be opened.
    void TakeAnyCar(const std::string& key) {
        auto& player = city.Bean<Vontra::IPlayerManager>();
        for (int i = 0; i < 6 && !player.IsPlayerCarDrive(); ++i) {
            const engine::Vec3 aside(chance.Range(-60.0f, 60.0f), 0, chance.Range(-60.0f, 60.0f));
            TakeCar(key, Nearest(player.GetPlayerPosition() + aside));
        }
    }
    /// On foot.
    void Run() {
        info = nullptr;
        Hold(engine::Key::LeftShift, true);
        GoOnFrom(Return(city.Bean<Vontra::IPlayerManager>().GetPlayerPosition()));
    }
    void LetGo() {
        held.HoldOnly(city.world.Get<engine::Input>(), {});
        SetStick({});
    }

    /// One step.
    void Drive() {
        auto& player = city.Bean<Vontra::IPlayerManager>();
        const engine::Vec3 position = player.GetPlayerPosition();
        const float speed = player.GetPlayerVelocity().Length();
        const float reach = info ? 4 + speed * 0.28f : 1.5f;
        for (int i = 0; i < 6 && Distance(position.Flat(), way.front()->Point.Flat()) < reach; ++i)
            way.pop_front(), Extend(position);
        if (Distance(position.Flat(), way.front()->Point.Flat()) > 45) GoOnFrom(Return(position));
        Extend(position);
        if (!info) CountStanding(speed);
        if (slow > 1.5f) back = 1.6f, slow = 0;
        if (back > 0 && (back -= engine::Time::Step) <= 0) GoOnFrom(Return(position));
        if (info) {
            Steer(position, speed);
        } else {
            Walk();
        }
    }

    /// Whoever plays for long gets offers, which stop the game.
    void CloseWindow() {
        Hold(engine::Key::Escape, true);
        city.world.RunFrame(engine::Time::Step);
        Hold(engine::Key::Escape, false);
        city.world.RunFrame(engine::Time::Step);
    }

    bool IsTank() const { return info && info->prototype == Vontra::VehiclePrototype::Tank; }

    /// Not where a car is parked, or none leads on.
    const Vontra::RoadPoint& Nearest(engine::Vec3 position) const {
        const Vontra::RoadPoint* nearest = nullptr;
        for (int i = 0; i < roads.GetCountRoadPoints(map); ++i) {
            const Vontra::RoadPoint& point = roads.GetRoadPoint(i, map);
            if ((point.Parking && map == Vontra::RoadMapType::CAR) || point.LinkedPointIndexes.empty()) continue;
            if (!nearest || Distance(point.Point, position) < Distance(nearest->Point, position)) nearest = &point;
        }
        return *nearest;
    }
    bool isCareful = false;  ///< he goes round what is in his way, or brakes for it
    bool isInHurry = false;  ///< he doesn't stop for it
    float grip = 5;          ///< m/s², that he dares in a bend
    float farthest = 60;     ///< m, that he thinks ahead
    float fastest = 70;      ///< m/s, on an empty straight

protected:
    /// Where he goes on to from there: mostly straight ahead.
    virtual const Vontra::RoadPoint& Choose(const Vontra::RoadPoint& from) {
        constexpr float Turns = 0.25f;  // share of the crossings
        const int links = chance.Share() < Turns ? static_cast<int>(from.LinkedPointIndexes.size()) : 1;
        return roads.GetRoadPoint(from.LinkedPointIndexes[chance.Range(0, links)], map);
    }

    /// Where he goes on when he has strayed from his way.
    virtual const Vontra::RoadPoint& Return(engine::Vec3 position) {
        if (!info) return Nearest(position);
        const engine::Vec3 ahead = Ahead();
        const Vontra::RoadPoint* best = nullptr;
        float least = 0;
        for (int i = 0; i < roads.GetCountRoadPoints(map); ++i) {
            const Vontra::RoadPoint& point = roads.GetRoadPoint(i, map);
            if (point.Parking || point.LinkedPointIndexes.empty()) continue;
            const engine::Vec3 lane = roads.GetRoadPoint(point.LinkedPointIndexes.front(), map).Point - point.Point;
            // m; a lane that leads back costs a detour.
            const float costs = Distance(position + ahead * 8, point.Point) + Angle(ahead, lane.Flat()) * 0.4f;
            if (!best || costs < least) best = &point, least = costs;
        }
        return *best;
    }

    void Hold(engine::Key key, bool isDown) { held.Hold(city.world.Get<engine::Input>(), key, isDown); }
    void Press(engine::Key key) {
        Hold(key, true);
        city.Run(0.1f);
        Hold(key, false);
    }
    void CountStanding(float speed) { slow = speed < 1 ? slow + engine::Time::Step : 0; }
    /// On foot, so many degrees beside the straight way.
    void StepTo(engine::Vec3 goal, float beside = 0) {
        auto& player = city.Bean<Vontra::IPlayerManager>();
        // Whoever lies and rolls about doesn't get up.
        if (dynamic_cast<const Vontra::Zan::Mission::Player::RagdollPlayerPresenter*>(
                &player.GetCurrentPlayerPresenter()))
            return SetStick({});
        const engine::Vec3 look = city.Bean<Vontra::ICameraManager>().GetGameCameraForward();
        Hold(engine::Key::Space, slow > 0.4f);  // over what is in his way
        const float angle =
            SignedAngle(look.Flat(), (goal - player.GetPlayerPosition()).Flat(), engine::Vec3::Up()) + beside;
        SetStick(engine::Vec2(std::sin(angle * engine::ToRadians), std::cos(angle * engine::ToRadians)));
    }
    void SetStick(engine::Vec2 amount) {
        city.world.Get<engine::Input>().Push(
            {.kind = engine::InputEvent::Kind::Stick, .pad = 1, .stick = engine::PadStick::Left, .amount = amount});
    }

    CitySession& city;
    engine::Random chance;
    const Vontra::IRoadManager& roads;
    const Vontra::RoadMapType map;

private:
    static constexpr float Braking = 5;  // m/s²

    engine::Vec3 Ahead() const {
        return city.Bean<Vontra::IPlayerManager>().GetCurrentPlayerPresenter().GetTransform().Pose().Forward().Flat();
    }
    void GoOnFrom(const Vontra::RoadPoint& point) {
        way.assign(1, &point);
        slow = back = aside = 0;
        Extend(point.Point);
    }
    void Extend(engine::Vec3 position) {
        if (way.empty()) way.push_back(&Nearest(position));
        while (way.size() < 3 || (way.size() < 40 && Distance(position, way.back()->Point) < farthest)) {
            way.push_back(way.back()->LinkedPointIndexes.empty() ? &Nearest(way.back()->Point + engine::Vec3(10, 0, 10))
                                                                 : &Choose(*way.back()));
        }
    }

    /// m/s, at which he still gets round each bend ahead, and round the one that he is in.
    float SafeSpeed(engine::Vec3 position) const {
        const engine::Vec3 next = (Beside(0, aside) - position).Flat();
        float safe = fastest, far = next.Length();
        constexpr float Straight = 12;  // degrees
        if (const float angle = engine::Min(Angle(Ahead(), next), 90.0f); angle > Straight) {
            safe = std::sqrt(grip * far / 2 / std::sin(angle * engine::ToRadians));
        }
        for (size_t i = 0; i + 1 < way.size(); ++i) {
            const engine::Vec3 in = i > 0 ? (way[i]->Point - way[i - 1]->Point).Flat() : next,
                               out = (way[i + 1]->Point - way[i]->Point).Flat();
            const float turn = engine::Max(engine::Angle(in, out) * engine::ToRadians, 0.001f);
            const float radius = engine::Clamp((in.Length() + out.Length()) / 2, 1.0f, 14.0f) / turn;
            safe = engine::Min(safe, std::sqrt(grip * radius + 2 * Braking * far));
            far += out.Length();
        }
        return safe;
    }
    /// That point of his way, so many metres to the right.
    engine::Vec3 Beside(size_t i, float offset) const {
        const engine::Vec3 ahead = (way[i + 1]->Point - way[i]->Point).Flat().Normalized();
        return way[i]->Point + Cross(engine::Vec3::Up(), ahead) * (offset - LeftOfLane());
    }
    /// m, that a wide vehicle keeps from those that are parked beside its lane.
    float LeftOfLane() const { return engine::Max(0, info->vehicleDimensions.x / 2 - 1.2f); }
    bool IsBeforeCrossing(engine::Vec3 position) const {
        constexpr float Queue = 50;  // m
        return std::ranges::any_of(way, [&](const Vontra::RoadPoint* point) {
            return point->StopLine && Distance(point->Point, position) < Queue;
        });
    }
    /// Whether those who drive there go where he goes.
    bool IsOwnSide(engine::Vec3 place) const {
        constexpr float HalfLane = 1.6f;  // m
        const engine::Vec3 ahead = (way[1]->Point - way[0]->Point).Flat().Normalized();
        for (int i = 0; i < roads.GetCountRoadPoints(map); ++i) {
            const Vontra::RoadPoint& point = roads.GetRoadPoint(i, map);
            if (point.Parking || point.LinkedPointIndexes.empty()) continue;
            const engine::Vec3 lane =
                (roads.GetRoadPoint(point.LinkedPointIndexes.front(), map).Point - point.Point).Flat();
            const engine::Vec3 there = (place - point.Point).Flat();
            const float along = Dot(there, lane.Normalized());
            if (along < 0 || along > lane.Length() || Dot(lane.Normalized(), ahead) < 0.7f) continue;
            if ((there - lane.Normalized() * along).Length() < HalfLane) return true;
        }
        return false;
    }
    /// m, that are free ahead if he goes on so far to the right of his lane.
    float FreeAhead(engine::Vec3 position, float offset, float length) const {
        constexpr engine::Vec3 height(0, 1.2f, 0);
        const float half = info->vehicleDimensions.x / 2 + 0.15f;
        const engine::LayerMask things{0, 3, 8}, people{15, 17};
        const auto others =
            engine::Queries::Filter(isInHurry ? things : things | people, engine::Triggers::Ignored)
                .Except(city.Bean<Vontra::IPlayerManager>().GetCurrentPlayerPresenter().GetTransform().Root());
        engine::Vec3 from = position;
        float free = 0;
        for (size_t i = 0; i + 1 < way.size() && free < length; ++i) {
            const engine::Vec3 line = Beside(i, offset) - from, ahead = line.Normalized();
            const float ownCar = i == 0 ? info->vehicleDimensions.z / 2 + half + 0.3f : 0;
            if (line.Length() < ownCar + 1) continue;
            const auto hit = city.world.Get<engine::Physics>().Cast(
                engine::Sphere{from + height + ahead * ownCar, half}, ahead, line.Length() - ownCar, others);
            if (hit) return free + hit->distance;
            free += line.Length() - ownCar;
            from = from + line;
        }
        return length;
    }
    /// m/s; at a red light he slows down and looks.
    float SafeAtLights(engine::Vec3 position) const {
        constexpr float Slow = 6, Sees = 45;
        const auto light = city.world.Get<engine::Physics>().Raycast(
            {position + engine::Vec3(0, 1, 0), (way[1]->Point - position).Normalized()}, Sees, engine::LayerMask{12});
        return light ? std::sqrt(Slow * Slow + 2 * Braking * light->distance) : 99;
    }
    /// m/s, at which he can still stop for whoever is about to step before him.
    float SafeForWalkers(engine::Vec3 position, float speed) const {
        const float wide = info->vehicleDimensions.x / 2 + 0.9f, nose = info->vehicleDimensions.z / 2 + wide;
        const engine::Vec3 ahead = (Beside(0, aside) - position).Flat().Normalized();
        const auto walker = city.world.Get<engine::Physics>().Cast(
            engine::Sphere{position + engine::Vec3(0, 1, 0) + ahead * nose, wide}, ahead,
            4 + speed * speed / Braking / 2 + speed * 0.3f, engine::LayerMask{15});
        return walker ? std::sqrt(2 * Braking * engine::Max(0.0f, walker->distance - 1)) : 99;
    }
    /// Looks for the lane that is free for longest. m/s, at which he can still stop in it.
    float Dodge(engine::Vec3 position, float speed) {
        const float length = 10 + speed * speed / Braking / 2 + speed;
        float free = FreeAhead(position, aside, length), to = aside;
        const bool isTooLate = free < speed * 0.6f;
        for (const float each : {0.0f, -1.2f, -2.4f, -3.6f, 1.2f}) {
            if (isTooLate || (free >= length && (each != 0 || aside == 0))) continue;
            const bool isOverTheLine = info->vehicleDimensions.x / 2 + LeftOfLane() - each > 2.2f;
            const bool mayMeetOthers = isOverTheLine && !isInHurry && !IsOwnSide(Beside(0, each));
            if (mayMeetOthers && IsBeforeCrossing(position)) continue;  // they only wait there
            const float needed = mayMeetOthers ? 3 * length + 40 : 0;
            const float other = FreeAhead(position, each, engine::Max(length, needed));
            if (other >= needed && (other > free + 8 || (each == 0 && other >= free))) free = other, to = each;
        }
        aside = to;
        pushes = free < 0.5f;
        return free < length ? std::sqrt(2 * Braking * engine::Max(0.0f, free - 3)) : 99;
    }
    void Steer(engine::Vec3 position, float speed) {
        constexpr float Reaction = 0.1f;  // s
        const double now = city.world.GetTime().Now();
        if (isCareful && now > nextLook) {
            nextLook = now + Reaction;
            mayDrive = Dodge(position, speed);
            mayDrive = isInHurry ? engine::Max(mayDrive, 9.0f)
                                 : std::min({mayDrive, SafeAtLights(position), SafeForWalkers(position, speed)});
        }
        const bool isTank = IsTank();
        constexpr float TankTurns = 5;  // m/s, or it circles round a goal beside it
        constexpr float TankRolls = 9;  // m/s, or it goes wide in bends
        const float wanted = std::min({SafeSpeed(position), mayDrive, isTank ? TankRolls : 99});
        const float angle = SignedAngle(Ahead(), (Beside(0, aside) - position).Flat(), engine::Vec3::Up());
        // Who waits behind others doesn't back away from them, or not soon; a tank would roll over those behind it.
        const float impatience = wanted > 4 ? 1 : isTank ? 0.1f : 0.2f;
        slow = speed < 1 || pushes ? slow + engine::Time::Step * impatience : 0;
        const bool isBack = back > 0;
        if (isTank) {
            LookAlong(angle);
        } else {
            Hold(engine::Key::A, isBack ? angle > 4 : angle < -4);
            Hold(engine::Key::D, isBack ? angle < -4 : angle > 4);
        }
        float power = wanted;
        if (isTank && std::fabs(angle) > 5)
            power = std::fabs(angle) > 60 ? TankTurns : TankRolls + 3;  // else it rolls on
        const bool stillReverses =
            Dot(city.Bean<Vontra::IPlayerManager>().GetPlayerVelocity(), Ahead()) < -1;  // W brakes, and S doesn't
        Hold(engine::Key::W, !isBack && (speed < power || stillReverses));
        const bool canBrake = !isTank || std::fabs(angle) < 30;  // else it turns round
        Hold(engine::Key::S, isBack || (canBrake && !stillReverses && speed > power + 2));
    }
    /// A tank drives to where he looks, and turns the harder the farther aside that is.
    void LookAlong(float aside) {
        constexpr float Fastest = 150 * engine::Time::Step, Farther = 2;  // degrees
        const engine::Vec3 goal = engine::Quat::Euler(0, engine::Clamp(aside * Farther, -90.0f, 90.0f), 0) * Ahead();
        const float angle =
            SignedAngle(city.Bean<Vontra::ICameraManager>().GetGameCameraForward().Flat(), goal, engine::Vec3::Up());
        Vontra::Zan::Mission::Duel::TurnView(city.world.Get<engine::Input>(),
                                             {engine::Clamp(angle, -Fastest, Fastest), 0});
    }
    void Walk() { StepTo(way[0]->Point, back > 0.8f ? 110.0f : 0.0f); }

    const Vontra::CarInfo* info = nullptr;  // null on foot
    std::deque<const Vontra::RoadPoint*> way;
    engine::HeldKeys held;
    float slow = 0, back = 0;  // s
    float aside = 0;           // m to the right of his lane
    float mayDrive = 99;       // m/s
    bool pushes = false;       // something before him
    double nextLook = 0;       // s
};
