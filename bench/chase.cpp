// A getaway car drives through the whole city by itself, and the police come after it: who comes, who appears before
// the player's eyes, who gets stuck. bench/run chase [SECONDS [STARS [SEED [FOLDER for film strips]]]]
// With -3 stars it begins with three, commits no more crimes, and keeps away from them as his map tells: how long until
// they lose him? "table VEHICLE", or "table foot", goes on from one to five stars, and keeps away from three; with
// "STARS [PLACE [FOLDER]]" only that one of them, -3 for keeping away, told every 5 s. A place is 1 or more.
// "hide" drives into the Drain with three stars and stays there.
#include <algorithm>
#include <cstdio>
#include <map>
#include <set>

#include "bench/RoadDriver.h"
#include "engine/math/Scalar.h"
#include "engine/physics/Physics.h"
#include "npc/police/IPoliceManager.h"
#include "npc/police/IPolicemanHolder.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/actors/IPlayerActorWithVehicle.h"

using namespace Vontra;

namespace {

std::vector<const IPolicemanHolder*> Pursuers(CitySession& city) {
    auto all = SceneContext::Instance(city.world).GetBeans<IPolicemanHolder>();
    std::vector<const IPolicemanHolder*> pursuers;
    for (const IPolicemanHolder* holder : all) {
        if (holder->GetPursuit() == PursuitType::OnGround) pursuers.push_back(holder);
    }
    return pursuers;
}

/// Flees from where they look for him, and round those who might see him, or goes anywhere.
class Fugitive final : public RoadDriver {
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
        constexpr float within = 25;  // m
        LookRound();
        const RoadPoint* best = &Nearest(position);
        float most = 0;
        for (int i = 0; i < roads.GetCountRoadPoints(map); ++i) {
            const RoadPoint& point = roads.GetRoadPoint(i, map);
            const float distance = Distance(point.Point, position);
            if (distance > within || point.LinkedPointIndexes.empty()) continue;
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
        constexpr float sees = 40;  // m
        if (std::ranges::any_of(watchers, [&](Vec3 each) { return Distance(each, from.Point) < sees; })) return 0;
        float best = FromSearch(from);
        for (const int link : from.LinkedPointIndexes) {
            if (steps > 0) best = Max(best, Outlook(roads.GetRoadPoint(link, map), steps - 1));
        }
        return best;
    }

    /// m that he keeps from each of them on the best way from there.
    float Safety(const RoadPoint& from, int steps) const {
        constexpr float far = 65;  // m, beyond which nobody worries him
        float nearest = far, onwards = 0;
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
        count = {};
        nearest = 999;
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
    float nearest = 999;
    int stuck = 0, seen = 0, came = 0;

private:
    struct Track {
        Vec3 place;
        double since;
        bool isStuck = false;
    };
    /// Whether the player sees him come out of nothing.
    void Greet(const Policeman& cop, float distance) {
        ++came;
        auto& camera = city.Bean<ICameraManager>();
        const Vec3 eye = camera.GetGameCameraPosition(), place = cop.IdPosition.pos + Vec3::Up() * 1.2f;
        if (Angle(camera.GetGameCameraForward(), place - eye) > 45 || distance > 230) return;
        const Vec3 way = place - eye;
        if (city.world.Get<Physics>().Raycast({eye, way.Normalized()}, way.Length() - 2,
                                              {LayerMask{0, 1}, Triggers::Ignored})) {
            return;
        }
        ++seen;
        std::printf("  %5.0f s: %s %d appears before his eyes, %.0f m away\n", city.world.GetTime().Now(),
                    ToText(cop.Entity).c_str(), cop.IdPosition.ID, distance);
    }

    CitySession& city;
    std::map<int, Track> tracks;
    double arrival = 0;  // s
};

/// Drives along places of his own, then stands.
class HidingDriver final : public RoadDriver {
public:
    HidingDriver(CitySession& city, const std::vector<Vec3>& places) : RoadDriver(city, 1) {
        isCareful = isInHurry = true;
        for (const Vec3 place : places) {
            RoadPoint& point = points.emplace_back();
            point.Point = place;
            point.LinkedPointIndexes = {0};  // it leads on
        }
    }
    bool IsThere(Vec3 position) const { return Distance(position, points.back().Point) < 9; }

private:
    const RoadPoint& Choose(const RoadPoint&) override { return points[std::min(next++, points.size() - 1)]; }
    const RoadPoint& Return(Vec3 position) override {
        const auto nearest =
            std::ranges::min_element(points, {}, [&](const RoadPoint& each) { return Distance(each.Point, position); });
        next = std::min(static_cast<size_t>(nearest - points.begin()) + 1, points.size() - 1);
        return points[next];
    }

