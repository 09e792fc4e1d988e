/*
 * Checks rotations, matrices, rounding, curves, chance and gentle motion against results that can
 * mostly be worked out by hand. The motion functions are called step by step, as frames would do
 * it. They hand the speed from one call to the next through a variable of the caller, which
 * therefore has to live as long as the motion.
 */
#include <doctest/doctest.h>

#include "engine/math/Arrive.h"
#include "engine/math/Curve.h"
#include "engine/math/Gradient.h"
#include "engine/math/Matrix.h"
#include "engine/math/Random.h"
#include "engine/math/Scalar.h"
#include "engine/math/SeededRandom.h"

using namespace engine;

TEST_CASE("positive yaw turns right, positive pitch looks down, and yaw comes last") {
    CHECK(Quat::Euler(0, 90, 0) * Vec3::Forward() == Vec3::Right());
    CHECK(Quat::Euler(90, 0, 0) * Vec3::Forward() == -Vec3::Up());
    // Pitch turns about the right axis and leaves it alone, then yaw takes it to the back. In the
    // other order it would end pointing up.
    CHECK(Quat::Euler(90, 90, 0) * Vec3::Right() == -Vec3::Forward());
    CHECK(SignedAngle(Vec3::Forward(), Vec3::Right(), Vec3::Up()) == doctest::Approx(90));
}

TEST_CASE("angles read back turn the same way, also straight up and down") {
    Random random(3);
    for (int i = 0; i < 200; ++i) {
        // Two of five turns look straight down or up, where yaw and roll turn about the same axis
        // and many angles mean the same rotation.
        const float pitch = i % 5 == 0 ? 90.0f : i % 5 == 1 ? -90.0f : random.Range(-180.0f, 180.0f);
        const Quat turn = Quat::Euler(pitch, random.Range(0.0f, 360.0f), random.Range(0.0f, 360.0f));
        const Vec3 angles = turn.EulerAngles();
        // Rotations are compared, not angles. A quaternion and its negative turn alike, hence the
        // fabs.
        CHECK(std::fabs(Dot(turn, Quat::Euler(angles))) > 0.99998f);
        for (float angle : {angles.x, angles.y, angles.z}) CHECK((angle >= 0 && angle < 360));
    }
}

TEST_CASE("a rotation looks where it is told to") {
    for (Vec3 to : {Vec3(1, 2, 3), Vec3(0, 1, 0), Vec3(0, -1, 0), Vec3(0, 0, -1), Vec3(-5, 0, 0.1f)}) {
        CHECK(Quat::Look(to) * Vec3::Forward() == to.Normalized());
        CHECK(Quat::FromTo(Vec3::Forward(), to) * Vec3::Forward() == to.Normalized());
    }
    // A direction of zero length gives no turn at all.
    CHECK(Angle(Quat::Look({}), Quat()) == 0);
}

TEST_CASE("a matrix and its inverse cancel") {
    const Matrix place = Matrix::From({1, 2, 3}, Quat::Euler(10, 20, 30), {2, 3, 4});
    CHECK(place.Inverse().Point(place.Point({5, 6, 7})) == Vec3(5, 6, 7));
    CHECK((place * place.Inverse()).Point({5, 6, 7}) == Vec3(5, 6, 7));
}

TEST_CASE("rounding goes half to even and never overflows") {
    CHECK(RoundToInt(2.5) == 2);
    CHECK(RoundToInt(3.5) == 4);
    CHECK(RoundToInt(-2.5) == -2);
    // A plain cast of a number beyond int is undefined, so the nearest limit has to be chosen
    // first; a NaN becomes 0.
    CHECK(RoundToInt(1e20) == 2147483647);
    CHECK(RoundToInt(-1e20) == -2147483647 - 1);
    CHECK(RoundToInt(std::nan("")) == 0);
}

TEST_CASE("curves run through their keys and hold their ends") {
    // The keys come unsorted and have to be put in order: 0 at 0, 100 at 10, 0 at 20.
    const Curve line = Curve::Linear({{10, 100}, {0, 0}, {20, 0}});
    CHECK(line.Evaluate(-5) == 0);
    CHECK(line.Evaluate(2.5f) == doctest::Approx(25));
    CHECK(line.Evaluate(15) == doctest::Approx(50));
    CHECK(line.Evaluate(99) == 0);
    CHECK(line.LargestValue() == 100);
    const Curve ease = Curve::EaseInOut(0, 0, 1, 1);
    CHECK(ease.Evaluate(0.5f) == doctest::Approx(0.5));
    // A straight line would already be at 0.1 here; the flat start stays below half of that.
    CHECK(ease.Evaluate(0.1f) < 0.05f);
    CHECK(Curve().Evaluate(1) == 0);
}

