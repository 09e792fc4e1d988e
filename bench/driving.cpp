// How the vehicles of the catalogue drive on a flat ground: bench/run driving [KEY ...]
#include <cstdio>

#include "tests/vehicles/TestDrive.h"
#include "vehicles/tank/TankInfo.h"

using namespace engine;

namespace {

// Puts each vehicle through a series of short drives and prints one row of results for it. Each
// measurement builds its own TestDrive, so no speed, damage or position carries over from one to
// the next. Throttle, brakes and steering are set on the drive and then steps are run, while
// speed, position or the axes of the body are read. Targets are kept below the vehicle's
// MinSpeedLimit, so that slow ones can be measured too.
struct Times {
    // Seconds for the first two, where 0 means not reached yet, and km/h for top.
    float fifty = 0, hundred = 0, top = 0;
};

Times Accelerate(const std::string& key) {
    TestDrive drive(key);
    drive.throttle = 0.85f;
    Times times;
    // With a limit of 60 this is 59.5, and the column for 100 then holds the time to 59.5. With a
    // limit of 45 both times are taken at 44.5.
    const float fast = Min(100, drive.info->MinSpeedLimit - 0.5f);
    for (int i = 1; i < 3000; ++i) {
        drive.Step();
        const float speed = drive.Speed(), now = static_cast<float>(i) * Time::Step;
        if (!times.fifty && speed >= Min(50, fast)) times.fifty = now;
        if (!times.hundred && speed >= fast) times.hundred = now;
        times.top = Max(times.top, speed);
    }
    return times;
}

float Stop(const std::string& key) {
    TestDrive drive(key);
    drive.throttle = 0.5f;
    drive.RunUp(Min(80, drive.info->MinSpeedLimit - 1));
    drive.brakes = true;
    const Vec3 from = drive.Position();
    // The count of steps ends the loop for a vehicle that doesn't come to rest.
    for (int i = 0; i < 1000 && drive.Speed() > 0.5f; ++i) drive.Step();
    return Distance(from, drive.Position());
}

/// From a standstill, until it has turned back.
float HalfOfTurningWidth(TestDrive& drive, float fastest) {
    // Kept from before the turn, since the result is measured along the first right axis.
    const Vec3 from = drive.Position(), ahead = drive.body->Pose().Forward(), right = drive.body->Pose().Right();
    drive.steer = 1;
    // -0.99 is the cosine of about 172 degrees, so it needn't hit the exact opposite.
    for (int i = 0; i < 1000 && Dot(drive.body->Pose().Forward(), ahead) > -0.99f; ++i) {
        drive.throttle = drive.Speed() < fastest ? 0.85f : 0;
        drive.Step();
    }
    // After half a circle the way sideways is its diameter: 12 m give a radius of 6. A turn to the
    // left gives a negative number, which TurningStreet makes positive.
    return Dot(drive.Position() - from, right) / 2;
}

float TurnRadius(const std::string& key) {
    TestDrive drive(key);
    // Tanks are measured by half a turn from a stand, the others by a steady bend at up to 50
    // km/h.
    if (dynamic_cast<const Vontra::TankInfo*>(drive.info)) return HalfOfTurningWidth(drive, 99);
    drive.throttle = 0.5f;
    const float speed = Min(50, drive.info->MinSpeedLimit - 1);
    drive.RunUp(speed);
    drive.steer = 1;
    float way = 0, turned = 0;
    for (int i = 0; i < 400; ++i) {
        const Vec3 before = drive.Position(), ahead = drive.body->Pose().Forward();
        drive.throttle = drive.car->velMag * 3.6f < speed ? 0.85f : 0;
        drive.Step();
        // The first 150 steps let the bend settle and don't count.
        if (i < 150) continue;
        way += Distance(before, drive.Position());
        turned += std::abs(SignedAngle(ahead.Flat(), drive.body->Pose().Forward().Flat(), Vec3::Up()));
    }
    // Length of arc by angle: 80 m over 229 degrees, which are 4 radians, make 20 m. The angles
    // are summed step by step, so more than half a circle counts in full.
    return way / (turned * ToRadians);
}

/// m, of the street in which it turns back from a stand without reversing.
float TurningStreet(const std::string& key) {
    TestDrive drive(key);
    // Twice the radius is the width of the path of its position; half the vehicle sticks out on
    // either side. A radius of 5 and a width of 1.8 need 11.8 m.
    return std::fabs(HalfOfTurningWidth(drive, 20)) * 2 + drive.info->vehicleDimensions.x;
}

struct Sway {
    float lean = 0, nod = 0;  // degrees, at 50 km/h: in a bend, and when it brakes
};
Sway SwayOf(const std::string& key) {
    TestDrive drive(key);
    Sway sway;
    const float speed = Min(50, drive.info->MinSpeedLimit - 1);
    drive.throttle = 0.5f;
    drive.RunUp(speed);
    // Taken at speed, just before braking, so the nod is the change from how it was driving.
    const Vec3 level = drive.body->Pose().Forward();
    drive.brakes = true;
    for (int i = 0; i < 40; ++i) {
        drive.Step();
        sway.nod = Max(sway.nod, Angle(drive.body->Pose().Forward(), level));
    }
    drive.brakes = false;
    // Back to speed after the braking, so that the bend starts as the braking did.
    drive.RunUp(speed);
    drive.steer = 1;
    for (int i = 0; i < 150; ++i) {
        drive.throttle = drive.Speed() < speed ? 0.85f : 0;
        drive.Step();
        // The height of the right axis is the sine of the lean: 0.087 is 5 degrees, to either
        // side.
        sway.lean = Max(sway.lean, std::asin(std::fabs(drive.body->Pose().Right().y)) / ToRadians);
    }
    return sway;
}

/// km/h that are left of 50 half a second after it met a block as heavy as a family car.
float Shove(const std::string& key) {
    TestDrive drive(key);
    drive.throttle = 0.85f;
    drive.RunUp(Min(50, drive.info->MinSpeedLimit - 1));
    const Vec3 place = drive.Position() + Vec3(0, 0.75f, 8);
    Object& object = drive.test.scene.Create("Block");
    object.Pose().SetPose(place, {});
    object.Add<BoxCollider>().SetSize({4.4f, 1.4f, 1.8f});
    auto& block = object.Add<Body>();
    block.SetMass(1250);
    // At 50 km/h, 13.9 m/s, the gap left by the 8 m between the centres takes roughly 0.4 s; the
    // rest is the time after the impact.
    drive.Run(0.9f);
    return Max(0, drive.Speed());
}

/// Degrees of the steepest slope on which it gets going.
int Climb(const std::string& key) {
    int steepest = 0;
    for (int slope = 14; slope < 64; slope += 2) {
        TestDrive drive(key, {0, 0, -20});
        const Quat rise = Quat::Euler(static_cast<float>(-slope), 0, 0);
        // The offset is turned with the box, so the upper face starts at the origin and rises from
        // there. The vehicle begins 20 m before it, on the flat.
        drive.AddBox(rise * Vec3(0, -0.5f, 100), {40, 1, 200}, rise);
        drive.throttle = 0.5f;
        while (drive.Position().z < 4 && drive.test.world.GetTime().Now() < 20) drive.Step();
        drive.throttle = 0;
        // Brought to a stand on the slope first, or the run-up would carry it on and hide a weak
        // start.
        drive.brakes = true;
        drive.Run(1.5f);
        drive.brakes = false;
        drive.throttle = 0.85f;
        drive.Run(6);
        // The first slope that it fails ends the search; 0 means that even 14 degrees were too
        // much.
        if (drive.Speed() < 5) break;
        steepest = slope;
    }
    return steepest;
}

/// km/h at which it still lands on its wheels after a ramp of 1.6 m under those of one side.
int Tumble(const std::string& key) {
    int fastest = 0;
    for (int speed = 30; speed < 150 && speed < TestDrive(key).info->MinSpeedLimit; speed += 10) {
        TestDrive drive(key);
        // The ramp reaches from the middle line to 0.2 m beyond the vehicle's side, so only the
        // wheels of that side climb it.
        const float beside = drive.info->vehicleDimensions.x / 2 + 0.1f;
        const Quat rise = Quat::Euler(-11.3f, 0, 0);
        // Grows with the speed: at 90 km/h, 25 m/s, the ramp begins at 25 * 1.4 + 4 = 39 m.
        const float start = static_cast<float>(speed) / 3.6f * 1.4f + 4;
        drive.AddBox(Vec3(beside, 0, start) + rise * Vec3(0, -0.5f, 4), {beside * 2, 1, 8}, rise);
        drive.throttle = 0.5f;
        drive.RunUp(static_cast<float>(speed));
        float least = 1;
        for (int i = 0; i < 150; ++i) {
            drive.Step();
            least = Min(least, drive.body->Pose().Up().y);
        }
        // The up axis has a height of 1 when upright and 0 when on its side; 0.2 is a tilt of
        // about 78 degrees. The lowest value counts, so one that rolls over and lands on its
        // wheels fails as well.
        if (least < 0.2f) break;
        fastest = speed;
    }
    return fastest;
}

}  // namespace

