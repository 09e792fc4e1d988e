// A getaway car drives through the whole city by itself, and the police come after it: who comes, who appears before
// the player's eyes, who gets stuck. bench/run chase [SECONDS [STARS [SEED [FOLDER for film strips]]]]
// With -3 stars it begins with three, commits no more crimes, and keeps away from them as his map tells: how long until
// they lose him?
#include <algorithm>
#include <cstdio>
#include <map>
#include <set>

#include "bench/CitySession.h"
#include "combat/camera/ICameraManager.h"
#include "core/runtimeid/RuntimeID.h"
#include "engine/input/Input.h"
#include "engine/math/Scalar.h"
#include "engine/physics/Physics.h"
#include "npc/police/IPoliceManager.h"
#include "npc/police/IPolicemanHolder.h"
#include "player/presenters/IPlayerPresenter.h"
#include "services/content/IDatabaseManager.h"
#include "traffic/cars/ITrafficManager.h"
#include "traffic/roads/IRoadManager.h"
#include "vehicles/car/CarInfo.h"
#include "vehicles/owner/NewVehicle.h"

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

/// Drives the player's car along the roads, as his hands would.
class Driver {
public:
    /// `flees`: from where they look for him, and round those who might see him; else it goes anywhere.
    Driver(CitySession& city, uint64_t seed, bool flees)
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

}  // namespace

int main(int count, char** arguments) {
    const float seconds = count > 1 ? std::stof(arguments[1]) : 120;
    const int stars = count > 2 ? std::stoi(arguments[2]) : 5;
    const uint64_t seed = count > 3 ? std::stoull(arguments[3]) : 1;
    const std::string folder = count > 4 ? arguments[4] : "";
    std::string script = "wait 8";
    for (int i = 0; i < static_cast<int>(seconds) / 50; ++i) script += "\nfilm chase" + std::to_string(i) + " 50 12";
    CitySession city(folder, script);
    auto& player = city.Bean<IPlayerManager>();
    auto& police = city.Bean<IPoliceManager>();
    Driver driver(city, seed, stars < 0);
    Observer observer(city);
    city.Stand({20, 0.2f, -90});
    city.Run(3);
    driver.TakeCar();
    constexpr int pointsOf[] = {0, 150, 400, 900, 1700, 2500};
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
            driver.TakeCar();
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
