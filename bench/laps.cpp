// A lap of the ring round the whole city by keys, in traffic: bench/run laps [SEED] [KEY ...], or one vehicle of each
// class.
// Tells how long it took, what it cost the vehicle and him, and the worst moment.
#include <cstdio>
#include <limits>
#include <queue>

#include "bench/RoadDriver.h"
#include "npc/police/IPoliceManager.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/actors/IPlayerActorWithVehicle.h"

using namespace Vontra;

namespace {

/// Where the ring turns, clockwise.
constexpr Vec3 Corners[] = {{-339, 0, -100}, {-335, 6, -270}, {-220, 0, -366}, {25, 0, -336},  {240, 0, -350},
                            {425, 0, -285},  {440, 0, -165},  {440, 0, 65},    {440, 10, 165}, {426, 10, 315},
                            {395, 10, 400},  {303, 10, 401},  {200, 0, 448},   {25, 0, 440},   {-140, 0, 430},
                            {-418, 0, 438},  {-424, 0, 290},  {-420, 0, 170},  {-335, 0, 45}};

// Plan lays out the whole lap beforehand as indexes of road points in route, and next tells which
// one comes after those handed out. Choose then gives them out in order, while Return finds the
// place in the route again from where he is, and sets next to match. Plan has to run before the
// others, as they read route.
class Lapper final : public RoadDriver {
public:
    explicit Lapper(CitySession& city) : RoadDriver(city, 1) {
        isCareful = true;
        grip = 3.5f;
        farthest = 150;
        fastest = 28;  // in traffic
    }
    /// Where he begins.
    const RoadPoint& Plan() {
        // The route holds indexes but Nearest gives a reference, so the index is found by
        // comparing addresses.
        int at = 0;
        const RoadPoint& first = Nearest(Corners[0]);
        while (&roads.GetRoadPoint(at, map) != &first) ++at;
        // The index wraps after the last of the 19 corners, so the last leg leads back to the
        // first one. Append returns where its leg ended, and the next leg begins there.
        for (size_t i = 1; i <= std::size(Corners); ++i) at = Append(at, Corners[i % std::size(Corners)]);
        return first;
    }
    bool IsRound(Vec3 position) const {
        // The route ends near where it begins, so distance alone would call the lap done at the
        // start.
        return next >= route.size() &&
               Distance(position.Flat(), roads.GetRoadPoint(route.back(), map).Point.Flat()) < 30;
    }

private:
    const RoadPoint& Choose(const RoadPoint& from) override {
        // Once the route is used up the base class chooses, so he still has a way to go until
        // IsRound holds.
        if (next >= route.size()) return RoadDriver::Choose(from);
        return roads.GetRoadPoint(route[next++], map);
    }
    const RoadPoint& Return(Vec3 position) override {
        const auto distance = [&](size_t i) { return Distance(roads.GetRoadPoint(route[i], map).Point, position); };
        size_t nearest = std::min(next, route.size() - 1);
        // With next at 100 this looks at points 40 to 109. A search of the whole route could take
        // him from the start to the end of the lap, which lie side by side.
        for (size_t i = nearest > 60 ? nearest - 60 : 0; i < std::min(next + 10, route.size()); ++i) {
            if (distance(i) < distance(nearest)) nearest = i;
        }
        constexpr float Ahead = 9;  // m: he doesn't turn round for what lies beside him
        while (nearest + 1 < route.size() && distance(nearest) < Ahead) ++nearest;
        next = nearest + 1;
        return roads.GetRoadPoint(route[nearest], map);
    }
    /// The shortest way along the lanes to a place within 20 m.
    int Append(int from, Vec3 to) {
        using Entry = std::pair<float, int>;
        // Dijkstra's search: far holds the shortest way found to a point, before the point it came
        // from. An outdated entry in the queue does no harm, as its sums are no shorter than those
        // already in far.
        std::vector<float> far(roads.GetCountRoadPoints(map), std::numeric_limits<float>::max());
        std::vector<int> before(far.size(), -1);
        std::priority_queue<Entry, std::vector<Entry>, std::greater<>> open;
        open.push({far[from] = 0, from});
        int end = -1;
        while (!open.empty() && end < 0) {
            const auto [way, index] = open.top();
            open.pop();
            const RoadPoint& point = roads.GetRoadPoint(index, map);
            // Points leave the queue in order of their way, so the first one near enough is also
            // the one with the shortest way. The start doesn't count, so a leg has at least one
            // step.
            if (Distance(point.Point, to) < 20 && index != from) end = index;
            for (const int link : point.LinkedPointIndexes) {
                const RoadPoint& other = roads.GetRoadPoint(link, map);
                const float sum = way + Distance(point.Point, other.Point);
                if (other.Parking || sum >= far[link]) continue;
                far[link] = sum;
                before[link] = index;
                open.push({sum, link});
            }
        }
        if (end < 0) {
            std::printf("no way to %.0f %.0f\n", to.x, to.z);
            return from;
        }
        const size_t start = route.size();
        // This walks back from the end and inserts at the same spot, which turns the order round:
        // for 5, 7, 9 it puts in 9, then 7 before it. The 5 is left out, as the leg before ended
        // there.
        for (int i = end; i != from; i = before[i]) route.insert(route.begin() + static_cast<std::ptrdiff_t>(start), i);
        return end;
    }

