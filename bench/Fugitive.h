#pragma once

#include <algorithm>
#include <cstdio>
#include <map>

#include "bench/RoadDriver.h"
#include "engine/math/Scalar.h"
#include "engine/physics/Physics.h"
#include "npc/police/IPoliceManager.h"
#include "npc/police/IPolicemanHolder.h"
#include "services/yesno/IYesNoView.h"

namespace Vontra {

inline std::vector<const IPolicemanHolder*> Pursuers(CitySession& city) {
    auto all = SceneContext::Instance(city.world).GetBeans<IPolicemanHolder>();
    std::vector<const IPolicemanHolder*> pursuers;
    for (const IPolicemanHolder* holder : all) {
        if (holder->GetPursuit() == PursuitType::OnGround) pursuers.push_back(holder);
    }
    return pursuers;
}

/// Flees from where they look for him, and round those who might see him, or goes anywhere.
class Fugitive : public RoadDriver {
public:
    Fugitive(CitySession& city, uint64_t seed, bool flees, RoadMapType map = RoadMapType::CAR)
        : RoadDriver(city, seed, map), isOnFoot(map == RoadMapType::Pedestrian), flees(flees || isOnFoot) {
        isCareful = isInHurry = true;
        if (isOnFoot) farthest = 20;
    }

private:
    const RoadPoint& Choose(const RoadPoint& from) override {
        if (!flees || from.LinkedPointIndexes.size() < 2) return RoadDriver::Choose(from);
        const int farAhead = isOnFoot ? 4 : 14;  // points of the road
        LookRound();
        const RoadPoint* best = nullptr;
        float longest = -1;
        for (const int link : from.LinkedPointIndexes) {
            const RoadPoint& point = roads.GetRoadPoint(link, map);
            if (isOnFoot && &point == cameFrom) continue;  // or he runs to and fro when nobody is near
            const float outlook =
                isOnFoot ? Safety(point, farAhead) + FromSearch(point) * 0.3f : Outlook(point, farAhead);
            if (outlook > longest) best = &point, longest = outlook;
        }
        cameFrom = &from;
        return *best;
    }
    /// On foot he doesn't run towards them.
    const RoadPoint& Return(Vec3 position) override {
        if (!isOnFoot) return RoadDriver::Return(position);
        constexpr float Within = 25;  // m
        LookRound();
        const RoadPoint* best = &Nearest(position);
        float most = 0;
        for (int i = 0; i < roads.GetCountRoadPoints(map); ++i) {
            const RoadPoint& point = roads.GetRoadPoint(i, map);
            const float distance = Distance(point.Point, position);
            if (distance > Within || point.LinkedPointIndexes.empty()) continue;
            if (const float safety = Safety(point, 2) - distance; safety > most) best = &point, most = safety;
        }
        return *best;
    }
    void LookRound() {
        std::vector<Policeman> some;
        watchers.clear();
        for (const IPolicemanHolder* holder : Pursuers(city)) {
            holder->GetAlivePolicemansPositions(some);
            for (const Policeman& each : some) watchers.push_back(each.IdPosition.pos);
        }
    }
    /// m from the middle of the circle in which they look for him, as his map tells.
    float FromSearch(const RoadPoint& point) const {
        return Distance(point.Point, city.Bean<IPoliceManager>().SearchCriminalPosition());
    }
    /// The same, at the best place that he can reach from there.
    float Outlook(const RoadPoint& from, int steps) const {
        constexpr float Sees = 40;  // m
        if (std::ranges::any_of(watchers, [&](Vec3 each) { return Distance(each, from.Point) < Sees; })) return 0;
        float best = FromSearch(from);
        for (const int link : from.LinkedPointIndexes) {
            if (steps > 0) best = Max(best, Outlook(roads.GetRoadPoint(link, map), steps - 1));
        }
        return best;
    }

    /// m that he keeps from each of them on the best way from there.
    float Safety(const RoadPoint& from, int steps) const {
        constexpr float Far = 65;  // m, beyond which nobody worries him
        float nearest = Far, onwards = 0;
        for (const Vec3 each : watchers) nearest = Min(nearest, Distance(each, from.Point));
        if (steps == 0) return nearest;
        for (const int link : from.LinkedPointIndexes)
            onwards = Max(onwards, Safety(roads.GetRoadPoint(link, map), steps - 1));
        return Min(nearest, onwards) + onwards * 0.1f;  // of equal ways the one that leads on farther
    }

    const bool isOnFoot;
    const bool flees;  ///< whoever runs always does
    std::vector<Vec3> watchers;
    const RoadPoint* cameFrom = nullptr;
};

/// Keeps an eye on each of the police.
class Observer {
public:
    explicit Observer(CitySession& city) : city(city) {}

