// Watches the people on the pavements of each quarter, as a player does who only stands there: who gets stuck, who
// stands in a wall, on a car or in somebody else, how many kinds there are, and what they cost:
// bench/run pavements [MINUTES [SEED [QUARTER ...]]], "cost" being one of the quarters.
#include <algorithm>
#include <cstdio>
#include <map>
#include <set>

#include "bench/CitySession.h"
#include "engine/physics/Physics.h"
#include "npc/NPCInfo.h"
#include "world/city/CityPlan.h"
#include "world/roads/IRoadManager.h"

using namespace Vontra;

namespace {

using Zan::Mission::Pedestrian::IPedestrianHolder;
using Zan::Mission::Pedestrian::PedestrianContainer;

constexpr LayerMask Solid{0, 3}, Vehicles{8};  // World and Prop; Vehicle

class Watch {
public:
    explicit Watch(CitySession& city) : city(city), people(city.Bean<IPedestrianHolder>()) {}

    void Stand(const std::string& quarter, Vec2 at) {
        const auto& roads = city.Bean<IRoadManager>();
        Vec3 nearest;
        for (int i = 0; i < roads.GetCountRoadPoints(RoadMapType::Pedestrian); ++i) {
            const Vec3 point = roads.GetRoadPoint(i, RoadMapType::Pedestrian).Point;
            const Vec3 place{at.x, 0, at.y};
            if (Distance(point.Flat(), place) < Distance(nearest.Flat(), place)) nearest = point;
        }
        city.Stand(nearest + Vec3(0.8f, 0.1f, 0));
        city.Run(20);
        tracks.clear();
        name = quarter;
        stuck = inWall = onCar = samples = goesNowhere = 0;
        overlaps = 0;
        sum = most = seen = 0;
        kinds.clear();
    }
    void Run(float seconds) {
        for (float time = 0; time < seconds; time += 1) {
            city.Run(1);
            ++samples;
            for (const auto& each : people.All()) Look(*each);
            for (const auto& each : people.All()) overlaps += IsInsideAnother(*each);
            Count();
        }
    }
    void Report() const {
        for (const auto& each : people.All()) {
            if (each->IsGuard && Distance(each->Position(), city.Bean<IPlayerManager>().GetPlayerPosition()) < 25) {
                const Vec3 at = each->Position(), way = each->Presenter->Pose().Forward();
                std::printf("  %s at his post: %.1f %.1f %.1f, looks %.1f %.1f\n",
                            each->Status->Info->GetName().c_str(), at.x, at.y, at.z, way.x, way.z);
            }
        }
        std::printf(
            "%-12s %4.0f people on average, %3.0f seen within 60 m, %2d kinds in all, %4.1f among the nearest 25; "
            "stuck "
            "%d, going nowhere %d, in walls %d, on cars %d, %.1f inside another\n",
            name.c_str(), static_cast<double>(sum) / samples, static_cast<double>(seen) / samples,
            static_cast<int>(kinds.size()), static_cast<double>(most) / samples, stuck, goesNowhere, inWall, onCar,
            static_cast<double>(overlaps) / samples);
    }

private:
    struct Track {
        Vec3 place;
        double since;
        Vec3 region;
        double inRegionSince;
        bool isStuck = false, goesNowhere = false, isInWall = false, isOnCar = false;
    };

    void Look(const PedestrianContainer& person) {
        const Vec3 place = person.Position();
        const double now = city.world.GetTime().Now();
        Track& track = tracks.try_emplace(person.Status->NPCID, Track{place, now, place, now}).first->second;
        if (Distance(place, track.place) > 1) {
            track.place = place;
            track.since = now;
            track.isStuck = false;
        }
        if (Distance(place, track.region) > 4) {
            track.region = place;
            track.inRegionSince = now;
            track.goesNowhere = false;
        }
        const auto& physics = city.world.Get<Physics>();
        if (!person.IsGuard && now - track.since > 30 && !track.isStuck) Tell(track.isStuck, stuck, "stuck", person);
        if (!person.IsGuard && now - track.inRegionSince > 90 && !track.goesNowhere)
            Tell(track.goesNowhere, goesNowhere, "going nowhere", person);
        const Sphere chest{place + Vec3::Up() * 1.1f, 0.1f};
        const auto walls = physics.Overlap(chest, {Solid, Triggers::Ignored}, 1);
        if (!track.isInWall && !walls.empty()) {
            Tell(track.isInWall, inWall, ("in " + walls[0]->Owner().Path()).c_str(), person);
        }
        const bool isOnCar =
            physics.Raycast({place + Vec3::Up() * 0.5f, -Vec3::Up()}, 0.8f, {Vehicles, Triggers::Ignored}).has_value();
        if (!track.isOnCar && isOnCar) Tell(track.isOnCar, onCar, "on a car", person);
    }
    bool IsInsideAnother(const PedestrianContainer& person) const {
        return std::ranges::any_of(people.All(), [&](const auto& each) {
            return each.get() != &person && Distance(each->Position(), person.Position()) < 0.35f;
        });
    }
    void Tell(bool& flag, int& count, const char* what, const PedestrianContainer& person) {
        flag = true;
        if (++count > 6) return;
        const Vec3 at = person.Position();
        const auto& physics = city.world.Get<Physics>();
        for (const Collider* each :
             physics.Overlap(Sphere{at + Vec3::Up(), 1}, {LayerMask{0, 3, 8, 13, 15}, Triggers::Ignored}, 8)) {
            if (&each->Owner().Root() != &person.Presenter->Owner().Root())
                std::printf("    beside %s\n", each->Owner().Path().c_str());
        }
        std::printf("  %s: %s at %.1f %.1f %.1f\n", person.Status->Info->GetName().c_str(), what, at.x, at.y, at.z);
    }
    void Count() {
        const Vec3 player = city.Bean<IPlayerManager>().GetPlayerPosition();
        std::vector<std::pair<float, std::string>> near;
        for (const auto& each : people.All()) {
            near.emplace_back(Distance(each->Position(), player), each->Status->Info->GetName());
            kinds.insert(near.back().second);
        }
        sum += static_cast<int>(near.size());
        seen += static_cast<int>(std::ranges::count_if(people.All(), [&](const auto& each) {
            const Vec3 eye = player + Vec3::Up() * 1.7f, way = each->Position() + Vec3::Up() * 1.6f - eye;
            return way.Length() < 60 && !city.world.Get<Physics>().Raycast({eye, way.Normalized()}, way.Length(),
                                                                           {LayerMask{0, 1}, Triggers::Ignored});
        }));
        std::ranges::sort(near);
        near.resize(std::min<size_t>(near.size(), 25));
        std::set<std::string> different;
        for (const auto& [distance, kind] : near) different.insert(kind);
        most += static_cast<int>(different.size());
    }

