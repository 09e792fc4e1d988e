/*
 * Builds small worlds out of boxes and balls, steps them, and compares what the TouchRecorders on
 * the objects wrote down with sums done by hand. Contacts come first, then triggers, callbacks
 * that destroy or move what they hear about, layers, and bodies that have gone to sleep. A
 * recorder has to be put on before the steps that matter, as it counts from then on. doctest
 * repeats a test from its first line for each SUBCASE, so subcases start from a fresh world.
 */
#include <doctest/doctest.h>

#include "tests/engine/physics/PhysicsWorld.h"

using namespace engine;

namespace {

bool Near(Vec3 a, Vec3 b, float tolerance) { return Distance(a, b) <= tolerance; }

TouchRecorder& Record(Component& on) { return on.Owner().Add<TouchRecorder>(); }

}  // namespace

TEST_CASE("a thrown body and what it hits both learn of the impact, each from its own side") {
    PhysicsWorld world;
    BoxCollider& wall = world.AddBox({0, 0, 5}, {4, 4, 1});
    Body& ball = world.AddLooseBall({0, 0, 0});
    // Without gravity the sums are plain: stopping a mass of 2 at 7 m/s takes an impulse of 14,
    // and the ball meets the wall's near face at z = 5 - 0.5 = 4.5.
    ball.SetGravity(false);
    ball.SetMass(2);
    TouchRecorder &atWall = Record(wall), &atBall = Record(ball);
    ball.SetVelocity({0, 0, 7});
    world.Run(1);

    CHECK(atBall.contacts == 1);
    CHECK(Near(atBall.velocity, {0, 0, -7}, 0.01f));  // the wall, as the ball sees it
    CHECK(Near(atBall.normal, {0, 0, -1}, 0.001f));
    CHECK(Near(atBall.impulse, {0, 0, -14}, 0.1f));
    CHECK(Near(atBall.point, {0, 0, 4.5f}, 0.05f));
    CHECK(atBall.other.Get() == &wall);
    CHECK(!atBall.otherBody);
    CHECK(atWall.contacts == 1);
    CHECK(Near(atWall.velocity, {0, 0, 7}, 0.01f));
    CHECK(Near(atWall.normal, {0, 0, 1}, 0.001f));
    CHECK(atWall.otherBody.Get() == &ball);
}

TEST_CASE("contacts reach the object with the body and that of the touched collider") {
    PhysicsWorld world;
    world.AddBox({0, -0.5f, 0}, {20, 1, 20});
    // The car's own object has a Body and no collider, yet hears of the bumper's contact. The
    // roof, 1 m higher on the same body, touches nothing and is told nothing.
    Body& car = world.Add({0, 2, 0}).Add<Body>();
    Object& bumper = world.Add({0, 2, 0}, &car.Owner());
    Object& roof = world.Add({0, 3, 0}, &car.Owner());
    bumper.Add<BoxCollider>();
    roof.Add<BoxCollider>();
    TouchRecorder &atCar = Record(car), &atBumper = bumper.Add<TouchRecorder>(), &atRoof = roof.Add<TouchRecorder>();
    world.Run(2);
    CHECK(atCar.contacts == 1);
    CHECK(atBumper.contacts == 1);
    CHECK(atRoof.contacts == 0);
    // Approx allows epsilon * (1 + the larger magnitude), so y may lie between about 0.47 and
    // 0.53.
    CHECK(car.Pose().Position().y == doctest::Approx(0.5f).epsilon(0.02));
}

TEST_CASE("each collider that a crash concerns reports the whole crash") {
    PhysicsWorld world;
    BoxCollider& wall = world.AddBox({0, 0, 5}, {8, 8, 1});
    Body& car = world.AddLooseBox({0, 0, 0}, {2, 1, 4});
    car.SetGravity(false);
    car.SetMass(1000);
    // The cabin's front is at 0.2 + 3.6 / 2 = 2, level with that of the car's own 4 m box, so both
    // colliders strike the wall together.
    Object& cabin = world.Add({0, 1, 0.2f}, &car.Owner());
    cabin.Add<BoxCollider>().SetSize({2, 1, 3.6f});
    TouchRecorder &atCar = Record(car), &atWall = Record(wall);
    std::vector<float> told;
    atCar.onTouch = [&](TouchRecorder& self) { told.push_back(-self.impulse.z); };
    car.SetVelocity({0, 0, 10});
    world.Run(1);
    REQUIRE(told.size() == 2);
    // Stopping 1000 kg at 10 m/s takes about 10000. Both reports carry that whole sum, so adding
    // them up would count the crash twice.
    CHECK(told[0] > 9000);
    CHECK(told[1] == told[0]);
    CHECK(atWall.impulse.z == told[0]);
}