TEST_CASE("chance keeps its limits and repeats with its seed") {
    Random random(7), same(7);
    int highest = 0;
    for (int i = 0; i < 1000; ++i) {
        const int value = random.Range(0, 4);
        CHECK(value == same.Range(0, 4));
        highest = value > highest ? value : highest;
        CHECK((value >= 0 && value < 4));
    }
    CHECK(highest == 3);
    // The width of this range doesn't fit into an int, so computing it as one would overflow.
    CHECK(random.Range(-2147483647, 2147483647) != random.Range(-2147483647, 2147483647));
    CHECK(random.InSphere().Length() <= 1.0001f);
}

TEST_CASE("a saved seed brings back the same numbers for ever") {
    // Whoever changes how SeededRandom computes its numbers breaks these, and with them what a
    // stored seed stands for.
    const struct {
        int seed;
        int numbers[3];
    } cases[] = {{0, {726243, 817325, 768022}}, {777, {650712, 803591, 881691}}, {2147483646, {203817, 523906, 69034}}};
    for (const auto& each : cases) {
        SeededRandom random(each.seed);
        for (const int number : each.numbers) CHECK(random.Range(0, 1000000) == number);
    }
    // An empty range gives its lower end.
    CHECK(SeededRandom(5).Range(3, 3) == 3);
}

TEST_CASE("a damped value arrives without passing its target") {
    float value = 0, velocity = 0;
    for (int i = 0; i < 200; ++i) {
        value = SmoothDamp(value, 10, velocity, 0.3f, 0.02f);
        CHECK(value <= 10);
    }
    // 200 steps of 0.02 are 4 seconds, many times the smoothing time of 0.3.
    CHECK(value == doctest::Approx(10).epsilon(0.001));
}

TEST_CASE("who has to arrive in time does so at rest, and is halfway there at the same moment at any frame rate") {
    // The way from 0 at speed 4 to 10 at rest within a second is a cubic. At half time it is at 10
    // / 2 + 4 / 8 = 5.5 with speed 1.5 * 10 - 4 / 4 = 14, however many frames led there.
    for (const int frames : {5, 10, 50}) {  // within half of the time
        const float delta = 0.5f / static_cast<float>(frames);
        float value = 0, speed = 4;
        for (int i = 0; i < frames; ++i) value = Arrive(value, 10.0f, speed, 1 - static_cast<float>(i) * delta, delta);
        CHECK(value == doctest::Approx(5.5f));
        CHECK(speed == doctest::Approx(14));
        // i goes on counting, so the time left shrinks to exactly one delta in the last step and
        // never to 0.
        for (int i = frames; i < 2 * frames; ++i)
            value = Arrive(value, 10.0f, speed, 1 - static_cast<float>(i) * delta, delta);
        CHECK(value == doctest::Approx(10));
        CHECK(std::fabs(speed) < 0.01f);
    }
}

TEST_CASE("vectors turn, grow and come to rest gently") {
    // Direction and length are mixed apart: halfway between lengths 2 and 4 is 3, at 45 degrees.
    CHECK(Slerp(Vec3(2, 0, 0), Vec3(0, 0, 4), 0.5f) == Vec3(3, 0, 3) / std::sqrt(2.0f));
    CHECK(RotateTowards({0, 0, 2}, {5, 0, 0}, 90) == Vec3(2, 0, 0));
    CHECK(Angle(RotateTowards({0, 0, 2}, {5, 0, 0}, 30, 1), {0, 0, 1}) == doctest::Approx(30));
    // The last argument limits how far the length may change: from 2 towards 5 by 1 gives 3.
    CHECK(RotateTowards({0, 0, 2}, {5, 0, 0}, 30, 1).Length() == doctest::Approx(3));
    Vec3 place, speed(0, 3, 0);
    const Vec3 target(4, 0, 3);
    for (int i = 0; i < 200; ++i) {
        place = SmoothDamp(place, target, speed, 0.3f, 0.02f);
        // Negative would mean that the place has gone beyond the target; the small margin is for
        // rounding.
        CHECK(Dot(target - place, target) > -0.001f);
    }
    CHECK(place == target);
}
