#pragma once

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <vector>

#include "bench/CitySession.h"
#include "core/runtimeid/RuntimeID.h"
#include "engine/input/Input.h"
#include "engine/math/Scalar.h"
#include "npc/police/IPoliceManager.h"
#include "npc/police/IPolicemanHolder.h"
#include "player/presenters/IPlayerPresenter.h"
#include "services/content/IDatabaseManager.h"
#include "traffic/cars/ITrafficManager.h"
#include "traffic/roads/IRoadManager.h"
#include "vehicles/car/CarInfo.h"
#include "vehicles/owner/NewVehicle.h"

namespace Vontra {

inline std::vector<const IPolicemanHolder*> Pursuers(CitySession& city) {
    auto all = SceneContext::Instance(city.world).GetBeans<IPolicemanHolder>();
    std::vector<const IPolicemanHolder*> pursuers;
    for (const IPolicemanHolder* holder : all) {
        if (holder->GetPursuit() == PursuitType::OnGround) pursuers.push_back(holder);
    }
    return pursuers;
}

/// Drives the player's car along the roads, as his hands would.
class GetawayDriver {
public:
    /// `flees`: from where they look for him, and round those who might see him; else it goes anywhere.
    GetawayDriver(CitySession& city, uint64_t seed, bool flees)
        : city(city), chance(seed), flees(flees), roads(city.Bean<IRoadManager>()) {}

    /// A car stands beside him, and he gets in.
    void TakeCar() {
        auto& player = city.Bean<IPlayerManager>();
        const Vec3 aside(chance.Range(-60.0f, 60.0f), 0, chance.Range(-60.0f, 60.0f));
        const RoadPoint& place = Nearest(player.GetPlayerPosition() + aside);
        auto status = Zan::Mission::Vehicle::NewVehicle(
            city.Bean<IDatabaseManager>().GetInfo<CarInfo>("Vehicle/CarMedium/8"),
            city.Bean<IRuntimeGeneratorID>().GetUniqueID(), city.Bean<IDatabaseManager>(), chance);
        const RoadPoint& next = roads.GetRoadPoint(place.LinkedPointIndexes.front(), RoadMapType::CAR);
        const Quat heading = Quat::Look((next.Point - place.Point).Flat());
        status->LastWorldPosition = place.Point + Vec3(0, 0.4f, 0);
        status->LastWorldRotation = heading;
        city.Bean<ITrafficManager>().AddVehicleControl(std::move(status));
        city.world.Get<Input>().Push({.kind = InputEvent::Kind::Stick, .pad = 1, .stick = PadStick::Left});
        city.Run(0.1f);
        city.Stand(place.Point + heading * Vec3(-2.4f, 0.1f, 0), heading.EulerAngles().y + 90);
        city.Run(1);
        Press(Key::E);
        for (int i = 0; i < 300 && !player.IsPlayerCarDrive(); ++i) city.Run(0.02f);
        target = &next;
        slow = back = 0;
        if (!player.IsPlayerCarDrive()) std::printf("he doesn't get in at %.0f %.0f\n", place.Point.x, place.Point.z);
    }

    void Drive() {
        auto& player = city.Bean<IPlayerManager>();
        const Transform& pose = player.GetCurrentPlayerPresenter().GetTransform().Pose();
        const Vec3 position = player.GetPlayerPosition();
        const float speed = player.GetPlayerVelocity().Length();
        for (int i = 0; i < 4 && Distance(position.Flat(), target->Point.Flat()) < 4 + speed * 0.45f; ++i) Advance();
        const Vec3 ahead = (target->Point - position).Flat();
        const float aside = SignedAngle(pose.Forward().Flat(), ahead, Vec3::Up());
        const Vec3 after = next ? (next->Point - target->Point).Flat() : ahead;
        const float bend = Max(std::fabs(aside), Angle(ahead, after));
        const float wanted = Lerp(24, 7, Clamp01(bend / 60));
        Vec2 stick{Clamp(aside / 25, -1.0f, 1.0f), speed < wanted ? 1.0f : speed > wanted + 3 ? -0.8f : 0.0f};
        slow = speed < 1 ? slow + Time::Step : 0;
        if (slow > 1.5f) back = 1.6f, slow = 0;
        if (back > 0) {
            back -= Time::Step;
            stick = {-stick.x, -1};
        }
        if (Distance(position.Flat(), target->Point.Flat()) > 45) target = &Nearest(position), next = nullptr;
        city.world.Get<Input>().Push(
            {.kind = InputEvent::Kind::Stick, .pad = 1, .stick = PadStick::Left, .amount = stick});
    }
    void Press(Key key) {
        city.world.Get<Input>().Push({.kind = InputEvent::Kind::KeyDown, .key = key});
        city.Run(0.1f);
        city.world.Get<Input>().Push({.kind = InputEvent::Kind::KeyUp, .key = key});
    }

private:
    void Advance() {
        if (next) target = next;
        const auto& links = target->LinkedPointIndexes;
        if (links.empty()) {
            target = &Nearest(target->Point + Vec3(10, 0, 10));
            next = nullptr;
            return;
        }
        next = flees && links.size() > 1
                   ? WayOut(links)
                   : &roads.GetRoadPoint(links[chance.Range(0, static_cast<int>(links.size()))], RoadMapType::CAR);
    }
    const RoadPoint* WayOut(const std::vector<int>& links) {
        constexpr int farAhead = 14;  // points of the road
        std::vector<Policeman> some;
        watchers.clear();
        for (const IPolicemanHolder* holder : Pursuers(city)) {
            holder->GetAlivePolicemansPositions(some);
            for (const Policeman& each : some) watchers.push_back(each.IdPosition.pos);
        }
        const RoadPoint* best = nullptr;
        float longest = -1;
        for (const int link : links) {
            const RoadPoint& point = roads.GetRoadPoint(link, RoadMapType::CAR);
            const float outlook = Outlook(point, farAhead);
            if (outlook > longest) best = &point, longest = outlook;
        }
        return best;
    }
    /// m from where they look for him, that he can reach from there.
    float Outlook(const RoadPoint& from, int steps) const {
        constexpr float sees = 40;  // m
        if (std::ranges::any_of(watchers, [&](Vec3 each) { return Distance(each, from.Point) < sees; })) return 0;
        float best = Distance(from.Point, city.Bean<IPoliceManager>().SearchCriminalPosition());
        for (const int link : from.LinkedPointIndexes) {
            if (steps > 0) best = Max(best, Outlook(roads.GetRoadPoint(link, RoadMapType::CAR), steps - 1));
        }
        return best;
    }
    const RoadPoint& Nearest(Vec3 position) const {
        const RoadPoint* nearest = nullptr;
        for (int i = 0; i < roads.GetCountRoadPoints(RoadMapType::CAR); ++i) {
            const RoadPoint& point = roads.GetRoadPoint(i, RoadMapType::CAR);
            if (point.Parking || point.LinkedPointIndexes.empty()) continue;
            if (!nearest || Distance(point.Point, position) < Distance(nearest->Point, position)) nearest = &point;
        }
        return *nearest;
    }

    CitySession& city;
    Random chance;
    const bool flees;
    const IRoadManager& roads;
    std::vector<Vec3> watchers;
    const RoadPoint *target = nullptr, *next = nullptr;
    float slow = 0, back = 0;  // s
};

}  // namespace Vontra
