// A getaway car drives through the whole city by itself, and the police come after it: who comes, who appears before
// the player's eyes, who gets stuck. bench/run chase [SECONDS [STARS [SEED [FOLDER for film strips]]]]
// With -3 stars it begins with three, commits no more crimes, and keeps away from them as his map tells: how long until
// they lose him? "table VEHICLE", or "table foot", goes on from one to five stars, and keeps away from three; with
// "STARS [PLACE [FOLDER]]" only that one of them, -3 for keeping away, told every 5 s. A place is 1 or more.
#include <cstdio>

#include "bench/Fugitive.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/actors/IPlayerActorWithVehicle.h"

using namespace Vontra;

namespace {

/// He did something, and flees as soon as one of them is near. A line: how long, and how it ended.
void Flee(const std::string& vehicle, int stars, bool tells = false, uint64_t place = 0,
          const std::string& folder = "") {
    // The sign carries the mode and the size the number of stars: -3 gives flees = true and then
    // stars = 3. The sign has to be read before std::abs drops it.
    const bool flees = stars < 0;
    stars = std::abs(stars);
    // Without a place the stars choose it. So 3 and -3 both begin at seed 3, and driving on can be
    // compared with keeping away from the same spot.
    const uint64_t seed = place > 0 ? place : static_cast<uint64_t>(stars);
    constexpr float Longest = 240;  // s
    std::string script = "wait 10";
    for (int i = 1; !folder.empty() && i <= 4; ++i) script += "\nfilm chase" + std::to_string(i) + " 60 20";
    CitySession city(folder, script);
    // Nothing needs to be seen unless a film is wanted.
    city.world.Get<Graphics>().SetSeen(!folder.empty());
    auto& player = city.Bean<IPlayerManager>();
    auto& police = city.Bean<IPoliceManager>();
    const bool isOnFoot = vehicle == "foot";
    Fugitive driver(city, seed, flees, isOnFoot ? RoadMapType::Pedestrian : RoadMapType::CAR);
    // The remainder keeps a place of any size within the list, so places beyond its end begin
    // again from the front.
    city.Stand(ChasesBegin[seed % std::size(ChasesBegin)]);
    city.Run(3);
    if (!isOnFoot) driver.TakeAnyCar(vehicle);
    Observer observer(city);
    Offend(city, stars, observer);
    // Taken after the crimes and before the chase, so that the last line can set what is left of
    // him against what he began with.
    const float health = player.GetPlayerHP();
    const double start = city.world.GetTime().Now();
    if (isOnFoot) driver.Run();
    std::string end = "goes on";
    // body begins at 0, not at 1: the first look at the car then gives Max(0, 0 - 1) = 0, and no
    // loss is counted before there is a frame to compare with.
    float way = 0, body = 0, crashes = 0, standing = 0, speed = 0;
    double seen = 0, alone = 0, longestAlone = 0, now = start;
    while (now - start < Longest) {
        const Vec3 before = player.GetPlayerPosition();
        driver.Drive();
        city.world.RunFrame(Time::Step);
        StayDown(city);
        now = city.world.GetTime().Now();
        // The later of these checks wins. If he leaves his car in the same frame in which the last
        // star goes, the line says that they have lost him; death stands, as the other two ask
        // whether he is alive.
        if (!player.IsAlive()) end = "he is dead";
        if (!isOnFoot && player.IsAlive() && !player.IsPlayerCarDrive()) end = "out of his car";
        if (police.CurrentCriminalStars() == 0 && player.IsAlive()) end = "they have lost him";
        // Leaves before the sums below, so the frame that ends the chase adds neither way nor
        // damage.
        if (end != "goes on") break;
        way += Distance(before, player.GetPlayerPosition());
        observer.Look();
        if (const auto* const mode = city.Bean<ICurrentActorProcessor>().GetCurrentActorWithVehicle()) {
            const float left = mode->GetVehicleHP() / mode->GetVehicleMaxHP(),
                        after = player.GetPlayerVelocity().Length();
            // A car that gets better, or another one with more health, counts as no loss rather
            // than as a negative one.
            const float lost = Max(0.0f, body - left);
            constexpr float Slow = 6;  // m/s
            // A jump in speed of more than 1 m/s within one frame is taken for a crash. Going from
            // 20 to 17 m/s while body falls from 0.90 to 0.85 adds 0.05 to crashes; the same loss
            // at a steady 4 m/s goes to standing, and at a steady 20 m/s to neither. So the two
            // needn't add up to the whole damage.
            if (std::fabs(after - speed) > 1) {
                crashes += lost;
            } else if (after < Slow) {
                standing += lost;
            }
            body = left, speed = after;
        }
        seen += observer.isChased ? Time::Step : 0;
        // One frame of being chased sets it back to 0; longestAlone keeps the longest stretch.
        alone = observer.isChased ? 0 : alone + Time::Step;
        longestAlone = Max(longestAlone, alone);
        // The remainder is less than a step only in the frame just after a multiple of 5 s, which
        // gives one line every 5 s without remembering the last one.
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
    if (!folder.empty()) city.Run(60);  // until the film is full
    // now stood still when the loop ended, so the minute that fills the film isn't part of the
    // time.
    const double took = now - start;
    std::printf(
        "%-26s %d %-6s %4.0f s  %-18s %4.0f m, chased %3.0f %%, alone for %2.0f s, "
        "health %3.0f of %3.0f, car %3.0f %%; lost %3.0f %% by crashes, %3.0f %% by shots while it was slow\n",
        vehicle.c_str(), stars, flees ? "flees" : "drives", took, end.c_str(), way, took > 0 ? seen / took * 100 : 0,
        longestAlone, player.GetPlayerHP(), health, body * 100, crashes * 100, standing * 100);
    // A table takes long; each line shows as soon as its chase is over, also when the output goes
    // into a pipe.
    std::fflush(stdout);
}

}  // namespace

int main(int count, char** arguments) {
    // count includes the program's name: "table foot" makes 3 and runs the whole series, "table
    // foot 3" makes 4 and runs a single chase with its reports.
    if (count > 2 && std::string(arguments[1]) == "table") {
        if (count > 3) {
            // 0 stands for "not given", and Flee then takes the number of stars instead; hence
            // places begin at 1.
            const uint64_t place = count > 4 ? std::stoull(arguments[4]) : 0;
            return Flee(arguments[2], std::stoi(arguments[3]), true, place, count > 5 ? arguments[5] : ""), 0;
        }
        // Each call builds a CitySession of its own and drops it at the end, so the next row
        // begins in a new one.
        for (const int stars : {1, 2, 3, 4, 5, -3}) Flee(arguments[2], stars);
        return 0;
    }
    const float seconds = count > 1 ? std::stof(arguments[1]) : 120;
    // Above 0 he is healed and his stars are renewed; below 0 he gets neither, and the run ends
    // when he dies or they lose him.
    const int stars = count > 2 ? std::stoi(arguments[2]) : 5;
    const uint64_t seed = count > 3 ? std::stoull(arguments[3]) : 1;
    const std::string folder = count > 4 ? arguments[4] : "";
    std::string script = "wait 8";
    // Whole films only: 120 s give 120 / 50 = 2, and anything under 50 s gives none.
    const int films = folder.empty() ? 0 : static_cast<int>(seconds) / 50;
    for (int i = 0; i < films; ++i) script += "\nfilm chase" + std::to_string(i) + " 50 24";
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
    // PointsOf is indexed by the stars without their sign, so -3 begins with the points of three.
    police.ChangeCriminalPoints(PointsOf[std::abs(stars)]);

    const double start = city.world.GetTime().Now();
    double lastReport = start, outside = 0;
    // The car taken above is the first, hence 1.
    int cars = 1, kits = 0, deaths = 0;
    float way = 0;
    while (city.world.GetTime().Now() - start < seconds) {
        const Vec3 before = player.GetPlayerPosition();
        driver.Drive();
        city.world.RunFrame(Time::Step);
        StayDown(city);
        way += Distance(before, player.GetPlayerPosition());
        const double now = city.world.GetTime().Now();
        // When he keeps away, death ends the run. Otherwise the city runs on until he is back, and
        // continue skips the rest, so a dead man is neither healed nor reported, and the time out
        // of sight stands still.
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
        // Both modes give him another car, or the run would be over at the first wreck; only with
        // stars above 0 is he healed as well.
        if (!player.IsPlayerCarDrive()) {
            std::printf("  %5.0f s: out of his car at %.0f %.0f, health %.0f\n", now - start, before.x, before.z,
                        player.GetPlayerHP());
            if (stars > 0) player.HealPlayer(10000);
            driver.TakeAnyCar(vehicle);
            observer.Arrive();
            ++cars;
        }
        const bool isFound = police.PlayerInSearchRadius();
        // Has to come before outside is set back below: after 5 s out of sight this is where the 5
        // can still be told. Gaps of up to 3 s are passed over.
        if (stars < 0 && isFound && outside > 3) {
            std::printf("  %5.0f s: found again after %.0f s, by somebody %.0f m away\n", now - start, outside,
                        observer.nearest);
        }
        outside = isFound ? 0 : outside + Time::Step;
        // A new crime where he is now tells them his place again and keeps the chase going.
        // Setting outside to 0 gives them another 20 s before the next one.
        if (stars > 0 && outside > 20) {  // they are about to lose him
            police.PlayerCreateCriminal(Criminal::KillCar, -1, player.GetPlayerPosition());
            outside = 0;
        }
        if (stars > 0 && police.CurrentCriminalStars() < stars && player.IsAlive())
            police.ChangeCriminalPoints(PointsOf[stars]);
        if (stars < 0 && police.CurrentCriminalStars() == 0) {
            std::printf("they have lost him after %.0f s\n", now - start);
            break;
        }
        observer.Look();
        // Everything that must happen in each frame has to stand above this line, as continue
        // skips what follows in all frames but one in 10 s.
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
