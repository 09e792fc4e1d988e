// How many of a hundred beginners and experts get a plane off the ground within 150 m, land it on the strip and on a
// street, and fly a round over the city: bench/run planes [KEY]
#include <cmath>
#include <cstdio>
#include <deque>

#include "bench/Pilot.h"
#include "tests/vehicles/Flights.h"

using namespace Vontra;

namespace {

/// Somebody who sees late, and changes his keys now and then.
class PlanePilot {
public:
    PlanePilot(const std::string& key, Random& chance, const Pilot& pilot) : chance(chance), pilot(pilot), plane(key) {}

    /// He holds the power; most find the key for the nose, too.
    bool TakesOff() {
        // Somebody who can hit wrong keys finds this one in about 70 % of the tries, anybody else
        // practically always.
        const bool pullsUp = chance.Share() > (pilot.wrongKey > 0 ? 0.3f : 0);
        for (float time = 0; time < 20; time += Time::Step) {
            plane.Step({.YInput = 1, .ZInput = pullsUp && time > 2 ? -0.5f : 0});
            // Only the first moment above 1 m counts: z must be below 150 by then. Who hasn't
            // risen after 20 s has failed.
            if (plane.Height() > 1) return plane.craft->Pose().Position().z < 150;
        }
        return false;
    }
    /// From the air, without power, down to a strip that begins before him.
    bool Lands(float width, float length) {
        const float before = chance.Range(180.0f, 240.0f);
        // The strip begins at z = 0, so he starts 180 to 240 m before it and up to 8 m aside.
        Place({chance.Range(-8.0f, 8.0f), chance.Range(32.0f, 42.0f), -before});
        for (float time = 0; time < 60; time += Time::Step) {
            Look();
            // Runs only when he changes his keys. Place and angles are those he saw late, but
            // whether the wheels touch the ground is read as it is now.
            Steer([&](const Moment& seen) {
                // He aims 25 m behind the beginning of the strip.
                const float left = (25 - seen.place.z) * Misjudged(), low = 6, roundsOut = 4;
                // Three degrees for each metre aside, at most 25: at x = 5 he wants to head for
                // -15.
                const float heading = Clamp(-seen.place.x * 3, -25.0f, 25.0f);
                keys.XInput = Key(heading - seen.WillHead(), 4);
                isFarOff = std::fabs(heading - seen.WillHead()) > 12;
                if (plane.engine.isOnGround) {
                    // Also sets the other keys back to zero.
                    keys = {.YInput = -1};
                } else if (seen.place.y < low) {
                    // Below 6 m he no longer aims at the point but flattens the dive to about 4
                    // degrees.
                    keys.ZInput = Key(roundsOut - seen.dive, 2);
                } else {
                    // From 37 m up with 225 m left this gives about 8.8 degrees. At least 10 m are
                    // assumed, so the angle stays sensible once he has passed the point.
                    const float needed = std::atan2(seen.place.y - 2, Max(left, 10)) / ToRadians;
                    keys.ZInput = Key(needed - seen.dive, 4);
                }
            });
            const Vec3 at = plane.craft->Pose().Position();
            if (plane.engine.isOnGround && plane.craft->Velocity().Length() < 2) {
                // Judged where the plane comes to rest: within the width, between both ends and
                // not broken.
                return std::fabs(at.x) < width / 2 && at.z > 0 && at.z < length && !IsBroken();
            }
        }
        return false;
    }
    /// Along the corners of a square, as high as the roofs of most houses.
    bool FliesRound() {
        constexpr Vec3 Corners[] = {{0, 45, 700}, {700, 45, 700}, {700, 45, 0}, {0, 45, 0}};
        Place({0, 45, 0});
        size_t next = 0;
        // The test of next also guards Corners[next], as the last corner raises it beyond the end.
        for (float time = 0; time < 300 && next < std::size(Corners); time += Time::Step) {
            Look();
            Steer([&](const Moment& seen) {
                const Vec3 way = (Corners[next] - seen.place).Flat();
                const float heading = std::atan2(way.x, way.z) / ToRadians;
                // Turns the shorter way: from -170 to 170 it yields -20 and not 340.
                keys.XInput = Key(std::remainder(heading - seen.WillHead(), 360.0f), 5);
                keys.YInput = 1;
                // Wants 1.5 degrees of dive for each metre above 45. At 49 m in level flight that
                // is 6, just enough for a key.
                keys.ZInput = Key((seen.place.y - 45) * 1.5f - seen.dive, 5);
            });
            const Vec3 at = plane.craft->Pose().Position();
            if (Distance(at.Flat(), Corners[next].Flat()) < 60) ++next;
            if (at.y < 20 || IsBroken()) return false;
        }
        return next == std::size(Corners);
    }

private:
    struct Moment {
        Vec3 place;
        float heading, dive, bank;  // degrees

