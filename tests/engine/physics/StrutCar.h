#pragma once

#include "engine/math/Matrix.h"
#include "engine/math/Scalar.h"

/// A box of 1.8 x 1 x 4 m on four struts. `Chassis` says how it asks and pushes its physics, so that several libraries
/// can drive the same car.
template <class Chassis>
class StrutCar {
public:
    static constexpr engine::Vec3 Size{1.8f, 1, 4};
    static constexpr float Mass = 1200;     // kg
    static constexpr float RideHeight = 1;  // m, of the box's centre at rest, about

    explicit StrutCar(Chassis chassis) : chassis(chassis) {}

    /// Each physics step. `steer` in degrees, to the right; `speed` in m/s is what the engine tries to reach.
    void Step(float steer, float speed) {
        using namespace engine;
        const Quat rotation = chassis.Rotation();
        const Vec3 up = rotation * Vec3::Up();
        for (const float side : {-1.0f, 1.0f}) {
            for (const float end : {-1.0f, 1.0f}) {
                const Vec3 mount = chassis.Position() + rotation * Vec3(side * 0.8f, -0.3f, end * 1.5f);
                const float ground = chassis.Ray(mount, -up, Reach);
                if (ground < 0) continue;
                const Vec3 velocity = chassis.VelocityAt(mount);
                const float load = Max(0, (Reach - ground) * Stiffness - Dot(velocity, up) * Damping);

                const Quat wheel = rotation * Quat::Euler(0, end > 0 ? steer : 0, 0);
                const Vec3 right = wheel * Vec3::Right(), forward = wheel * Vec3::Forward();
                const float sideways = -Dot(velocity, right) * Mass / 4 * 10;
                const float drive = (speed - Dot(velocity, forward)) * Mass / 4 * 2;
                const float grip = load * 1.1f;
                chassis.Push(up * load + right * Clamp(sideways, -grip, grip) + forward * Clamp(drive, -grip, grip),
                             mount);
            }
        }
    }

private:
    static constexpr float Reach = 0.9f;       // m, from the mount to the ground when a strut is fully out
    static constexpr float Stiffness = 15000;  // N/m
    static constexpr float Damping = 1500;     // N·s/m

    Chassis chassis;
};
