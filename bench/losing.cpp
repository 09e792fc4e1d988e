// How long three stars last for who just drives on, and for who does something about it: he takes another car where
// nobody sees it, climbs onto a roof beyond the circle, or hides in the Drain.
// bench/run losing [drive|car|roof|drain [PLACE]]; the Drain is one place, and its number a seed
#include <cstdio>

#include "bench/Fugitive.h"
#include "vehicles/vehicle/IVehiclePresenter.h"

using namespace Vontra;

namespace {

// Runaway sets out in this one, and the wait for the police to lose him is timed from the offence
// that follows, not from getting in.
constexpr auto OwnCar = "Vehicle/CarMedium/1";

/// Somebody with three stars and the police behind him.
class Runaway final : public Fugitive {
public:
    Runaway(CitySession& city, uint64_t place, bool flees) : Fugitive(city, place, flees) {
        // Places count from 1, so the last one wraps round to index 0.
        city.Stand(ChasesBegin[place % std::size(ChasesBegin)]);
        city.Run(3);
        TakeAnyCar(OwnCar);
        Offend(city, 3, observer);
        start = Now();
    }

    // The condition is asked before each frame, so if it holds already he doesn't drive at all. He
    // also stops when he is thrown out of the car, and the keys are released in every case.
    void DriveUntil(const std::function<bool()>& isDone) {
        while (!IsOver() && player.IsPlayerCarDrive() && !isDone()) Drive(), Pass(Time::Step);
        LetGo();
    }
    /// m from where they saw him last.
    float FromCircle() const { return Distance(player.GetPlayerPosition(), police.SearchCriminalPosition()); }
    // As fresh as the last Look, which Pass calls after each frame.
    bool IsUnseen() const { return observer.nearest > 60; }

