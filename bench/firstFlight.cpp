// A newcomer's first three minutes in a helicopter and in a plane of the city, by keys from the seat to a landing:
// bench/run firstFlight [FOLDER for film strips]. He sees everything late and changes his keys seldom.
#include <cmath>
#include <cstdio>
#include <deque>

#include "bench/CitySession.h"
#include "combat/camera/ICameraManager.h"
#include "devtools/walk/TurnView.h"
#include "engine/input/HeldKeys.h"
#include "engine/math/Random.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/actors/IPlayerActorWithVehicle.h"

using namespace Vontra;

namespace {

class Newcomer {
public:
    explicit Newcomer(const std::string& folder, const std::string& name)
        : city(folder, folder.empty() ? "" : "wait 12\nfilm " + name + "-1 90 24\nfilm " + name + "-2 90 24") {}
    virtual ~Newcomer() = default;

    void Fly(const char* name, Vec3 beside, float heading) {
        city.Stand(beside, heading);
        city.Run(4);
        Hold({Key::E});
        city.Run(0.1f);
        Hold({});
        city.Run(4);
        const auto* mode = Mode();
        if (!mode) return void(std::printf("%s: he hasn't got in\n", name));
        const double start = Now();
        const float whole = mode->GetVehicleHP();
        float health = whole, highest = 0, way = 0;
        const char* end = "still in the air";
        while (Now() < start + Tour + 120) {
            const Vec3 before = Player().GetPlayerPosition();
            Act(static_cast<float>(Now() - start));
            city.world.RunFrame(Time::Step);
            mode = Mode();
            if (!Player().IsAlive() || !mode) {
                end = Player().IsAlive() ? "out of it" : "DEAD";
                break;
            }
            if (const float left = mode->GetVehicleHP(); left < health - 0.5f) {
                std::printf("  %3.0f s: loses %.0f at %.0f %.0f %.0f\n", Now() - start, health - left, before.x,
                            before.y, before.z);
                health = left;
            }
            highest = Max(highest, before.y);
            way += Distance(before, Player().GetPlayerPosition());
            constexpr float OnGround = 2;  // m
            if (Now() > start + Tour && Player().GetPlayerVelocity().Length() < 0.5f && before.y < OnGround) {
                end = "has landed";
                break;
            }
        }
        Hold({});
        const Vec3 at = Player().GetPlayerPosition();
        std::printf(
            "%s: %s after %.0f s at %.0f %.0f %.0f, %.0f m, up to %.0f m high; lost %.0f of %.0f; went round %d "
            "times\n",
            name, end, Now() - start, at.x, at.y, at.z, way, highest, whole - health, whole, retries);
        std::fflush(stdout);
        city.Run(2);
    }

protected:
    static constexpr float Tour = 150;  // s, then he wants to land

    struct Moment {
        Vec3 place, velocity;
        float turns = 0;  // degrees/s to the right
    };
    virtual std::vector<Key> Decide(const Moment& seen, float time) = 0;
    virtual Vec3 LooksAt(const Moment&) const { return {}; }  // none: he leaves the mouse alone

    double Now() const { return city.world.GetTime().Now(); }
    IPlayerManager& Player() { return city.Bean<IPlayerManager>(); }
    const IPlayerActorWithVehicle* Mode() { return city.Bean<ICurrentActorProcessor>().GetCurrentActorWithVehicle(); }
    void Hold(const std::vector<Key>& keys) { held.HoldOnly(city.world.Get<Input>(), keys); }
    /// Degrees to the right.
    static float Aside(Vec3 ahead, Vec3 way) { return SignedAngle(ahead.Flat(), way.Flat(), Vec3::Up()); }

    CitySession city;
    Random chance;
    int retries = 0;

private:
    void Act(float time) {
        constexpr float Late = 0.35f;  // s
        Moment now{Player().GetPlayerPosition(), Player().GetPlayerVelocity()};
        if (!seen.empty() && now.velocity.Length() > 3) {
            now.turns = Lerp(seen.back().turns, Aside(seen.back().velocity, now.velocity) / Time::Step, 0.15f);
        }
        seen.push_back(now);
        if (static_cast<float>(seen.size()) * Time::Step > Late) seen.pop_front();
        Turn();
        if (time < nextChange) return;
        nextChange = time + chance.Range(0.15f, 0.5f);
        Hold(Decide(seen.front(), time));
    }
    void Turn() {
        constexpr float Beside = 6, Fastest = 110 * Time::Step;  // degrees
        const Vec3 goal = LooksAt(seen.front());
        if (goal == Vec3()) return;
        const float aside =
            Aside(city.Bean<ICameraManager>().GetGameCameraForward(), goal - Player().GetPlayerPosition());
        if (std::fabs(aside) < Beside) return;
        Zan::Mission::Duel::TurnView(city.world.Get<Input>(), {Clamp(aside, -Fastest, Fastest), 0});
    }