TEST_CASE("a collider without a body pushes sleeping bodies where its object goes") {
    PhysicsWorld world;
    world.AddBox({0, -0.5f, 0}, {40, 1, 40});
    BoxCollider& walker = world.AddBox({0, 0.5f, -2});
    Body& box = world.AddLooseBox({0, 0.5f, 0});
    TouchRecorder &atWalker = Record(walker), &atBox = Record(box);
    world.Run(5);
    atBox.contacts = 0;
    for (int i = 0; i < 100; ++i) {
        walker.Pose().SetPosition(walker.Pose().Position() + Vec3(0, 0, 0.02f));
        // Queries take in moved poses without a step, so one is put between the move and the step:
        // the walker must still push after it. The ray is 0.1 m long and starts 4 m above the
        // walker, so it meets nothing.
        CHECK(world.queries.Raycast({{0, 5, walker.Pose().Position().z}}, 0.1f) == std::nullopt);
        world.Step();
    }
    CHECK(atWalker.contacts == 1);
    CHECK(atBox.contacts == 1);
    // 100 moves of 0.02 m bring the walker from z = -2 to 0, and two half boxes of 0.5 m put the
    // pushed one at 1.
    CHECK(box.Pose().Position().z == doctest::Approx(1).epsilon(0.1));
}

TEST_CASE("triggers tell who is inside") {
    PhysicsWorld world;
    world.AddBox({0, -1, 0}, {200, 1, 10});
    Body& ball = world.AddLooseBall({0, 0, 0});
    BoxCollider& pad = world.AddBox({0, 0, 0}, {2, 2, 2});
    pad.SetTrigger(true);
    pad.Owner().SetActive(false);
    TouchRecorder &atPad = Record(pad), &atBall = Record(ball);
    world.Run(5);  // the ball sleeps
    CHECK(atBall.enters == 0);

    SUBCASE("also of what was there when they are switched on, each step until it has left") {
        pad.Owner().SetActive(true);
        world.Step(5);
        CHECK(atPad.enters == 1);
        // The step that brings the enter brings a stay as well: five steps, five stays.
        CHECK(atPad.stays == 5);
        CHECK(atPad.other.Get() == ball.Owner().Components()[0]);
        CHECK(atBall.enters == 1);
        CHECK(atBall.other.Get() == &pad);
        ball.SetVelocity({50, 0, 0});
        world.Step(5);
        CHECK(atPad.exits == 1);
        CHECK(atBall.exits == 1);
    }
    SUBCASE("but not of who is switched off") {
        pad.Owner().SetActive(true);
        world.Step();
        ball.Owner().SetActive(false);
        world.Step();
        // Switching an object off ends the overlap without an exit, so exits alone can't tell a
        // receiver who is still inside. Switching it on again brings a second enter.
        CHECK(atPad.exits == 0);
        ball.Owner().SetActive(true);
        world.Step();
        CHECK(atPad.enters == 2);
    }
    SUBCASE("and belong to the nearest body, as others do") {
        Body& carrier = world.Add({0, 0, 0}).Add<Body>();
        carrier.SetKinematic(true);
        TouchRecorder& atCarrier = Record(carrier);
        pad.Owner().SetParent(&carrier.Owner());
        pad.Owner().SetActive(true);
        world.Step();
        CHECK(atCarrier.enters == 2);  // the ball and the floor
        // Removes the Body and leaves its object. The pad, now without a body, meets the ball
        // anew, 2 + 1 = 3, but not the floor, which has none either.
        carrier.Destroy();
        world.Step(2);
        CHECK(atCarrier.enters == 2);
        CHECK(atPad.enters == 3);
    }
    SUBCASE("and only if one of the two has a body") {
        pad.Owner().SetActive(true);
        world.AddBox({0, 0, 0});
        world.Step();
        CHECK(atPad.enters == 1);
        pad.Owner().Add<Body>().SetKinematic(true);
        world.Step();
        CHECK(atPad.enters == 4);  // it is another one now that it has a body, and meets the floor and the box too
    }
}