        /// Once it has levelled itself.
        float WillHead() const { return heading - bank; }
    };
    void Place(Vec3 place) {
        plane.craft->Pose().SetPose(place, {});
        plane.craft->SetVelocity({0, 0, 25});
        // The engine keeps angles of its own beside the pose, so both are reset.
        plane.engine.eulerAngles = {};
        plane.Fly(0.1f, {});
    }
    void Look() {
        // In the order of Moment: heading, dive, bank are y, x, z here. A mix-up would still
        // compile.
        seen.push_back({plane.craft->Pose().Position(), plane.engine.eulerAngles.y, plane.engine.eulerAngles.x,
                        plane.engine.eulerAngles.z});
        // Keeps the front about pilot.late old. Lateness must be at least one step, since Steer
        // reads the front right after this.
        if (static_cast<float>(seen.size()) * Time::Step > pilot.late) seen.pop_front();
    }
    template <class Decide>
    void Steer(const Decide& decide) {
        now += Time::Step;
        // Between two decisions, which lie calm[0] to calm[1] seconds apart, the keys stay as they
        // are.
        if (now > nextChange) {
            nextChange = now + chance.Range(pilot.calm[0], pilot.calm[1]);
            pressedAt = now;
            decide(seen.front());
        }
        AircraftVehicleParent::Inputs inputs = keys;
        // After a tap he lets go of nose and roll, unless he is far off his heading; the power
        // stays as chosen.
        if (now > pressedAt + pilot.tap && !isFarOff) inputs.XInput = inputs.ZInput = 0;
        plane.Step(inputs);
    }
    float Key(float difference, float near) {
        // A slip always presses -1, whatever was needed.
        if (chance.Share() < pilot.wrongKey) return -1;
        return difference > near ? 1.0f : difference < -near ? -1.0f : 0.0f;
    }
    // Half of the pilot's error: 0.2 gives a factor between 0.9 and 1.1.
    float Misjudged() { return 1 + chance.Range(-pilot.misjudges, pilot.misjudges) / 2; }
    bool IsBroken() const {
        constexpr float Hard = 9;  // m/s
        // Broken by a hit of more than 9 m/s, or when tilted by more than about 72 degrees.
        return plane.dialer.hardest / plane.craft->Mass() > Hard || plane.craft->Pose().Up().y < 0.3f;
    }

    Random& chance;
    const Pilot pilot;
    PlaneFlight plane;
    std::deque<Moment> seen;
    AircraftVehicleParent::Inputs keys;
    bool isFarOff = true;                          // from where he wants to head; else he only taps the keys
    float now = 0, nextChange = 0, pressedAt = 0;  // s
};

}  // namespace

int main(int count, char** arguments) {
    constexpr int Flights = 40;
    const std::string key = count > 1 ? arguments[1] : "Vehicle/Special/Plane_1";
    using Try = bool (*)(PlanePilot&);
    const std::pair<const char*, Try> tries[] = {
        {"leaves the ground within 150 m", [](PlanePilot& each) { return each.TakesOff(); }},
        {"lands on the strip", [](PlanePilot& each) { return each.Lands(20, 176); }},
        {"lands on a street", [](PlanePilot& each) { return each.Lands(16, 400); }},
        {"flies round the city", [](PlanePilot& each) { return each.FliesRound(); }},
    };
    for (const auto& [name, succeeds] : tries) {
        std::printf("%-32s", name);
        for (const bool isExpert : {false, true}) {
            // Each group begins with the same seed in each task, so the figures repeat from run to
            // run.
            Random chance(1);
            int good = 0;
            for (int i = 0; i < Flights; ++i) {
                // A new plane for each try, as the hardest hit of the last one would otherwise
                // count again.
                PlanePilot pilot(key, chance, isExpert ? Expert(chance) : Beginner(chance));
                good += succeeds(pilot);
            }
            // Rounded down: 27 of 40 show as 67 %.
            std::printf("  %s %3d %%", isExpert ? "experts" : "beginners", good * 100 / Flights);
        }
        std::printf("\n");
        std::fflush(stdout);
    }
}