    HeldKeys held;
    std::deque<Moment> seen;
    float nextChange = 0;
};

class HelicopterPilot final : public Newcomer {
public:
    using Newcomer::Newcomer;

private:
    static constexpr Vec3 Way[] = {{120, 35, 330}, {10, 35, 300}, {-60, 35, 350}, {40, 35, 400}, {150, 35, 400}};
    static constexpr Vec3 Home{202, 0, 362};

    Vec3 Goal() const { return isGoingHome ? Home : Way[next % std::size(Way)]; }
    Vec3 LooksAt(const Moment& seen) const override {
        return Distance(seen.place.Flat(), Goal().Flat()) > 16 ? Goal() : Vec3();
    }
    std::vector<Key> Decide(const Moment& seen, float time) override {
        isGoingHome = time > Tour;
        const Vec3 left = (Goal() - seen.place).Flat();
        if (!isGoingHome && left.Length() < 20) ++next;
        const bool isOver = isGoingHome && left.Length() < 9;
        std::vector<Key> keys;
        if (isOver) {
            if (seen.velocity.y > -3) keys.push_back(Key::LeftShift);
        } else if (seen.place.y < 30) {
            keys.push_back(Key::Space);
        } else if (seen.place.y > 45) {
            keys.push_back(Key::LeftShift);
        }
        const Vec3 after = left - seen.velocity.Flat() * 1.0f;  // where it rolls on to
        const Vec3 look = city.Bean<ICameraManager>().GetGameCameraForward().Flat().Normalized();
        const float ahead = Dot(after, look), aside = Dot(after, Cross(Vec3::Up(), look));
        if (seen.place.y < 12 && !isOver) return keys;  // first up
        if (std::fabs(ahead) > 4) keys.push_back(ahead > 0 ? Key::W : Key::S);
        if (std::fabs(aside) > 4) keys.push_back(aside > 0 ? Key::D : Key::A);
        return keys;
    }

    size_t next = 0;
    bool isGoingHome = false;
};

class PlanePilot final : public Newcomer {
public:
    using Newcomer::Newcomer;

private:
    // Off to the west, and round the desert to where the strip lies straight ahead again: from the east the hill is in
    // the way.
    static constexpr Vec3 Way[] = {{-70, 40, 385}, {-95, 40, 435}, {20, 40, 445},  {150, 40, 420}, {250, 40, 350},
                                   {190, 40, 300}, {60, 40, 300},  {-80, 35, 300}, {-140, 30, 340}};
    static constexpr size_t Again = 2, AfterStrip = 4;             // where the next rounds begin
    static constexpr float Line = 380, Threshold = 46, End = 222;  // m
    static constexpr float BankedFor = 0.9f;                       // s, that it still turns when he lets go

    std::vector<Key> Decide(const Moment& seen, float time) override {
        const float speed = seen.velocity.Length();
        if (isLanding) return Land(seen, speed);
        std::vector<Key> keys;
        if (speed > 14 && seen.place.y < 45) keys.push_back(Key::S);
        if (seen.place.y > 56) keys.push_back(Key::W);
        const Vec3 left = (Way[next] - seen.place).Flat();
        if (left.Length() < 35 && ++next == std::size(Way)) {
            next = Again;
            isLanding = time > Tour - 20;
        }
        const float aside = Aside(seen.velocity, left) - seen.turns * BankedFor;
        if (seen.place.y < 20 || std::fabs(aside) < 40) keys.push_back(Key::Space);  // slower round bends
        if (seen.place.y > 12 && std::fabs(aside) > 8) keys.push_back(aside > 0 ? Key::D : Key::A);
        return keys;
    }
    /// Without power down to the strip, level above it, and on the brake.
    std::vector<Key> Land(const Moment& seen, float speed) {
        constexpr float Low = 6, OnGround = 1.6f;  // m
        std::vector<Key> keys;
        if (seen.place.y < OnGround && seen.place.x > Threshold) return {Key::LeftShift};
        if (seen.place.x > End - 40) {  // too far: once more
            isLanding = false;
            next = AfterStrip;
            ++retries;
            return {Key::Space, Key::S};
        }
        const float aside =
            Aside(seen.velocity, Vec3(seen.place.x + 60, 0, Line) - seen.place) - seen.turns * BankedFor;
        if (std::fabs(aside) > 5) keys.push_back(aside > 0 ? Key::D : Key::A);
        const float dive = -std::asin(Clamp(seen.velocity.y / Max(speed, 1), -1.0f, 1.0f)) * ToDegrees;
        const float toGo = Max(10, Threshold + 25 - seen.place.x);
        const float wanted = seen.place.y < Low ? 3 : std::atan2(seen.place.y, toGo) * ToDegrees;
        if (dive < wanted - 3) keys.push_back(Key::W);
        if (dive > wanted + 3) keys.push_back(Key::S);
        return keys;
    }

    size_t next = 0;
    bool isLanding = false;
};

}  // namespace

int main(int count, char** arguments) {
    const std::string folder = count > 1 ? arguments[1] : "";
    HelicopterPilot(folder, "helicopter").Fly("helicopter", {202.5f, 0.3f, 346}, 90);
    PlanePilot(folder, "plane").Fly("plane", {217, 0.3f, 386}, 180);
}
