// A getaway car drives through the whole city by itself, and the police come after it: who comes, who appears before
// the player's eyes, who gets stuck. bench/run chase [SECONDS [STARS [SEED [FOLDER for film strips]]]]
// With -3 stars it begins with three, commits no more crimes, and keeps away from them as his map tells: how long until
// they lose him?
#include <algorithm>
#include <cstdio>
#include <map>
#include <set>

#include "bench/CitySession.h"
#include "bench/GetawayDriver.h"
#include "combat/camera/ICameraManager.h"
#include "engine/physics/Physics.h"
#include "npc/police/IPoliceManager.h"
#include "npc/police/IPolicemanHolder.h"

using namespace Vontra;

namespace {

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
    GetawayDriver driver(city, seed, stars < 0);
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