    void GetOut() {
        // He brakes first and lets go of the key just before standing, so that it doesn't send him
        // backwards.
        Hold(Key::S, true);
        while (!IsOver() && player.GetPlayerVelocity().Length() > 0.7f) Pass(Time::Step);
        Hold(Key::S, false);
        Tap(Key::E);
        for (int i = 0; i < 200 && player.IsPlayerCarDrive(); ++i) Pass(Time::Step);
        Pass(1);
        Tell(player.IsPlayerCarDrive() ? "can't get out" : "out");
    }
    bool SeesParkedCar() const { return ParkedCar(25).has_value(); }
    void TakeParkedCar() {
        // The car is looked for anew at each try, as the last one may have gone or been taken. The
        // reach is wider than the 25 m of SeesParkedCar, since he rolls on while braking.
        for (int tries = 0; tries < 4 && !IsOver() && !player.IsPlayerCarDrive(); ++tries) {
            const auto car = ParkedCar(60);
            if (!car) break;
            // Measured along the car's own axes, so he tries one side first and the other next, in
            // case a wall or another car blocks the first.
            const float aside = tries % 2 ? 1.7f : -1.7f;
            WalkTo(car->position + car->rotation * Vec3(aside, 0, 0.3f), 0.8f);
            Tap(Key::E);
            for (int i = 0; i < 200 && !player.IsPlayerCarDrive(); ++i) Pass(Time::Step);
        }
        Tell(player.IsPlayerCarDrive() ? "in another car" : "no other car");
    }
    void ClimbHouse() {
        const std::optional<Vec3> wall = NearestWall();
        if (!wall) return Tell("no house");
        // Kept before he climbs, as the height of the roof is judged against it.
        const float street = player.GetPlayerPosition().y;
        WalkTo(*wall, 2);
        Hold(Key::W, true);
        Pass(0.4f);
        Tap(Key::Space);
        for (int i = 0; i < 1200 && !IsOver(); ++i) {
            Pass(Time::Step);
            const bool stands = std::fabs(player.GetPlayerVelocity().y) < 0.1f;
            // Counts only frames in which he is more than 5 m up and neither rises nor falls, and
            // stops at the 26th. They needn't follow one another, as onTop isn't set back.
            if (player.GetPlayerPosition().y > street + 5 && stands && ++onTop > 25) break;
        }
        // The key stays down a little longer, to take him away from the edge.
        Pass(0.7f);
        Hold(Key::W, false);
        Tell("up");
    }
    void Wait() {
        while (!IsOver()) Pass(0.1f);
    }
    void Report(const char* how) {
        // Death is asked first, so a dead man isn't listed as free or wanted, whatever his stars
        // say.
        std::printf("%-6s %s after %3.0f s, health %3.0f\n", how,
                    !player.IsAlive()                   ? "DEAD"
                    : police.CurrentCriminalStars() > 0 ? "still wanted"
                                                        : "free",
                    Now() - start, player.GetPlayerHP());
        std::fflush(stdout);
    }

private:
    double Now() const { return city.world.GetTime().Now(); }
    // The one condition that ends a run. Once it holds, Pass runs no more frames, so the steps
    // still left in Lose go by without taking any game time.
    bool IsOver() const {
        constexpr double Longest = 240;  // s
        return !player.IsAlive() || police.CurrentCriminalStars() == 0 || Now() - start > Longest;
    }
    // All waiting goes through here, so that the observer looks after every frame. A single
    // Time::Step gives exactly one frame.
    void Pass(float seconds) {
        for (float time = 0; time < seconds && !IsOver(); time += Time::Step) {
            city.world.RunFrame(Time::Step);
            observer.Look();
        }
    }
    void Tap(Key key) {
        Hold(key, true);
        // The key has to stay down over some frames for the game to notice it.
        Pass(0.1f);
        Hold(key, false);
    }
    void Tell(const char* what) const {
        const Vec3 at = player.GetPlayerPosition();
        std::printf("  %4.0f s: %s at %.0f %.0f %.0f, nearest %.0f m, last seen %.0f m away\n", Now() - start, what,
                    at.x, at.y, at.z, observer.nearest, FromCircle());
    }
    // Gives up after 800 frames without telling the caller, which then acts from wherever he
    // stands. Height is left out, as the goal may lie above or below him.
    void WalkTo(Vec3 goal, float near) {
        for (int i = 0; i < 800 && !IsOver() && Distance(player.GetPlayerPosition().Flat(), goal.Flat()) > near; ++i) {
            CountStanding(player.GetPlayerVelocity().Length());
            StepTo(goal);
            Pass(Time::Step);
        }
        LetGo();
    }
    /// The nearest that isn't his.
    std::optional<VehiclePose> ParkedCar(float nearest) const {
        std::optional<VehiclePose> best;
        const auto& traffic = city.Bean<ITrafficManager>();
        for (const ShownCar& car : traffic.GetShownCars()) {
            const int id = car.presenter->ID();
            const float far = Distance(car.presenter->GetPosition(), player.GetPlayerPosition());
            if (far > nearest || player.IsCarIDPlayer(id, true) || !traffic.IsPlayerCanGetInVehicle(id)) continue;
            if (!traffic.GetNPCInVehicle(id).empty()) continue;
            best = {car.presenter->GetPosition(), car.presenter->GetRotation()};
            // The limit shrinks to the best car so far: of cars at 20, 12 and 15 m the second
            // replaces the first, and the third is refused.
            nearest = far;
        }
        return best;
    }
    /// Of a house with a flat roof that isn't too high.
    std::optional<Vec3> NearestWall() const {
        constexpr float Reach = 60, Lowest = 5, Highest = 25;  // m
        constexpr LayerMask Houses{0};
        const auto& physics = city.world.Get<Physics>();
        const Vec3 from = player.GetPlayerPosition() + Vec3(0, 1.5f, 0);
        std::optional<Vec3> best;
        // Looks round in 36 directions at 1.5 m above his position. A wall replaces the best only
        // if it is nearer and its roof will do, so an unfit house in front doesn't rule out
        // another.
        for (int degrees = 0; degrees < 360; degrees += 10) {
            const Vec3 way = Quat::Euler(0, static_cast<float>(degrees), 0) * Vec3::Forward();
            const auto wall = physics.Raycast({from, way}, Reach, Houses);
            if (!wall || (best && Distance(*best, from) < wall->distance)) continue;
            const Vec3 inside = from + way * (wall->distance + 2);
            // The ray falls from 60 m above the height of the first ray, 2 m behind the wall. If
            // it meets the roof after 48 m, the roof is 12 m above that height. Without a hit the
            // height is 0, which is refused.
            const auto roof = physics.Raycast({inside + Vec3(0, 60, 0), -Vec3::Up()}, 60, Houses);
            const float height = roof ? 60 - roof->distance : 0;
            // A normal with y above 0.95 leans less than about 18 degrees, so steep roofs drop
            // out.
            if (height > Lowest && height < Highest && roof->normal.y > 0.95f) best = from + way * wall->distance;
        }
        return best;
    }

