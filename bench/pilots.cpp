// How many of a hundred beginners and experts land a helicopter on a roof by keys, 80 to 180 m away, what they need for
// it, and how many fly between towers and round a corner without a scratch: bench/run pilots [KEY [ForwardMoveCoef
// ...]]
#include <cstdio>
#include <deque>

#include "bench/Pilot.h"
#include "tests/vehicles/Flights.h"

using namespace Vontra;

namespace {

// Lets simulated people with human flaws fly a helicopter, and prints how many succeed. A Flight
// puts up its obstacles, then repeats for each step: remember the present moment, choose keys from
// an older one, move the craft, and test whether the try is over. Landing and passing the towers
// share this loop and the goal it steers for. For each coefficient main first measures the speed,
// then sends beginners and experts through both tasks, each time with a new Flight but one random
// generator per group.
struct Landing {
    bool isDown = false;
    float took = 0;     // s
    float hardest = 0;  // m/s, when it touches something
};

class Flight {
public:
    Flight(const std::string& key, float coef, Random& chance, const Pilot& pilot)
        : chance(chance), pilot(pilot), flight(key) {
        // Zero, which main passes when no coefficient is given, keeps the craft's own setting.
        if (coef > 0) {
            flight.engine.ForwardMoveCoef = coef;
            flight.engine.UpdateMoveParameters({0});
        }
        const float far = chance.Range(80.0f, 180.0f);
        heading = chance.Range(0.0f, 360.0f);
        // The craft's goal is the middle of the roof: with heading 90 and far 100 it lies at x =
        // 100, z = 0.
        roof = Quat::Euler(0, heading, 0) * Vec3(0, 0, far) + Vec3(0, chance.Range(15.0f, 35.0f), 0);
    }
    Landing Fly() {
        flight.AddBox(roof.Flat() + Vec3(0, roof.y / 2, 0), {20, roof.y, 20}, Quat::Euler(0, heading, 0));
        Landing landing;
        for (; landing.took < 60; landing.took += Time::Step) {
            Look();
            flight.Step(Hands());
            const Vec3 at = flight.craft->Pose().Position(), aside = (at - roof).Flat();
            landing.hardest = flight.dialer.hardest / flight.craft->Mass();
            // Down means low, near the middle and almost at rest. A touch of 9 m/s or more ends
            // the flight too, but as a failure; without any landing the loop gives up after 60 s.
            if (at.y < roof.y + 1.3f && aside.Length() < 13 && flight.craft->Velocity().Length() < 0.7f) {
                landing.isDown = landing.hardest < 9;
                break;
            }
        }
        return landing;
    }

    /// Along a street of towers, which turns by a right angle after 100 m.
    bool PassTowers() {
        constexpr float Half = 16, High = 60, Tower = 20;  // m
        for (const float side : {-1.0f, 1.0f}) {
            // Both rows begin at z = -20. The inner one ends at 84 and the outer one at 136, which
            // leaves a cross street from z = 84 to 116.
            const float end = side > 0 ? 100 - Half : 100 + Half + Tower;  // inside of the corner, and outside
            const Vec3 along(side * (Half + Tower / 2), High / 2, end / 2 - 10);
            flight.AddBox(along, {Tower, High, end + 20});
            flight.AddBox({side > 0 ? Half + 60 : 50, High / 2, 100 - side * (Half + Tower / 2)}, {120, High, Tower});
        }
        // No roof here, only the point to steer for: first the corner, then, from 9 m before it, a
        // point down the cross street.
        roof = {0, 15, 100};
        bool isRound = false;
        for (float time = 0; time < 60; time += Time::Step) {
            Look();
            flight.Step(Hands());
            const Vec3 at = flight.craft->Pose().Position();
            if (!isRound && Distance(at.Flat(), roof.Flat()) < 9) isRound = true, roof = {90, 15, 100};
            if (flight.dialer.hardest / flight.craft->Mass() > 3) return false;
            if (at.x > 75) return true;
        }
        return false;
    }

private:
    struct Moment {
        Vec3 place, velocity;
        Quat rotation;
    };
    void Look() {
        seen.push_back({flight.craft->Pose().Position(), flight.craft->Velocity(), flight.craft->Pose().Rotation()});
        // One moment comes in per step, so dropping one is enough to keep the front about
        // pilot.late old. With steps of 0.02 s, 0.25 s keeps 12 moments. Lateness must be at least
        // one step, or Decide would find the queue empty.
        if (static_cast<float>(seen.size()) * Time::Step > pilot.late) seen.pop_front();
    }
    HelicopterVehicleParent::Inputs Hands() {
        now += Time::Step;
        if (now > nextChange) {
            nextChange = now + chance.Range(pilot.calm[0], pilot.calm[1]);
            pressedAt = now;
            Decide();
        }
        HelicopterVehicleParent::Inputs inputs = keys;
        // Near the goal he only taps: the sideways and forward keys are let go after pilot.tap
        // seconds, while the one for height stays held until the next decision.
        if (isNear && now > pressedAt + pilot.tap) inputs.XInput = inputs.ZInput = 0;
        // The camera sits 10 m behind the craft as seen from the goal, which stands for aiming
        // with the mouse.
        inputs.CamPos = flight.craft->Pose().Position() - toGoal * 10;
        return inputs;
    }
    void Decide() {
        const Moment& moment = seen.front();
        const Vec3 way = (roof - moment.place).Flat() * (1 + chance.Range(-pilot.misjudges, pilot.misjudges));
        // What is left of the way after drifting on at this speed. With 10 m to go at 8 m/s and 2
        // s of foresight it is -6, so he already brakes.
        const Vec3 left = way - moment.velocity.Flat() * pilot.looksAhead;
        isNear = way.Length() < 16;
        // Close by, the direction would swing about with each small move, so the last one is kept.
        if (!isNear) toGoal = way.Normalized();  // by the mouse
        const Vec3 inCraft = moment.rotation.Inverse() * left;
        const auto key = [&](float distance) {
            if (chance.Share() < pilot.wrongKey) return -1.0f;
            return distance > 3 ? 1.0f : distance < -3 ? -1.0f : 0.0f;
        };
        keys.ZInput = key(inCraft.z);
        keys.XInput = key(inCraft.x);
        const bool isOver = way.Length() < 6;
        const float height = moment.place.y - roof.y, sinks = -moment.velocity.y;
        // Above the roof he lets go of the key whenever he sinks at 2.5 m/s or more. On the way
        // there he keeps between 5 and 14 m above it.
        keys.YInput = isOver ? (sinks < 2.5f ? -1.0f : 0.0f) : height < 5 ? 1.0f : height > 14 ? -1.0f : 0.0f;
        if (!isOver && height < 3) keys.ZInput = keys.XInput = 0;  // first up
    }