    std::vector<RoadPoint> points;
    size_t next = 0;
};

constexpr int pointsOf[] = {0, 150, 400, 900, 1700, 2500};

/// With three stars he drives to where a player would hide, and stays there.
void Hide() {
    const std::vector<Vec3> way{{-368, 0, 103},  {-398, 0, 122},  {-416, 0, 160},  {-405, 0, 166},
                                {-358, 0, 164},  {-318, -5, 159}, {-306, -5, 163}, {-230, -5, 240},
                                {-160, -5, 312}, {-145, -5, 322}, {-125, -5, 322}};
    constexpr float longest = 240, near = 40;  // s, m
    CitySession city;
    auto& player = city.Bean<IPlayerManager>();
    auto& police = city.Bean<IPoliceManager>();
    HidingDriver driver(city, way);
    city.Stand(way.front() + Vec3(0, 0.3f, 0));
    city.Run(4);
    driver.TakeCar("Vehicle/CarMedium/1", driver.Nearest(way.front()));
    police.PlayerCreateCriminal(Criminal::KillCar, -1, player.GetPlayerPosition());
    police.ChangeCriminalPoints(pointsOf[3] - police.CurrentCriminalPoints());
    Observer observer(city);
    for (int i = 0; i < 1500 && player.IsAlive() && observer.nearest > near; ++i) city.Run(0.02f), observer.Look();
    const double start = city.world.GetTime().Now();
    double now = start, there = 0;
    while (now - start < longest && player.IsAlive() && police.CurrentCriminalStars() > 0) {
        if (there == 0) driver.Drive();
        city.world.RunFrame(Time::Step);
        now = city.world.GetTime().Now();
        observer.Look();
        if (there == 0 && driver.IsThere(player.GetPlayerPosition())) there = now, driver.LetGo();
        if (std::fmod(now - start, 5) >= Time::Step) continue;
        const Vec3 at = player.GetPlayerPosition();
        std::printf("  %4.0f s: at %4.0f %2.0f %4.0f, health %3.0f, nearest %3.0f m%s\n", now - start, at.x, at.y, at.z,
                    player.GetPlayerHP(), observer.nearest,
                    police.PlayerInSearchRadius() ? "" : ", out of their sight");
        std::fflush(stdout);
    }
    std::printf("there after %.0f s, %s after %.0f s, health %.0f\n", there > 0 ? there - start : -1,
                !player.IsAlive()                   ? "dead"
                : police.CurrentCriminalStars() > 0 ? "still wanted"
                                                    : "free",
                now - start, player.GetPlayerHP());
}

/// He did something, and flees as soon as one of them is near. A line: how long, and how it ended.
void Flee(const std::string& vehicle, int stars, bool tells = false, uint64_t place = 0,
          const std::string& folder = "") {
    const bool flees = stars < 0;
    stars = std::abs(stars);
    const uint64_t seed = place > 0 ? place : static_cast<uint64_t>(stars);
    constexpr float longest = 240, near = 40;  // s, m
    constexpr Vec3 places[] = {{20, 0.2f, -90}, {-60, 0.2f, 60}, {115, 0.2f, 60}, {-220, 0.2f, -60}, {25, 0.2f, 180}};
    std::string script = "wait 10";
    for (int i = 0; !folder.empty() && i < 16; ++i) script += "\nfilm chase" + std::to_string(i + 10) + " 12 12";
    CitySession city(folder, script);
    city.world.Get<Graphics>().SetSeen(!folder.empty());
    auto& player = city.Bean<IPlayerManager>();
    auto& police = city.Bean<IPoliceManager>();
    const bool isOnFoot = vehicle == "foot";
    Fugitive driver(city, seed, flees, isOnFoot ? RoadMapType::Pedestrian : RoadMapType::CAR);
    city.Stand(places[seed % std::size(places)]);
    city.Run(3);
    if (!isOnFoot) driver.TakeAnyCar(vehicle);
    police.PlayerCreateCriminal(Criminal::KillCar, -1, player.GetPlayerPosition());
    police.ChangeCriminalPoints(pointsOf[stars] - police.CurrentCriminalPoints());
    Observer observer(city);
    for (int i = 0; i < 1500 && player.IsAlive() && observer.nearest > near; ++i) city.Run(0.02f), observer.Look();
    const float health = player.GetPlayerHP();
    const double start = city.world.GetTime().Now();
    if (isOnFoot) driver.Run();
    std::string end = "goes on";
    float way = 0, body = 0, crashes = 0, standing = 0, speed = 0;
    double seen = 0, now = start;
    while (now - start < longest) {
        const Vec3 before = player.GetPlayerPosition();
        driver.Drive();
        city.world.RunFrame(Time::Step);
        now = city.world.GetTime().Now();
        if (!player.IsAlive()) end = "he is dead";
        if (!isOnFoot && player.IsAlive() && !player.IsPlayerCarDrive()) end = "out of his car";
        if (police.CurrentCriminalStars() == 0 && player.IsAlive()) end = "they have lost him";
        if (end != "goes on") break;
        way += Distance(before, player.GetPlayerPosition());
        observer.Look();
        if (const auto* const mode = city.Bean<ICurrentActorProcessor>().GetCurrentActorWithVehicle()) {
            const float left = mode->GetVehicleHP() / mode->GetVehicleMaxHP(),
                        after = player.GetPlayerVelocity().Length();
            const float lost = Max(0.0f, body - left);
            constexpr float slow = 6;  // m/s
            if (std::fabs(after - speed) > 1) {
                crashes += lost;
            } else if (after < slow) {
                standing += lost;
            }
            body = left, speed = after;
        }
        if (observer.nearest < 60) seen += Time::Step;
        if (tells && std::fmod(now - start, 5) < Time::Step) {
            std::printf(
                "  %4.0f s: at %4.0f %4.0f, %2.0f m/s, health %3.0f; %d cars, %d on foot, nearest %3.0f m, "
                "last seen %3.0f m away%s\n",
                now - start, before.x, before.z, player.GetPlayerVelocity().Length(), player.GetPlayerHP(),
                observer.count[PolicemanType::Car], observer.count[PolicemanType::Npc], observer.nearest,
                Distance(before, police.SearchCriminalPosition()),
                police.PlayerInSearchRadius() ? "" : ", out of their sight");
            std::fflush(stdout);
        }
    }
    driver.LetGo();
    if (!folder.empty()) city.Run(16);  // until the film is full
    const double took = now - start;
    std::printf(
        "%-26s %d %-6s %4.0f s  %-18s %4.0f m, near him %3.0f %%, health %3.0f of %3.0f, car %3.0f %%; lost %3.0f %% "
        "by "
        "crashes, %3.0f %% by shots while it was slow\n",
        vehicle.c_str(), stars, flees ? "flees" : "drives", took, end.c_str(), way, took > 0 ? seen / took * 100 : 0,
        player.GetPlayerHP(), health, body * 100, crashes * 100, standing * 100);
    std::fflush(stdout);
}

}  // namespace

int main(int count, char** arguments) {
    if (count > 1 && std::string(arguments[1]) == "hide") return Hide(), 0;
    if (count > 2 && std::string(arguments[1]) == "table") {
        if (count > 3) {
            const uint64_t place = count > 4 ? std::stoull(arguments[4]) : 0;
            return Flee(arguments[2], std::stoi(arguments[3]), true, place, count > 5 ? arguments[5] : ""), 0;
        }
        for (const int stars : {1, 2, 3, 4, 5, -3}) Flee(arguments[2], stars);
        return 0;
    }
    const float seconds = count > 1 ? std::stof(arguments[1]) : 120;
    const int stars = count > 2 ? std::stoi(arguments[2]) : 5;
    const uint64_t seed = count > 3 ? std::stoull(arguments[3]) : 1;
    const std::string folder = count > 4 ? arguments[4] : "";
    std::string script = "wait 8";
    for (int i = 0; i < static_cast<int>(seconds) / 50; ++i) script += "\nfilm chase" + std::to_string(i) + " 50 24";
    CitySession city(folder, script);
    auto& player = city.Bean<IPlayerManager>();
    auto& police = city.Bean<IPoliceManager>();
    const std::string vehicle = "Vehicle/CarMedium/8";
    Fugitive driver(city, seed, stars < 0);
    Observer observer(city);
    city.Stand({20, 0.2f, -90});
    city.Run(3);
    driver.TakeAnyCar(vehicle);
    police.PlayerCreateCriminal(Criminal::KillCar, -1, player.GetPlayerPosition());  // there they begin to look for him
    police.ChangeCriminalPoints(pointsOf[std::abs(stars)]);

    const double start = city.world.GetTime().Now();
    double lastReport = start, outside = 0;
    int cars = 1, kits = 0, deaths = 0;
    float way = 0;
    while (city.world.GetTime().Now() - start < seconds) {
        const Vec3 before = player.GetPlayerPosition();
        driver.Drive();
        city.world.RunFrame(Time::Step);
        way += Distance(before, player.GetPlayerPosition());
        const double now = city.world.GetTime().Now();
        if (!player.IsAlive()) {
            std::printf("  %5.0f s: he is dead\n", now - start);
            ++deaths;
            if (stars < 0) break;
            while (!player.IsAlive()) city.Run(1);
            city.Run(4);
            continue;
        }
        if (stars > 0 && player.GetPlayerHP() < 30) {
            player.HealPlayer(50);
            ++kits;
        }
        if (!player.IsPlayerCarDrive()) {
            std::printf("  %5.0f s: out of his car at %.0f %.0f, health %.0f\n", now - start, before.x, before.z,
                        player.GetPlayerHP());
            if (stars > 0) player.HealPlayer(10000);
            driver.TakeAnyCar(vehicle);
            observer.Arrive();
            ++cars;
        }
        const bool isFound = police.PlayerInSearchRadius();
        if (stars < 0 && isFound && outside > 3) {
            std::printf("  %5.0f s: found again after %.0f s, by somebody %.0f m away\n", now - start, outside,
                        observer.nearest);
        }
        outside = isFound ? 0 : outside + Time::Step;
        if (stars > 0 && outside > 20) {  // they are about to lose him
            police.PlayerCreateCriminal(Criminal::KillCar, -1, player.GetPlayerPosition());
            outside = 0;
        }
        if (stars > 0 && police.CurrentCriminalStars() < stars && player.IsAlive())
            police.ChangeCriminalPoints(pointsOf[stars]);
        if (stars < 0 && police.CurrentCriminalStars() == 0) {
            std::printf("they have lost him after %.0f s\n", now - start);
            break;
        }
        observer.Look();
        if (now - lastReport < 10) continue;
        lastReport = now;
        std::printf(
            "%4.0f s: at %4.0f %4.0f, %2.0f m/s, health %3.0f, %d stars; %d cars, %d on foot, %d above, %d tanks, "
            "nearest %3.0f m%s\n",
            now - start, before.x, before.z, player.GetPlayerVelocity().Length(), player.GetPlayerHP(),
            police.CurrentCriminalStars(), observer.count[PolicemanType::Car], observer.count[PolicemanType::Npc],
            observer.count[PolicemanType::Helicopter], observer.count[PolicemanType::Tank], observer.nearest,
            police.PlayerInSearchRadius() ? "" : ", out of their sight");
        std::fflush(stdout);
    }
    city.Run(folder.empty() ? 0 : 12);
    std::printf("%.1f km with %d cars, %d medkits and %d deaths; %d of the police came, %d before his eyes, %d stuck\n",
                way / 1000, cars, kits, deaths, observer.came, observer.seen, observer.stuck);
}
