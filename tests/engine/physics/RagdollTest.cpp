/*
 * Knocks down one of the game's figures and follows it from animation to limp bodies and back. The
 * fixture builds a world from the game's data, lets the man stand for half a second, and offers
 * ways to push him, raise him and look at him. Look takes a snapshot of the bones and Farthest
 * compares two of them, which turns "without a jerk" into a distance per frame.
 */
#include <doctest/doctest.h>

#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/animation/Animators.h"
#include "engine/objects/Search.h"
#include "engine/physics/Ragdoll.h"
#include "engine/render/Graphics.h"
#include "tests/engine/physics/PhysicsWorld.h"

using namespace engine;
using doctest::Approx;

namespace {

/// A man of the game on an empty plain, looked at 60 times a second.
struct Fixture {
    static constexpr float Frame = 1.0f / 60;

    Files files{GAME_DATA};
    World world{files};
    Object* man;
    Animator* animator;
    Ragdoll* ragdoll;
    Body* chest;

    Fixture() {
        world.AddSystem<Graphics>(files, world.GetTime(), nullptr);
        world.AddSystem<Physics>(*world.GetAssets().Get<PhysicsSettings>("Game"));
        world.AddSystem<Animators>();
        Scene& scene = world.GetScenes().Permanent();
        // The ground is 1 m thick around the origin, so its top is at y = 0.5, from which the
        // heights in these tests are counted.
        scene.Create("Ground").Add<BoxCollider>().SetSize({100, 1, 100});
        man = &world.GetTemplates().Get("Person/Walker").Copy(scene, {3, 0.5f, 3}, Quat::Euler(0, 40, 0));
        animator = FindComponent<Animator>(*man);
        ragdoll = FindComponent<Ragdoll>(*man);
        chest = FindComponent<Body>(*animator->Bone(HumanBone::Chest));
        Run(0.5f);
    }

    void Run(float seconds) {
        for (int frames = RoundToInt(seconds / Frame); frames > 0; --frames) world.RunFrame(Frame);
    }
    void Play(const char* controller) { animator->SetController(AnimatorController(world.GetAssets(), controller)); }
    void Knock(Vec3 impulse) {
        // Limp first, then the push: while the man is animated the chest's body isn't running, as
        // the last test shows.
        ragdoll->GoLimp();
        chest->AddForce(impulse, ForceMode::Impulse);
    }
    void GetUp() {
        Play("StandUp");
        // Has to be asked before the ragdoll gets up, while he still lies; the answer picks the
        // animation that starts from that side.
        animator->SetBool("StandUpFromChest", ragdoll->LiesOnChest());
        animator->SetTrigger("StandUp");
        ragdoll->GetUp();
    }

    struct Joints {
        Vec3 places[HumanBoneCount];
        float lowest = 1e9f;  // m above the ground, of what could rest on it
    };
    Joints Look() const {
        Joints joints;
        for (int i = 0; i < HumanBoneCount; ++i) {
            joints.places[i] = animator->Bone(static_cast<HumanBone>(i))->Pose().Seen().origin;
        }
        for (const Avatar::Touch& touch : animator->GetAvatar()->touches) {
            joints.lowest = Min(joints.lowest, animator->Bone(touch.bone)->Pose().Seen().Point(touch.place).y - 0.5f);
        }
        return joints;
    }
    static float Farthest(const Joints& a, const Joints& b) {
        float farthest = 0;
        for (int i = 0; i < HumanBoneCount; ++i) farthest = Max(farthest, Distance(a.places[i], b.places[i]));
        return farthest;
    }
};

}  // namespace

TEST_CASE_FIXTURE(Fixture, "who is knocked down lies still, and gets up from there without a jerk") {
    float push = 0;
    SUBCASE("onto his chest") { push = 220; }
    SUBCASE("onto his back") { push = -220; }
    Knock(man->Pose().Forward() * push);
    Run(4);
    CHECK(ragdoll->LiesOnChest() == (push > 0));
    CHECK(chest->Velocity().Length() < 0.1f);
    CHECK(Distance(man->Pose().Position(), animator->Bone(HumanBone::Hips)->Pose().Position()) < 0.2f);

    const Joints lying = Look();
    GetUp();
    Run(Frame);
    // One frame into standing up, no bone may be 1 cm or more from where it lay.
    CHECK(Farthest(lying, Look()) < 0.01f);
    CHECK(man->Pose().Position().y == Approx(0.5f).epsilon(0.02));  // on the ground, not on his own back
    Joints last = lying;
    for (float time = 0; time < 2; time += Frame) {
        // time grows by Frame, so a window of half a frame to either side of 1.5 picks a single
        // pass for the change of controller.
        if (std::fabs(time - 1.5f) < Frame / 2) Play("OnFoot");
        Run(Frame);
        const Joints now = Look();
        // A limit of 8 m/s for the bones: 8 / 60 is about 13 cm in a frame.
        CHECK(Farthest(last, now) < 8 * Frame);
        CHECK(std::fabs(now.lowest) < 0.07f);
        last = now;
    }
    CHECK(ragdoll->GetState() == Ragdoll::State::Animated);
    CHECK(animator->Bone(HumanBone::Head)->Pose().Position().y == Approx(0.5f + 1.47f).epsilon(0.01));
    const Vec3 start = man->Pose().Position();
    animator->SetFloat("Forward", 0.5f);
    Run(1);
    CHECK(Distance(start, man->Pose().Position()) > 1);
}

TEST_CASE_FIXTURE(Fixture, "who stumbles in his run falls with its speed") {
    animator->SetFloat("Forward", 1);
    Run(1);
    ragdoll->GoLimp();
    // This frame lasts a whole physics step instead of 1/60 s, so that the limp bodies are stepped
    // once before their speed is read.
    world.RunFrame(Time::Step);
    CHECK(Dot(chest->Velocity(), man->Pose().Forward()) == Approx(6).epsilon(0.05));
}

TEST_CASE_FIXTURE(Fixture, "who is put away while he lies comes back on his feet") {
    Knock({150, 0, 0});
    Run(2);
    man->SetActive(false);
    Run(0.1f);
    // He is moved while switched off and has to come back animated: the head belongs 1.47 m above
    // the ground at the new place, not where he lay.
    man->Pose().SetPosition({0, 0.5f, 0});
    man->SetActive(true);
    Run(1);
    CHECK_FALSE(chest->IsRunning());
    CHECK(Distance(animator->Bone(HumanBone::Head)->Pose().Position(), {0, 0.5f + 1.47f, 0}) < 0.05f);
}