    IPlayerManager& player = city.Bean<IPlayerManager>();
    IPoliceManager& police = city.Bean<IPoliceManager>();
    // The members are ready before the constructor's body, which hands the observer to Offend.
    Observer observer{city};
    double start = 0;
    int onTop = 0;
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
    // Past the end he keeps getting the last point, so he stays near it until IsThere holds.
    const RoadPoint& Choose(const RoadPoint&) override { return points[std::min(next++, points.size() - 1)]; }
    const RoadPoint& Return(Vec3 position) override {
        const auto nearest =
            std::ranges::min_element(points, {}, [&](const RoadPoint& each) { return Distance(each.Point, position); });
        // He heads for the point after the nearest, so as not to turn back for one he has passed.
        // At the end it stays the last.
        next = std::min(static_cast<size_t>(nearest - points.begin()) + 1, points.size() - 1);
        return points[next];
    }

    std::vector<RoadPoint> points;
    size_t next = 0;
};

/// With three stars he drives into the Drain, and stays there.
void Hide(uint64_t seed) {
    constexpr float Longest = 240;  // s
    const std::vector<Vec3> way{{-368, 0, 103},  {-398, 0, 122},  {-416, 0, 160},  {-405, 0, 166},
                                {-358, 0, 164},  {-318, -5, 159}, {-306, -5, 163}, {-230, -5, 240},
                                {-160, -5, 312}, {-145, -5, 322}, {-125, -5, 322}};
    CitySession city("", "", seed);
    auto& player = city.Bean<IPlayerManager>();
    auto& police = city.Bean<IPoliceManager>();
    HidingDriver driver(city, way);
    city.Stand(way.front() + Vec3(0, 0.3f, 0));
    city.Run(4);
    driver.TakeCar("Vehicle/CarMedium/1", driver.Nearest(way.front()));
    Observer observer(city);
    Offend(city, 3, observer);
    const double start = city.world.GetTime().Now();
    // 0 means he isn't there yet. Afterwards it holds the time of arrival, which also stops the
    // driving.
    double now = start, there = 0;
    while (now - start < Longest && player.IsAlive() && police.CurrentCriminalStars() > 0) {
        if (there == 0) driver.Drive();
        city.world.RunFrame(Time::Step);
        now = city.world.GetTime().Now();
        observer.Look();
        if (there == 0 && driver.IsThere(player.GetPlayerPosition())) there = now, driver.LetGo();
        // True for all but the first frame of every 5 s: at 5.01 s the rest is 0.01, less than a
        // step, and a line is printed.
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

void Lose(const std::string& how, uint64_t place) {
    CitySession city("", how == "roof" ? "wait for Street\nget Ability/WallClimbing" : "");
    Runaway he(city, place, how != "drive");
    if (how == "drive") he.DriveUntil([] { return false; });
    if (how == "car") {
        // The search through the traffic comes last, so it runs only once he is unseen and far
        // enough away.
        he.DriveUntil([&] { return he.IsUnseen() && he.FromCircle() > 130 && he.SeesParkedCar(); });
        he.GetOut();
        he.TakeParkedCar();
        he.fastest = 8;  // as everybody else
        he.isInHurry = false;
        he.DriveUntil([] { return false; });
    }
    if (how == "roof") {
        he.DriveUntil([&] { return he.IsUnseen() && he.FromCircle() > 130; });
        he.GetOut();
        he.ClimbHouse();
    }
    // Covers what is left of the time if he lost his car, found none, or stands on a roof.
    he.Wait();
    he.Report(how.c_str());
}

}  // namespace

int main(int count, char** arguments) {
    const std::string only = count > 1 ? arguments[1] : "";
    for (const std::string how : {"drive", "car", "roof", "drain"}) {
        if (!only.empty() && how != only) continue;
        for (uint64_t place = 1; place <= std::size(ChasesBegin); ++place) {
            if (count > 2 && place != std::stoull(arguments[2])) continue;
            if (how == "drain") {
                // It has a driver and a loop of its own, since he follows fixed places there
                // instead of the roads.
                Hide(place);
            } else {
                Lose(how, place);
            }
        }
    }
}
