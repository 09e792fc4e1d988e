#pragma once

#include "tests/vehicles/TestDrive.h"

/// Corners, kerbs, a ramp, a hill and an emergency stop, all in one round of some 600 m.
///
/// The driver steers for one point after the other and keeps to the speed that each of them asks for.
class Course {
public:
    explicit Course(TestDrive& drive) : drive(drive) { Build(); }

    struct Point {
        engine::Vec3 place;
        float speed;  ///< km/h on the way there
    };
    static const std::vector<Point>& Way() {
        static const std::vector<Point> way{
            {{0, 0, 60}, 80},  // a straight with three kerbs across
            {{0, 0, 110}, 80},   {{0, 0, 150}, 40},   {{12, 0, 172}, 35},  {{35, 0, 180}, 45},  // a right-hand bend
            {{70, 0, 180}, 80},  {{110, 0, 180}, 80}, {{170, 0, 180}, 60},                      // the ramp
            {{200, 0, 178}, 35}, {{218, 0, 160}, 35}, {{220, 0, 130}, 50}, {{220, 0, 90}, 60},
            {{220, 0, 40}, 50},  // the hill
            {{220, 0, 10}, 40},  {{205, 0, -12}, 30}, {{180, 0, -20}, 60}, {{120, 0, -20}, 80},
            {{60, 0, -20}, 80},
        };
        return way;
    }

    /// One physics step. False once it stands at the end.
    bool Step() {
        if (next < Way().size() && IsReached(Way()[next].place)) ++next;
        if (next == Way().size()) {
            drive.throttle = drive.steer = 0;
            drive.brakes = true;
            drive.Step();
            return drive.Speed() > 0.5f;
        }
        SteerTo(Way()[next].place);
        const float speed = drive.Speed(), wanted = Way()[next].speed;
        drive.brakes = speed > wanted + 12;
        drive.throttle = speed < wanted ? 0.85f : 0;
        drive.Step();
        ++steps;
        leastUpright = engine::Min(leastUpright, drive.body->Pose().Up().y);
        return steps < 120 / engine::Time::Step;
    }
    bool IsDone() const { return next == Way().size(); }

    float leastUpright = 1;
    int steps = 0;

private:
    bool IsReached(engine::Vec3 place) const {
        const engine::Vec3 left = (place - drive.Position()).Flat();
        return left.Length() < 9 || (left.Length() < 25 && Dot(left, drive.body->Pose().Forward()) < 0);
    }
    void SteerTo(engine::Vec3 place) {
        const engine::Vec3 way = (place - drive.Position()).Flat();
        const float angle = SignedAngle(drive.body->Pose().Forward().Flat(), way, engine::Vec3::Up());
        drive.steer = engine::Clamp(angle / 25, -1.0f, 1.0f);
    }
    void Build() {
        using namespace engine;
        for (int i = 0; i < 3; ++i) drive.AddBox({0, 0.05f, 40 + static_cast<float>(i) * 15}, {8, 0.2f, 2});  // 15 cm
        constexpr float Rise = 11.3f;                                                                         // degrees
        drive.AddBox({88, 0.3f, 180}, {8.4f, 1, 7},
                     Quat::Euler(0, 90, 0) * Quat::Euler(-Rise, 0, 0) * Quat::Euler(0, 90, 0));
        // Two slopes of 5 m over 32 m with 16 m between them.
        drive.AddBox({220, 2, 112}, {12, 1, 33}, Quat::Euler(8.9f, 0, 0));
        drive.AddBox({220, 4.45f, 88}, {12, 1, 17});
        drive.AddBox({220, 2, 64}, {12, 1, 33}, Quat::Euler(-8.9f, 0, 0));
    }

    TestDrive& drive;
    size_t next = 0;
};