    Random& chance;
    // A copy, because main passes a temporary; the generator above is shared by all flights of a
    // group.
    const Pilot pilot;
    HelicopterFlight flight;
    Vec3 roof, toGoal = Vec3::Forward();
    std::deque<Moment> seen;
    HelicopterVehicleParent::Inputs keys;
    bool isNear = false;
    float heading = 0;                             // degrees, of the house
    float now = 0, nextChange = 0, pressedAt = 0;  // s
};

void TopSpeed(const std::string& key, float coef) {
    HelicopterFlight flight(key);
    if (coef > 0) {
        flight.engine.ForwardMoveCoef = coef;
        flight.engine.UpdateMoveParameters({0});
    }
    // The order matters: climb, gather speed, measure it, let go and measure the way, then climb
    // again to see what speed is left after 4 s without keys.
    flight.Fly(3, {.YInput = 1});
    flight.Fly(10, {.ZInput = 1});
    const float top = flight.craft->Velocity().Length();
    const Vec3 from = flight.craft->Pose().Position();
    flight.Fly(8, {});
    const float far = Distance(from, flight.craft->Pose().Position());
    flight.Fly(3, {.YInput = 1});
    flight.Fly(4, {});
    std::printf("%-28s %3.0f: %3.0f km/h, rolls on for %2.0f m, %.1f m/s 4 s after a climb", key.c_str(),
                flight.engine.ForwardMoveCoef, top * 3.6f, far, flight.craft->Velocity().Length());
}

}  // namespace

int main(int count, char** arguments) {
    constexpr int Flights = 100;
    const std::string key = count > 1 ? arguments[1] : "Vehicle/Special/Helicopter_1";
    std::vector<float> coefs;
    for (int i = 2; i < count; ++i) coefs.push_back(std::stof(arguments[i]));
    if (coefs.empty()) coefs.push_back(0);
    for (const float coef : coefs) {
        TopSpeed(key, coef);
        for (const bool isExpert : {false, true}) {
            // The same seed for each group makes the figures repeat from run to run.
            Random chance(1);
            int down = 0;
            float took = 0;
            for (int i = 0; i < Flights; ++i) {
                Flight flight(key, coef, chance, isExpert ? Expert(chance) : Beginner(chance));
                const Landing landing = flight.Fly();
                down += landing.isDown;
                // Adds up to the mean, in which a flight that never came down counts with its full
                // 60 s.
                took += landing.took / Flights;
            }
            int unhurt = 0;
            for (int i = 0; i < Flights; ++i) {
                unhurt += Flight(key, coef, chance, isExpert ? Expert(chance) : Beginner(chance)).PassTowers();
            }
            // Continues the line that TopSpeed began.
            std::printf("; %s: %3d %% land after %2.0f s, %3d %% pass the towers", isExpert ? "experts" : "beginners",
                        down * 100 / Flights, took, unhurt * 100 / Flights);
        }
        std::printf("\n");
        std::fflush(stdout);
    }
}