int main(int count, char** arguments) {
    std::vector<std::string> keys(arguments + 1, arguments + count);
    if (keys.empty()) {
        // Built only to read the records of the catalogue.
        const TestDrive any("Vehicle/CarSmall/1");
        for (const auto& each : any.records) {
            if (dynamic_cast<const Vontra::CarInfo*>(each.get())) keys.push_back(each->GetName());
        }
    }
    std::printf("%-34s %6s %6s %9s %9s %8s %8s %5s %5s %7s %7s %8s\n", "", "to 50", "to 100", "top km/h", "stop in m",
                "radius m", "U-turn m", "leans", "nods", "shoves", "climbs", "tumbles");
    for (const std::string& key : keys) {
        const Times times = Accelerate(key);
        const Sway sway = SwayOf(key);
        // The arguments may be evaluated in any order, which changes nothing as each call has a
        // drive of its own.
        std::printf("%-34s %6.1f %6.1f %9.0f %9.1f %8.1f %8.1f %5.1f %5.1f %7.0f %7d %8d\n", key.c_str(), times.fifty,
                    times.hundred, times.top, Stop(key), TurnRadius(key), TurningStreet(key), sway.lean, sway.nod,
                    Shove(key), Climb(key), Tumble(key));
        std::fflush(stdout);
    }
}
