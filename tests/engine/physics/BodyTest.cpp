#include <doctest/doctest.h>

#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/MeshCollider.h"
#include "tests/engine/physics/BodyChassis.h"
#include "tests/engine/physics/PhysicsWorld.h"
#include "tests/engine/physics/StrutCar.h"

using namespace engine;

namespace {

constexpr float G = 9.81f, Dt = Time::Step;

bool Near(Vec3 a, Vec3 b, float tolerance) { return Distance(a, b) <= tolerance; }

}  // namespace

TEST_CASE("a body falls as the formula says, and rests on what is below") {
    PhysicsWorld world;
    world.AddBox({0, -0.5f, 0}, {400, 1, 400});
    Body& ball = world.AddLooseBall({0, 10, 0});
    const int steps = 50;
    world.Step(steps);
    CHECK(ball.Velocity().y == doctest::Approx(-G * steps * Dt));
    CHECK(ball.Pose().Position().y == doctest::Approx(10 - G * Dt * Dt * steps * (steps + 1) / 2));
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
    for (const Case& each : {Case{ForceMode::Force, 6 * Dt / 2}, Case{ForceMode::Acceleration, 6 * Dt},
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

TEST_CASE("damping takes its share of the speed each step") {
    PhysicsWorld world;
    Body& ball = world.AddLooseBall({0, 100, 0});
    ball.SetGravity(false);
    ball.SetDamping({0.5f, 2});
    ball.SetVelocity({0, 0, 10});
    ball.SetAngularVelocity({0, 3, 0});
    world.Run(1);
    CHECK(ball.Velocity().z == doctest::Approx(10 * std::pow(1 - 0.5 * Dt, 50)));
    CHECK(ball.AngularVelocity().y == doctest::Approx(3 * std::pow(1 - 2.0 * Dt, 50)));
}

TEST_CASE("frozen axes stay as they are") {
    PhysicsWorld world;
    world.AddBox({0, -0.5f, 0}, {20, 1, 20});
    Body& post = world.AddLooseBox({0, 1, 0}, {0.4f, 2, 0.4f});
    SUBCASE("80: no tilting") {
        post.SetFrozenAxes(80);
        post.AddForceAt({3, 0, 0}, {0, 2, 0.2f}, ForceMode::VelocityChange);
        world.Run(0.5f);
        CHECK(post.Pose().Position().x > 0.3f);
        CHECK(Near(post.Pose().Up(), Vec3::Up(), 1e-4f));
        CHECK(std::abs(post.Pose().Forward().x) > 0.01f);  // it may still turn about y
    }
    SUBCASE("90: nor moving, but up and down") {
        post.SetFrozenAxes(90);
        post.SetVelocity({5, 3, 5});
        world.Run(0.2f);
        CHECK(Near(post.Pose().Position().Flat(), {}, 1e-4f));
        CHECK(post.Pose().Position().y > 1.2f);
    }
}

TEST_CASE("friction stops a sliding box after the way that the formula says, and can be swapped") {
    PhysicsWorld world;
    world.AddBox({0, -0.5f, 0}, {100, 1, 100});
    BoxCollider& box = world.AddBox({0, 0.5f, 0});
    Body& body = box.Owner().Add<Body>();
    for (const auto& [material, friction] : {std::pair("", 0.6f), std::pair("Rubber", 0.8f), std::pair("Ice", 0.0f)}) {
        CAPTURE(friction);
        body.Pose().SetPose({0, 0.5f, 0}, {});
        box.SetMaterial(*material ? world.Material(material) : Asset<PhysicsMaterial>());
        body.SetVelocity({0, 0, 4});
        world.Run(2);
        CHECK(body.Pose().Position().z == doctest::Approx(friction > 0 ? 4 * 4 / (2 * friction * G) : 8).epsilon(0.12));
    }
}

TEST_CASE("a body leaves what it stands in no faster than it may") {
    PhysicsWorld world;
    world.AddBox({0, -0.5f, 0}, {20, 1, 20});
    Body &slow = world.AddLooseBox({0, 0.2f, 0}), &usual = world.AddLooseBox({5, 0.2f, 0});
    slow.SetMaxDepenetrationSpeed(0.2f);
    world.Run(0.5f);
    CHECK(slow.Pose().Position().y == doctest::Approx(0.3f).epsilon(0.1));
    CHECK(usual.Pose().Position().y > 0.45f);
}

TEST_CASE("kinematic bodies go where they are put, push what is in their way and can become loose") {
    PhysicsWorld world;
    world.AddBox({0, -0.5f, 0}, {100, 1, 100});
    Body& ram = world.AddLooseBox({0, 0.6f, 0});
    ram.SetKinematic(true);
    Body& box = world.AddLooseBox({0, 0.5f, 1.1f});
    for (int i = 0; i < 50; ++i) {
        ram.MoveTo(ram.Pose().Position() + Vec3(0, 0, 0.04f), {});
        world.Step();
        CHECK(ram.Velocity().z == doctest::Approx(2));
    }
    CHECK(ram.Pose().Position().z == doctest::Approx(2));
    CHECK(box.Pose().Position().z > 2.9f);
    world.Step(2);
    CHECK(Near(ram.Velocity(), {}, 1e-5f));
    ram.SetKinematic(false);
    world.Run(1);
    CHECK(ram.Pose().Position().y == doctest::Approx(0.5f).epsilon(0.02));
}

TEST_CASE("a switched-off body takes settings and comes back at rest, where its object is") {
    PhysicsWorld world;
    Body& box = world.AddLooseBox({0, 100, 0});
    box.SetVelocity({0, 0, 9});
    world.Step();
    box.Owner().SetActive(false);
    world.Step();
    box.SetMass(5);
    box.SetFrozenAxes(Body::MoveX);
    box.Pose().SetPosition({0, 200, 0});
    box.Owner().SetActive(true);
    box.AddForce({10, 0, 10}, ForceMode::Impulse);
    world.Step();
    CHECK(Near(box.Velocity(), {0, -G * Dt, 2}, 1e-4f));
    CHECK(Near(box.Pose().Position(), {0, 200, 0}, 0.1f));
}

TEST_CASE("colliders belong to the nearest body above them, also after they have got another parent") {
    PhysicsWorld world;
    world.AddBox({0, -0.5f, 0}, {100, 1, 100});
    Body& presenter = world.Add({0, 5, 0}).Add<Body>();
    BoxCollider &model = world.AddBox({0, 5, 0}), &tail = world.AddBox({0, 5, 2});
    tail.Owner().SetParent(&model.Owner());
    world.Run(1);
    CHECK(!world.queries.Raycast({{0, 5, -9}}, 8));
    REQUIRE(world.queries.Raycast({{0, 5, -9}}, 20));  // they have no body, so they hang in the air
    CHECK(presenter.Pose().Position().y < 1);

    presenter.Pose().SetPose({0, 5, 0}, {});
    presenter.SetVelocity({});
    model.Owner().SetParent(&presenter.Owner());
    CHECK(model.GetBody() == &presenter);
    CHECK(world.queries.Raycast({{0, 5, -9}}, 20)->body == &presenter);
    CHECK(Near(presenter.CenterOfMass(), {0, 0, 1}, 1e-4f));
    world.Run(2);
    CHECK(Near(presenter.Pose().Position(), {0, 0.5f, 0}, 0.02f));
    CHECK(Near(tail.Pose().Position(), {0, 0.5f, 2}, 0.02f));

    // A seated figure goes with the vehicle; a limp one stays where physics has it.
    Body& seated = world.AddLooseBox({0, 2, 0}, {0.1f, 0.1f, 0.1f});
    seated.SetKinematic(true);
    seated.Owner().SetParent(&presenter.Owner());
    Body& limp = world.AddLooseBox({5, 0.5f, 0});
    limp.Owner().SetParent(&presenter.Owner());
    world.Step();
    presenter.SetVelocity({0, 10, 0});
    world.Step(10);
    CHECK(presenter.Pose().Position().y > 1.5f);
    CHECK(seated.Pose().Position().y == doctest::Approx(presenter.Pose().Position().y + 1.5f).epsilon(0.01));
    CHECK(Near(limp.Pose().Position(), {5, 0.5f, 0}, 0.02f));

    model.Owner().SetParent(nullptr);
    world.Run(3);
    CHECK(presenter.Pose().Position().y < 0);  // through the ground: it has no collider any more
    CHECK(model.GetBody() == nullptr);
}

TEST_CASE("a continuous body doesn't fly through a thin wall") {
    PhysicsWorld world;
    world.AddBox({0, 0, 10}, {5, 5, 0.1f});
    Body& ball = world.AddLooseBall({0, 0, 0.7f}, 0.1f);
    ball.SetGravity(false);
    TouchRecorder& touches = ball.Owner().Add<TouchRecorder>();
    ball.SetVelocity({0, 0, 60});
    world.Run(0.5f);
    CHECK(ball.Pose().Position().z > 20);
    ball.SetDetection(CollisionDetection::Continuous);
    ball.Pose().SetPosition({0, 0, 0.7f});
    world.Run(0.5f);
    CHECK(ball.Pose().Position().z < 10);
    CHECK(touches.contacts == 1);
    CHECK(Near(touches.velocity, {0, 0, -60}, 0.1f));
}

TEST_CASE("nothing stumbles over the seams of a floor") {
    PhysicsWorld world;
    SUBCASE("of slabs") {
        for (int i = 0; i < 60; ++i) world.AddBox({static_cast<float>(i % 2), -0.5f, static_cast<float>(i / 2)});
    }
    SUBCASE("of triangles") {
        std::vector<Vec3> points;
        std::vector<int> triangles;
        for (int i = 0; i <= 30; ++i) {
            const int first = static_cast<int>(points.size());
            points.push_back({-1, 0, static_cast<float>(i)});
            points.push_back({2, 0, static_cast<float>(i)});
            if (i < 30)
                triangles.insert(triangles.end(), {first, first + 2, first + 1, first + 1, first + 2, first + 3});
        }
        world.Add({}).Add<MeshCollider>().SetMesh(points, triangles);
    }
    auto& walker = world.Add({0.13f, 0.9f, 1}).Add<CapsuleCollider>();
    walker.SetRadius(0.3f);
    walker.SetHeight(1.8f);
    BoxCollider& box = world.AddBox({1, 0.5f, 1}, {0.8f, 1, 0.8f});
    for (Collider* each : {static_cast<Collider*>(&walker), static_cast<Collider*>(&box)}) {
        each->SetMaterial(world.Material("Ice"));
        Body& body = each->Owner().Add<Body>();
        body.SetFrozenAxes(80);
        body.SetVelocity({0, 0, 5});
    }
    for (int step = 0; step < 250; ++step) {
        world.Step();
        REQUIRE(walker.Pose().Position().y == doctest::Approx(0.9f).epsilon(0.01));
        REQUIRE(box.Pose().Position().y == doctest::Approx(0.5f).epsilon(0.015));
    }
    CHECK(walker.Pose().Position().z == doctest::Approx(26).epsilon(0.001));
    CHECK(box.Pose().Position().z == doctest::Approx(26).epsilon(0.001));
}

TEST_CASE("a box on four struts drives a slalom") {
    PhysicsWorld world;
    world.AddBox({0, -0.5f, 0}, {400, 1, 400});
    Body& body = world.AddLooseBox({0, 1, 0}, StrutCar<BodyChassis>::Size);
    body.SetMass(StrutCar<BodyChassis>::Mass);
    StrutCar<BodyChassis> car({body, world.queries});
    std::vector<Vec3> cones;
    for (int i = 1; i <= 5; ++i) cones.push_back({0, 0, static_cast<float>(i) * 25});
    size_t passed = 0;
    float widest = 0;
    for (int step = 0; step < 1000 && passed < cones.size(); ++step) {
        const Vec3 place = body.Pose().Position();
        const float side = passed % 2 ? -2.5f : 2.5f;  // on which it is to pass the next one
        const Vec3 aim = cones[passed] + Vec3(side, 0, 0) - place;
        car.Step(Clamp(SignedAngle(body.Pose().Forward(), aim, Vec3::Up()), -25.0f, 25.0f), 10);
        world.Step();
        if (place.z >= cones[passed].z) {
            CAPTURE(passed);
            CHECK(place.x * side > 0);
            CHECK(std::abs(place.x) > 1.2f);
            ++passed;
        }
        widest = Max(widest, std::abs(place.x));
        CHECK(body.Pose().Up().y > 0.97f);
        CHECK(place.y == doctest::Approx(StrutCar<BodyChassis>::RideHeight).epsilon(0.15));
    }
    CHECK(passed == cones.size());
    CHECK(widest < 5);
}