    /// He has come from elsewhere, and the streets are full at once.
    void Arrive() { arrival = city.world.GetTime().Now(); }

    void Look() {
        const double now = city.world.GetTime().Now();
        const Vec3 player = city.Bean<IPlayerManager>().GetPlayerPosition();
        constexpr float BehindHim = 60, InSight = 150;  // m
        count = {};
        nearest = 999;
        isChased = false;
        for (const IPolicemanHolder* holder : SceneContext::Instance(city.world).GetBeans<IPolicemanHolder>()) {
            std::vector<Policeman> all;
            holder->GetAlivePolicemansPositions(all);
            for (const Policeman& each : all) {
                const Vec3 place = each.IdPosition.pos;
                const float distance = Distance(place, player);
                const auto [track, isNew] = tracks.try_emplace(each.IdPosition.ID, Track{place, now});
                if (isNew && each.Entity != PolicemanType::NpcInVehicle && now > arrival + 1) Greet(each, distance);
                if (holder->GetPursuit() == PursuitType::None) continue;
                ++count[each.Entity];
                if (each.Entity != PolicemanType::NpcInVehicle) nearest = Min(nearest, distance);
                isChased |= distance < BehindHim || (distance < InSight && IsOpen(place + Head, player + Head));
                if (Distance(place, track->second.place) > 2) track->second = {place, now};
                const bool hovers = holder->GetPursuit() == PursuitType::FromAbove && distance < 70;
                if (now - track->second.since < 20 || track->second.isStuck || distance < 40 || hovers) continue;
                track->second.isStuck = true;
                ++stuck;
                std::printf("  %5.0f s: %s %d is stuck at %.0f %.1f %.0f, %.0f m away\n", now,
                            ToText(each.Entity).c_str(), each.IdPosition.ID, place.x, place.y, place.z, distance);
            }
        }
    }
    std::map<PolicemanType, int> count;
    float nearest = 999;    // m
    bool isChased = false;  ///< somebody is behind him, or has him in sight
    int stuck = 0, seen = 0, came = 0;

private:
    struct Track {
        Vec3 place;
        double since;
        bool isStuck = false;
    };
    static constexpr Vec3 Head{0, 1.2f, 0};  // m
    /// No house stands between.
    bool IsOpen(Vec3 from, Vec3 to) const {
        const Vec3 way = to - from;
        return !city.world.Get<Physics>().Raycast({from, way.Normalized()}, way.Length() - 2,
                                                  {LayerMask{0, 1}, Triggers::Ignored});
    }
    /// Whether the player sees him come out of nothing.
    void Greet(const Policeman& cop, float distance) {
        ++came;
        auto& camera = city.Bean<ICameraManager>();
        const Vec3 eye = camera.GetGameCameraPosition(), place = cop.IdPosition.pos + Head;
        if (Angle(camera.GetGameCameraForward(), place - eye) > 45 || distance > 230 || !IsOpen(eye, place)) return;
        ++seen;
        std::printf("  %5.0f s: %s %d appears before his eyes, %.0f m away\n", city.world.GetTime().Now(),
                    ToText(cop.Entity).c_str(), cop.IdPosition.ID, distance);
    }

    CitySession& city;
    std::map<int, Track> tracks;
    double arrival = 0;  // s
};

/// Who is about to die is asked whether he wants to get up again, and the game waits for his answer.
inline void StayDown(CitySession& city) {
    auto& question = city.Bean<IYesNoView>();
    if (question.IsActive()) question.Close();
}

constexpr int PointsOf[] = {0, 150, 400, 900, 1700, 2500};  // by stars

/// Where chases begin, by the bench's places.
constexpr Vec3 ChasesBegin[] = {{20, 0.2f, -90}, {-60, 0.2f, 60},    {115, 0.2f, 60}, {-220, 0.2f, -60},
                                {25, 0.2f, 180}, {-110, 0.2f, -250}, {220, 0.2f, 0},  {150, 0.2f, -300},
                                {25, 0.2f, 330}, {-300, 0.2f, -40}};

/// He did something, and waits until one of them is near.
inline void Offend(CitySession& city, int stars, Observer& observer) {
    constexpr float Near = 40;  // m
    auto& player = city.Bean<IPlayerManager>();
    auto& police = city.Bean<IPoliceManager>();
    police.PlayerCreateCriminal(Criminal::KillCar, -1, player.GetPlayerPosition());
    police.ChangeCriminalPoints(PointsOf[stars] - police.CurrentCriminalPoints());
    for (int i = 0; i < 1500 && player.IsAlive() && observer.nearest > Near; ++i) city.Run(0.02f), observer.Look();
}

}  // namespace Vontra
