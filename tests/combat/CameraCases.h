#pragma once

#include "tests/combat/CameraRun.h"

/// What people and vehicles do on the main street, for each camera. The street runs along z: houses begin 13.2 m from
/// its middle, and side streets cross it every 96 m.
class CameraCases {
    using Vec3 = engine::Vec3;
    using Quat = engine::Quat;
    using Names = Vontra::CameraBehaviourNames;
    using Hands = CameraCase::Hands;

    static constexpr float Pavement = 0.15f, Wall = -13.2f + 0.35f, Crossing = 48;

    static Quat Heading(float degrees) { return Quat::Euler(0, degrees, 0); }
    static CameraCase::Way Stand(Vec3 place, float heading) {
        return [=](float) { return Guided::Place{place, Heading(heading)}; };
    }
    static CameraCase::Way Fly(Vec3 start, Vec3 speed) {
        return [=](float time) { return Guided::Place{start + speed * time, Heading(0)}; };
    }
    /// Straight on at one speed, from corner to corner, where he turns within that time.
    static CameraCase::Way Along(std::vector<Vec3> corners, float speed, float turnTime = 0.3f) {
        return [=](float time) {
            float left = time * speed;
            size_t i = 1;
            for (; i + 1 < corners.size() && left > Distance(corners[i], corners[i - 1]); ++i) {
                left -= Distance(corners[i], corners[i - 1]);
            }
            const Vec3 way = corners[i] - corners[i - 1], before = i > 1 ? corners[i - 1] - corners[i - 2] : way;
            return Guided::Place{corners[i - 1] + way.Normalized() * engine::Min(left, way.Length()),
                                 Slerp(Quat::Look(before), Quat::Look(way), engine::Clamp01(left / speed / turnTime))};
        };
    }
    static Hands LookRound(float speed) {
        return [=](CameraRun& run, float) { run.Look({speed, 0}); };
    }

public:
    // clang-format off
    static std::vector<CameraCase> All() {
        return {
            {"stands", Stand({-11, Pavement, -30}, 0), 4},
            {"walks", Along({{-11, Pavement, -60}, {-11, Pavement, 0}}, 1.5f), 8},
            {"runs", Along({{-10, Pavement, -40}, {-10, Pavement, 30}}, 5), 8},
            {"round a corner", Along({{-11, Pavement, 10}, {-11, Pavement, Crossing - 8.7f}, {-45, Pavement, Crossing - 8.7f}}, 5), 11},
            {"along a wall, looking round", Along({{Wall, Pavement, -40}, {Wall, Pavement, 0}}, 4), 8, LookRound(120)},
            {"back to a wall, looking round", Stand({Wall, Pavement, -35}, 90), 8, LookRound(90)},
            {"through a gate", Along({{0, 0, 60}, {0, 0, 95}}, 3), 11},
            {"under a bridge, looking round", Along({{0, 0, 82}, {0, 0, 95}}, 1.5f), 8, LookRound(-60)},
            {"aims and back", Stand({-10, Pavement, -30}, 0), 4,
             [](CameraRun& run, float time) { run.Aim(time > 1 && time < 2.5f); }},

            {"swims", Along({{0, -1, -40}, {0, -1, 30}}, 1.5f), 6, {}, Names::SwimmingCameraName},
            {"flies on a rope", Fly({0, 20, -80}, {0, 1, 15}), 6, {}, Names::RopeFlyCameraName},
            {"climbs", [](float time) { return Guided::Place{{Wall, 1 + time, -30}, Heading(-90)}; }, 6, {}, Names::WallClimbingCameraName},
            {"falls", Fly({0, 300, -30}, {0, -30, 8}), 6, {}, Names::FreeFallCameraName},
            {"parachute",
             [](float time) {
                 const float swing = std::cos(time / 2);
                 return Guided::Place{{20 * std::sin(time / 2), 150 - 4 * time, -60 + 8 * time}, Quat::Euler(0, 40 * swing, -25 * swing)};
             }, 8,
             [](CameraRun& run, float time) { run.input.RaiseInputEvent(Vontra::InputType::HorizontalMove, std::cos(time / 2)); },
             Names::ParachuteCameraName},
            {"skateboard", Along({{-2, 0, 0}, {-2, 0, Crossing}, {-45, 0, Crossing}}, 8, 0.6f), 10, {}, Names::ScateboardCameraName},
            {"selfie", Stand({-10, Pavement, -30}, 60), 2, {}, Names::SelfieStickCameraName},
            {"dialog", Stand({-10, Pavement, -30}, 60), 2, {}, Names::DialogCameraName, "", "woman"},
            {"treadmill", Stand({-10, Pavement, -30}, 0), 2, {}, Names::HardControllThirdPersonCameraBehaviourName},

            {"car to 40 m/s",
             [](float time) {
                 const float gaining = engine::Min(time, 5);
                 return Guided::Place{{2, 0, -230 + 4 * gaining * gaining + 40 * (time - gaining)}, Heading(0)};
             }, 8, {}, Names::ThirdPersonCarCameraName, "", "sedan", 1.5f},
            {"car round a corner", Along({{2, 0, 0}, {2, 0, Crossing}, {60, 0, Crossing}}, 12, 0.8f), 8, {},
             Names::ThirdPersonCarCameraName, "", "sedan", 1.5f},
            {"car over kerbs", [](float time) { return Guided::Place{{2, std::fmod(time, 1.0f) < 0.3f ? 0.15f : 0, -100 + 15 * time}, Heading(0)}; },
             6, {}, Names::ThirdPersonCarCameraName, "", "sedan", 1.5f},
            {"car in reverse", [](float time) { return Guided::Place{{2, 0, -8 * engine::Max(0, time - 1)}, Heading(0)}; }, 7, {},
             Names::ThirdPersonCarCameraName, "", "sedan", 1.5f},
            {"car on the pavement, looking round", Along({{-11, Pavement, -40}, {-11, Pavement, 0}}, 4), 8, LookRound(90),
             Names::ThirdPersonCarCameraName, "", "sedan", 1.5f},
            {"car on its roof", [](float time) { return Guided::Place{{2, 1.4f, -30}, Quat::Euler(0, 0, engine::Min(time * 180, 180))}; },
             4, {}, Names::ThirdPersonCarCameraName, "", "sedan", 0.7f},
            {"car in water", Fly({0, -0.5f, -40}, {0, 0, 2}), 4, {}, Names::CarInWaterCameraName, "", "sedan", 1.5f},
            {"tank", Along({{2, 0, -40}, {2, 0, 30}}, 6), 6, LookRound(40), Names::ThirdPersonVehicleWithGunCameraName, "", "tank", 2.5f},
            {"helicopter", Fly({0, 5, -60}, {0, 4, 10}), 8, LookRound(20), Names::ThirdPersonVehicleWithGunCameraName,
             "Vehicle/Special/Helicopter_1", "helicopter", 2.5f},
        };
    }
    // clang-format on
};