    CitySession& city;
    IPedestrianHolder& people;
    std::map<int, Track> tracks;
    std::string name;
    int stuck = 0, goesNowhere = 0, inWall = 0, onCar = 0, overlaps = 0, samples = 0, sum = 0, most = 0, seen = 0;
    std::set<std::string> kinds;
};

/// So many walk the pavements round the player, and nobody else comes.
void LetWalk(CitySession& city, size_t count) {
    auto& people = city.Bean<IPedestrianHolder>();
    const auto& roads = city.Bean<IRoadManager>();
    const Vec3 player = city.Bean<IPlayerManager>().GetPlayerPosition();
    while (people.All().size() > count) people.Remove(people.All().back()->Status->NPCID);
    std::vector<const RoadPoint*> near;
    for (int i = 0; i < roads.GetCountRoadPoints(RoadMapType::Pedestrian); ++i) {
        near.push_back(&roads.GetRoadPoint(i, RoadMapType::Pedestrian));
    }
    std::erase_if(near, [](const RoadPoint* each) { return each->IsGuard; });
    std::ranges::sort(near, {}, [&](const RoadPoint* point) { return Distance(point->Point, player); });
    const std::vector<std::string> kinds{"Man_1", "Woman_1", "Man_2", "Woman_2"};  // none has a pool for all of them
    for (size_t i = 0; people.All().size() < count; ++i) {
        people.SpawnWalker("NPC/Civilian_coward/" + kinds[i % kinds.size()], near[i]->Point, *near[i]);
    }
    city.Run(3);
}

/// What walkers cost with all that is made for drawing them, and whether it matters how large the city is.
void MeasureCost(CitySession& city) {
    CitySession whole;
    for (CitySession* const each : {&city, &whole}) {
        each->Stand(CitySession::Centre);
        each->Run(3);
        each->SetParts(each == &whole);
        each->StopWalkers();
    }
    const auto timeWith = [](CitySession& where, size_t count) {
        LetWalk(where, count);
        return where.FrameTime();
    };
    std::vector<double> hundred, more, inWhole;
    for (int round = 0; round < 5; ++round) {  // in turn, since the machine may be busy
        const double nobody = timeWith(city, 0), nobodyInWhole = timeWith(whole, 0), some = timeWith(city, 100);
        inWhole.push_back(timeWith(whole, 100) - nobodyInWhole);
        hundred.push_back(some - nobody);
        more.push_back(timeWith(city, 200) - some);
    }
    std::printf("100 walkers take %.0f us a frame, one more %.1f; with the whole city loaded %.0f, %+.0f %%\n",
                Middle(hundred), Middle(more) / 100, Middle(inWhole), (Middle(inWhole) / Middle(hundred) - 1) * 100);
}

}  // namespace

int main(int count, char** arguments) {
    const float minutes = count > 1 ? std::stof(arguments[1]) : 2;
    const uint64_t seed = count > 2 ? std::stoul(arguments[2]) : 1;
    const std::set<std::string> wanted(arguments + std::min(count, 3), arguments + count);
    CitySession city("", "", seed);
    Watch watch(city);
    const auto plan = city.world.GetAssets().Get<Zan::Mission::City::CityPlan>("Plan");
    for (const auto& [name, quarter] : plan->quarters) {
        if (!wanted.empty() && !wanted.contains(name)) continue;
        watch.Stand(name, quarter.view.at);
        watch.Run(minutes * 60);
        watch.Report();
        std::fflush(stdout);
    }
    if (wanted.empty() || wanted.contains("cost")) MeasureCost(city);
}
