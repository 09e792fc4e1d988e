#include <doctest/doctest.h>

#include "tests/engine/physics/PhysicsWorld.h"

using namespace engine;

namespace {

constexpr float g = 9.81f, dt = Time::Step;

bool Near(Vec3 a, Vec3 b, float tolerance) { return Distance(a, b) <= tolerance; }

}  // namespace

TEST_CASE("a body falls as the formula says, and rests on what is below") {
    PhysicsWorld world;
    world.AddBox({0, -0.5f, 0}, {400, 1, 400});
    Body& ball = world.AddLooseBall({0, 10, 0});
    const int steps = 50;
    world.Step(steps);
    CHECK(ball.Velocity().y == doctest::Approx(-g * steps * dt));
    CHECK(ball.Pose().Position().y == doctest::Approx(10 - g * dt * dt * steps * (steps + 1) / 2));
    world.Run(3);
    CHECK(Near(ball.Pose().Position(), {0, 0.5f, 0}, 0.01f));
    CHECK(Near(ball.Velocity(), {}, 0.01f));
}

TEST_CASE("pushes act by their mode, at the centre and beside it") {
    PhysicsWorld world;
    struct Case {
        ForceMode mode;
        float speed;  // of 2 kg after a push of 6
    };
    for (const Case& each : {Case{ForceMode::Force, 6 * dt / 2}, Case{ForceMode::Acceleration, 6 * dt},
                             Case{ForceMode::Impulse, 6.0f / 2}, Case{ForceMode::VelocityChange, 6}}) {
        CAPTURE(ToText(each.mode));
        Body& box = world.AddLooseBox({0, 100, 0});
        box.SetGravity(false);
        box.SetMass(2);
        box.SetDamping({0, 0});
        Body& turned = world.AddLooseBox({10, 100, 0});
        turned.SetGravity(false);
        turned.SetMass(2);
        turned.SetDamping({0, 0});
        turned.Pose().SetRotation(Quat::Euler(0, 90, 0));
        box.AddForce({0, 0, 6}, each.mode);
        turned.AddLocalForce({0, 0, 6}, each.mode);
        world.Step();
        CHECK(Near(box.Velocity(), {0, 0, each.speed}, 1e-5f));
        CHECK(Near(turned.Velocity(), {each.speed, 0, 0}, 1e-5f));
        CHECK(Near(box.AngularVelocity(), {}, 1e-5f));

        // Half a metre to the right a push forward turns it to the left. A cube of 1 m has a moment of m/6.
        box.SetVelocity({});
        box.AddForceAt({0, 0, 6}, box.Pose().Position() + Vec3(0.5f, 0, 0), each.mode);
        world.Step();
        CHECK(Near(box.Velocity(), {0, 0, each.speed}, 1e-5f));
        CHECK(Near(box.AngularVelocity(), {0, -0.5f * each.speed * 6, 0}, 1e-4f));
        box.Owner().Destroy();
        turned.Owner().Destroy();
    }
}
