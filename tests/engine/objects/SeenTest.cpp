/*
 * Checks where things are seen between physics steps, as opposed to where they are. A shuttle
 * moves in steps, a lamp is fixed to it, and frames much shorter than a step compare the lamp's
 * seen place from one frame to the next. The cases cover even movement, jumps, one object taking
 * over from another, and changes made by code between steps.
 */
#include <doctest/doctest.h>

#include "engine/data/Files.h"
#include "engine/math/Scalar.h"
#include "engine/objects/World.h"

using namespace engine;

namespace {

/// Goes ahead with the physics steps.
class Shuttle final : public Component {
    COMPONENT()
public:
    float speed = 10;  // m/s
    float jump = 0;    // m, once

private:
    // Moves 0.2 m in a step of 0.02 s at the usual speed. The jump is set back to 0 as it is used,
    // and without speed and jump the pose isn't touched at all.
    void OnStep() override {
        if (speed == 0 && jump == 0) return;
        Pose().SetPosition(Pose().Position() + Vec3(0, 0, speed * Time::Step + std::exchange(jump, 0.0f)));
    }
};

struct Fixture {
    // About 6.9 ms, so a step of 20 ms falls into roughly every third frame.
    static constexpr float Frame = 1.0f / 144;

    Files files{TEST_DATA};
    World world{files};
    Object& object = world.GetScenes().Permanent().Create("shuttle");
    Object& lamp = world.GetScenes().Permanent().Create("lamp", &object);
    Shuttle& shuttle = object.Add<Shuttle>();
    float seen = 0;

    // Ten frames take in several steps, so that the lamp is already seen moving evenly when a test
    // begins.
    Fixture() {
        lamp.Pose().SetLocalPosition({0, 0, 1});
        for (int i = 0; i < 10; ++i) Way();
    }
    /// How far the lamp is seen to go in the next frame.
    float Way() {
        world.RunFrame(Frame);
        const float before = std::exchange(seen, lamp.Pose().Seen().origin.z);
        return seen - before;
    }
};

}  // namespace

TEST_CASE_FIXTURE(Fixture, "what moves with the steps is seen to move in every frame, and stands where it is") {
    for (int i = 0; i < 50; ++i) {
        const float before = object.Pose().Position().z;
        CHECK(Way() == doctest::Approx(10 * Frame).epsilon(0.01));
        // The place itself only moves by whole steps of 0.2 m, so this quotient is a whole number,
        // often 0.
        const float steps = (object.Pose().Position().z - before) / (10 * Time::Step);
        CHECK(std::fabs(steps - std::round(steps)) < 1e-3f);
    }
    CHECK(lamp.Pose().IsOnItsWay());
    shuttle.speed = 0;
    // Six frames are about 42 ms, two steps without movement, after which the seen place has
    // caught up.
    for (int i = 0; i < 6; ++i) Way();
    CHECK_FALSE(lamp.Pose().IsOnItsWay());
    CHECK(lamp.Pose().Seen().origin == lamp.Pose().Position());
}

TEST_CASE_FIXTURE(Fixture, "what jumps is never seen between the two places, and goes on evenly") {
    // Each subcase runs the whole test again with a new fixture. The second one leaves the
    // shuttle's jump at 0, from which the expected 3 m are chosen below.
    SUBCASE("within a step") { shuttle.jump = 3; }
    SUBCASE("between steps") { object.Pose().SetPosition(object.Pose().Position() + Vec3(0, 0, 3)); }
    SUBCASE("far away") { shuttle.jump = -5000; }
    const float jump = shuttle.jump == 0 ? 3 : shuttle.jump;
    int jumps = 0;
    for (int i = 0; i < 20; ++i) {
        const float way = Way();
        // The even way is about 0.07 m a frame, so only a jump gets past this. A jump seen in
        // parts would be counted several times or have the wrong length.
        if (std::fabs(way) < 1) continue;
        CHECK(way == doctest::Approx(jump).epsilon(0.1));
        ++jumps;
    }
    CHECK(jumps == 1);
    CHECK(Way() == doctest::Approx(10 * Frame).epsilon(0.05));
}

TEST_CASE_FIXTURE(Fixture, "what takes the place of another thing is seen to go on as that did") {
    for (int i = 0; i < 20; ++i) {
        Object& next = world.GetScenes().Permanent().Create("next");
        next.Pose().SetPose(object.Pose().Position(), object.Pose().Rotation());
        // While something moves in steps, its seen place differs from its place. Taking over the
        // pose alone would show the new object elsewhere than the old one.
        next.Pose().GoOnFrom(object.Pose().LastTrace());
        CHECK(next.Pose().Seen().origin == object.Pose().Seen().origin);
        Way();
    }
}

TEST_CASE_FIXTURE(Fixture, "what code changes between steps shows at once, on top of the way of the steps") {
    for (int i = 0; i < 20; ++i) {
        object.Pose().SetRotation(Quat::Euler(0, static_cast<float>(i), 0));
        object.Pose().SetPosition(object.Pose().Position() + Vec3(0.1f, 0, 0));
        world.RunFrame(Frame);
        // The whole sum of the changes shows in the same frame, such as 0.5 after the fifth, while
        // z goes on with the steps.
        CHECK(object.Pose().Seen().origin.x == doctest::Approx(0.1f * static_cast<float>(i + 1)));
        CHECK(Angle(object.Pose().Seen().forward, object.Pose().Forward()) < 0.1f);
    }
}