    std::vector<int> route;
    size_t next = 0;
};

void DriveRound(const std::string& key, uint64_t seed) {
    CitySession city("", "", seed);
    city.world.Get<Graphics>().SetSeen(false);  // he takes his time
    constexpr float Longest = 900;              // s
    auto& player = city.Bean<IPlayerManager>();
    auto& processor = city.Bean<ICurrentActorProcessor>();
    Lapper driver(city);
    const RoadPoint& start = driver.Plan();
    city.Stand(start.Point + Vec3(0, 0.2f, 0));
    city.Run(5);
    driver.TakeCar(key, start);
    const double began = city.world.GetTime().Now();
    // The times in the past keep the first frames from counting as just after a crash or a shot.
    double now = began, stood = 0, lastCrash = -10, shotAt = -99, waits = 0, rollsUntil = 0;
    float way = 0, top = 0, worst = 0, hurt = 0, health = player.GetPlayerHP();
    int scratches = 0, stars = 0;
    Vec3 worstPlace, hurtPlace;
    const IPlayerActorWithVehicle* mode = processor.GetCurrentActorWithVehicle();
    float body = mode ? mode->GetVehicleHP() : 0;
    const float whole = body;
    const char* end = "not round";
    while (now - began < Longest) {
        const Vec3 before = player.GetPlayerPosition();
        // Whoever is shot at doesn't wait for anybody. A tank bears it, and rolls over cars that don't move on for
        // long.
        driver.isInHurry = driver.IsTank() ? now < rollsUntil : now - shotAt < 15;
        driver.Drive();
        city.world.RunFrame(Time::Step);
        // A frame that leaves the clock where it was means that a window holds the game up. Unless
        // it closes, now would never reach Longest.
        if (city.world.GetTime().Now() == now) driver.CloseWindow();
        now = city.world.GetTime().Now();
        if (!player.IsAlive()) {
            end = "DEAD";
            break;
        }
        mode = processor.GetCurrentActorWithVehicle();
        if (!mode || !player.IsPlayerCarDrive()) {
            end = "out of it";
            // Here the place in the report is where he lost the vehicle, not where the worst blow
            // fell.
            worstPlace = before;
            break;
        }
        const float speed = player.GetPlayerVelocity().Length();
        way += Distance(before, player.GetPlayerPosition());
        top = Max(top, speed);
        stars = std::max(stars, city.Bean<IPoliceManager>().CurrentCriminalStars());
        stood += speed < 1 ? Time::Step : 0;
        waits = speed < 1 ? waits + Time::Step : 0;
        // Renewed in every frame while he stands, so it lasts 6 s beyond the last of them.
        if (waits > 10) rollsUntil = now + 6;
        if (const float lost = body - mode->GetVehicleHP(); lost > 0.5f) {
            // Losses less than a second apart are one scratch: blows at 10.0, 10.6 and 11.2 s
            // count once.
            scratches += now - lastCrash > 1;
            // Who hardly moves can't have crashed, so the loss is put down to shots.
            if (speed < 2) shotAt = now;
            lastCrash = now;
            if (lost > worst) worst = lost, worstPlace = before;
        }
        // Taken over even after a small loss, so a slow drain never adds up to a blow but still
        // shows in the total.
        body = mode->GetVehicleHP();
        if (const float lost = health - player.GetPlayerHP(); lost > 0) hurt += lost, hurtPlace = before;
        health = player.GetPlayerHP();
        if (driver.IsRound(player.GetPlayerPosition())) {
            end = "round";
            break;
        }
    }
    driver.LetGo();
    const double took = now - began;
    std::printf(
        "%-26s %-9s %4.0f s for %4.0f m, %3.0f km/h, at most %3.0f, stood %2.0f s; %2d scratches, %3.0f of %4.0f, "
        "worst %2.0f at %.0f %.0f; he lost %.0f",
        key.c_str(), end, took, way, way / took * 3.6, top * 3.6f, stood, scratches, whole - body, whole, worst,
        worstPlace.x, worstPlace.z, hurt);
    if (stars > 0) std::printf(", wanted with %d stars", stars);
    if (hurt > 0) std::printf(", last at %.0f %.0f", hurtPlace.x, hurtPlace.z);
    std::printf("\n");
    std::fflush(stdout);
}

}  // namespace

int main(int count, char** arguments) {
    std::vector<std::string> keys(arguments + 1, arguments + count);
    uint64_t seed = 1;
    // Keys begin with a letter, so a first argument that begins with a digit is the seed.
    if (!keys.empty() && std::isdigit(keys.front()[0])) {
        seed = std::stoull(keys.front());
        keys.erase(keys.begin());
    }
    if (keys.empty()) {
        keys = {"Vehicle/CarSmall/1",          "Vehicle/CarMedium/1",  "Vehicle/CarFullsize/1",
                "Vehicle/CarFullsize/3",       "Vehicle/CarMedium/8",  "Vehicle/CarOffroad/1",
                "Vehicle/CarReserved/Lorry_1", "Vehicle/Moto/Sport_1", "Vehicle/Special/Tank_1"};
    }
    for (const std::string& key : keys) {
        // Each vehicle gets a new city from the same seed, so none inherits damage or stars from
        // the one before.
        DriveRound(key, seed);
    }
}