TEST_CASE("whoever is told may do away with anything") {
    PhysicsWorld world;
    world.AddBox({0, -0.5f, 0}, {20, 1, 20});
    Body &first = world.AddLooseBox({0, 0.6f, 0}), &second = world.AddLooseBox({3, 0.6f, 0});
    TouchRecorder &atFirst = Record(first), &atSecond = Record(second);
    SUBCASE("and the others still hear of it") {
        first.Pose().SetPosition({3, 3, 0});
        first.SetVelocity({0, -8, 0});
        const Body* met = nullptr;
        const auto destroy = [](TouchRecorder& self) { self.otherBody ? self.otherBody->Owner().Destroy() : void(); };
        atFirst.onTouch = destroy;
        // The address is noted before the destruction and later only compared, as the body is gone
        // by then.
        atSecond.onTouch = [&](TouchRecorder& self) { met = self.otherBody ? self.otherBody.Get() : met, destroy(self); };
        const Ref<Body> both[] = {&first, &second};
        world.Run(1);
        CHECK(met == &first);
        CHECK(!both[0]);
        CHECK(!both[1]);
    }
    SUBCASE("objects can be swapped and get bodies") {
        int told = 0;
        atFirst.onTouch = [&](TouchRecorder& self) {
            ++told;
            self.Owner().SetActive(false);
            self.Owner().SetParent(&second.Owner());
            world.AddBox({0, 5, 0}).Owner().Add<Body>().SetVelocity({0, 1, 0});
            second.Destroy();
        };
        world.Run(1);
        CHECK(told == 1);
    }
}

TEST_CASE("layers pass each other as the settings say, whatever else their bodies have") {
    PhysicsSettings settings;
    settings.apart.push_back({LayerMask{3}, LayerMask{5}});
    PhysicsWorld world(settings);
    world.AddBox({0, -0.5f, 0}, {20, 1, 20}).Owner().SetLayer(5);
    Body &passing = world.AddLooseBox({0, 1, 0}), &mixed = world.AddLooseBox({5, 1, 0});
    passing.Owner().SetLayer(3);
    mixed.Owner().SetLayer(3);
    Object& upper = world.Add({5, 2, 0}, &mixed.Owner());
    upper.Add<BoxCollider>();
    upper.SetLayer(1);
    world.Run(1);
    CHECK(passing.Pose().Position().y < -2);
    // The lower box passes through the floor until the upper one, 1 m above it, rests at 0.5: 0.5
    // - 1 = -0.5.
    CHECK(mixed.Pose().Position().y == doctest::Approx(-0.5f).epsilon(0.05));  // held by its upper part
    passing.Pose().SetPosition({0, 1, 0});
    // The speed of the first fall has to go too, or the second drop would start with it.
    passing.SetVelocity({});
    passing.Owner().SetLayer(0);
    world.Run(1);
    CHECK(passing.Pose().Position().y == doctest::Approx(0.5f).epsilon(0.05));
}

TEST_CASE("what lay on something that has gone falls") {
    PhysicsWorld world;
    BoxCollider& floor = world.AddBox({0, 0, 0}, {10, 1, 10});
    Body &lower = world.AddLooseBox({0, 1, 0}), &upper = world.AddLooseBox({0, 2, 0});
    world.Run(6);  // they sleep
    SUBCASE("a floor that is switched off") { floor.Owner().SetActive(false); }
    SUBCASE("a floor that is put elsewhere") { floor.Pose().SetPosition({50, 0, 0}); }
    SUBCASE("another body") { lower.Owner().Destroy(); }
    world.Run(1);
    // With the lower box gone, the upper one lands on the floor's top at 0.5 and rests at y = 1,
    // just under the bound. In the other cases it falls further.
    CHECK(upper.Pose().Position().y < 1.1f);
}
