#include <doctest/doctest.h>

#include "engine/animation/Animator.h"
#include "engine/animation/Animators.h"
#include "engine/animation/MotionTarget.h"
#include "engine/data/Files.h"
#include "engine/objects/World.h"

using namespace engine;
using doctest::Approx;

namespace {

/// Goes where it is moved, and remembers how fast.
class Sled final : public Component, public virtual MotionTarget {
    COMPONENT()
public:
    Vec3 speed;
    void MoveBy(Vec3 movement, float) override {
        speed = movement / Time::Step;
        Pose().SetPosition(Pose().Position() + movement);
    }
};

struct Fixture {
    Files files{TEST_DATA};
    World world{files};
    Object* walker;
    Animator* animator;

    Fixture() {
        world.AddSystem<Animators>();
        walker = &world.GetScenes().Permanent().Create("Walker");
        animator = &walker->Add<Animator>();
        animator->SetController(Get("Walker"));
    }
    AnimatorController Get(const char* name) { return AnimatorController(world.GetAssets(), name); }
    void Run(float seconds) {
        for (float time = 0; time < seconds - 0.001f; time += 0.02f) world.RunFrame(0.02f);
    }
    /// "Jump", or "Move > ..." on the way to another state
    std::string State(int layer = 0) const {
        return std::string(animator->State(layer).name) + (animator->IsInTransition(layer) ? " > ..." : "");
    }
};

}  // namespace

TEST_CASE_FIXTURE(Fixture, "states follow triggers, conditions and their own time") {
    animator->SetTrigger("Jump");
    animator->SetBool("OnGround", false);
    Run(0.1f);
    CHECK(State() == "Move");
    animator->SetBool("OnGround", true);  // the trigger has waited
    Run(0.06f);
    CHECK(State() == "Move > ...");
    Run(0.06f);
    CHECK(State() == "Jump");
    CHECK(animator->State().tag == "InAir");
    animator->SetBool("OnGround", false);
    Run(0.6f);
    CHECK(State() == "Jump");
    CHECK(animator->State().time > 1);
    animator->SetBool("OnGround", true);
    Run(0.02f);
    CHECK(State() == "Land");
    Run(0.26f);
    CHECK(State() == "Land > ...");
    Run(0.1f);
    CHECK(State() == "Move");
    animator->SetTrigger("Jump");
    animator->ResetTrigger("Jump");
    Run(0.1f);
    CHECK(State() == "Move");
}

TEST_CASE_FIXTURE(Fixture, "a state entered from any other starts again by its trigger alone") {
    animator->SetTrigger("Hit");
    Run(0.02f);
    CHECK(State() == "Move");
    animator->SetInt("HitID", 1);
    Run(0.2f);
    CHECK(State() == "Punch");
    CHECK(animator->State().time == Approx(0.4f));
    animator->SetTrigger("Hit");
    Run(0.02f);
    CHECK(animator->State().time == Approx(0.04f));
    animator->CrossFade("Land", 0);
    CHECK(State() == "Land");
    animator->Play("Land");
    CHECK(animator->State().time == 0);
    CHECK(animator->GetInt("HitID") == 1);
}

TEST_CASE_FIXTURE(Fixture, "the clip in a slot rules its state, for this animator alone") {
    AnimatorController other = Get("Walker");
    animator->Controller().SetClip("Blow", world.GetAssets().Get<AnimationClip>("LongPunch"));
    animator->Play("Punch");
    Run(1);
    CHECK(State() == "Punch");
    CHECK(animator->State().time == Approx(0.5f));
    CHECK(other.Clip("Blow")->Length() == 0.5f);
    CHECK(Get("Boxer").Clip("Blow")->Length() == 2);
    animator->Controller().SetClips(other);
    Run(0.1f);
    CHECK(animator->State().time == Approx(0.7f));

    animator->SetBool("OnGround", false);
    animator->SetController(Get("Boxer"));
    CHECK(State() == "Move");
    CHECK(animator->GetBool("OnGround"));
}

TEST_CASE_FIXTURE(Fixture, "layers have weights by name, and a parameter rules a state's speed") {
    const int layer = animator->LayerIndex("Weapon Layer");
    CHECK(layer == 1);
    CHECK(animator->LayerIndex("Tail") == -1);
    CHECK(animator->LayerWeight(layer) == 0);
    animator->SetLayerWeight(layer, 1.3f);
    CHECK(animator->LayerWeight(layer) == 1);
    animator->SetFloat("ReloadSpeed", 0.5f);
    animator->SetTrigger("Recharge");
    Run(1.9f);
    CHECK(State(layer) == "Reload");
    Run(0.2f);
    CHECK(State(layer) == "Aim");
}

TEST_CASE_FIXTURE(Fixture, "the clips' way is the speed of the body") {
    Sled& sled = walker->Add<Sled>();
    walker->Pose().SetRotation(Quat::Euler(0, 90, 0));
    struct Case {
        float forward, speed;
    };
    for (const auto [forward, speed] : {Case{0, 0}, {0.5f, 2}, {1, 6}, {1.5f, 6}}) {
        animator->SetFloat("Forward", forward);
        Run(1);
        CHECK(sled.speed.x == Approx(speed));
        CHECK(sled.speed.z == Approx(0));
    }
    animator->rootMotion = false;
    const Vec3 place = walker->Pose().Position();
    Run(1);
    CHECK(walker->Pose().Position() == place);
}

TEST_CASE_FIXTURE(Fixture, "a damped parameter goes most of the way in its time") {
    for (int i = 0; i < 5; ++i) animator->SetFloat("Forward", 1, 0.1f, 0.02f);
    CHECK(animator->GetFloat("Forward") == Approx(0.6f).epsilon(0.1));
    for (int i = 0; i < 50; ++i) animator->SetFloat("Forward", 1, 0.1f, 0.02f);
    CHECK(animator->GetFloat("Forward") == Approx(1).epsilon(0.01));
}

TEST_CASE_FIXTURE(Fixture, "a part of the figure is brought to a place by the end of its time") {
    animator->SetAvatar(world.GetAssets().Get<Avatar>("Human"));
    animator->Play("Punch");
    const Vec3 edge(1, 2, 3);
    animator->MatchTarget({.part = HumanBone::Head, .position = edge, .weight = {1, 1, 0}, .from = 0.2f, .to = 0.8f});
    Run(0.42f);
    const Vec3 head = walker->Pose().Position() + Vec3(0, 1.47f, 0);
    CHECK(head.x == Approx(edge.x));
    CHECK(head.y == Approx(edge.y));
    CHECK(head.z < 0.4f);
    Run(1);
    CHECK(walker->Pose().Position().x == Approx(edge.x));
}

TEST_CASE_FIXTURE(Fixture, "switched off it waits with its figure as it is; its object's return starts it anew") {
    animator->Play("Punch");
    Run(0.1f);
    animator->SetEnabled(false);
    Run(1);
    CHECK(animator->State().time == Approx(0.2f));
    animator->SetEnabled(true);
    Run(0.1f);
    CHECK(animator->State().time == Approx(0.4f));
    walker->SetActive(false);
    walker->SetActive(true);
    CHECK(State() == "Move");
}

TEST_CASE_FIXTURE(Fixture, "a paused game stops animators, but not those of menus") {
    world.GetTime().SetScale(0);
    Run(0.1f);
    CHECK(animator->State().time == 0);
    animator->unscaled = true;
    Run(0.1f);
    CHECK(animator->State().time == Approx(0.1f));
}
