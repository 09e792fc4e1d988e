#include <doctest/doctest.h>

#include <cmath>

#include "engine/animation/AnimationListener.h"
#include "engine/animation/Animator.h"
#include "engine/animation/Animators.h"
#include "engine/base/Log.h"
#include "engine/data/Files.h"
#include "engine/math/Scalar.h"
#include "engine/objects/World.h"

using namespace engine;
using doctest::Approx;

namespace {

class GateLamp final : public Component, public virtual AnimationListener {
    COMPONENT()
public:
    float FIELD(brightness, 0.5f);
    int changes = 0;
    void OnFieldAnimated() override { ++changes; }
};

/// Leads the hands and the head to one place.
class Leader final : public Component, public virtual IkReceiver {
    COMPONENT()
public:
    Vec3 place;
    int layer = -1;
    void OnAnimatorIk(Animator& animator, int onLayer) override {
        layer = onLayer;
        animator.Goals().look = {.position = place, .weight = 1, .bodyWeight = 0.3f};
        for (const Limb limb : {Limb::LeftHand, Limb::RightHand}) {
            animator.Goals().At(limb) = {.position = place, .positionWeight = 1, .rotationWeight = 1};
        }
    }
};

struct Fixture {
    Files files{GAME_DATA};
    World world{files};
    Object* figure;
    Animator* animator;

    Fixture() {
        world.AddSystem<Animators>();
        figure = &world.GetScenes().Permanent().Create("Figure");
        animator = &figure->Add<Animator>();
        animator->SetController(AnimatorController(world.GetAssets(), "OnFoot"));
        animator->rootMotion = false;
    }
    void AddModel() {
        const Asset<Avatar> avatar = world.GetAssets().Get<Avatar>("Human");
        HumanFigure::AddBones(*figure, *avatar);
        animator->SetAvatar(avatar);
    }
    Vec3 PlaceOf(HumanBone bone) { return animator->Bone(bone)->Pose().Position(); }
};

}  // namespace

TEST_CASE_FIXTURE(Fixture, "a figure takes the pose of its states, standing on the ground at any speed") {
    AddModel();
    world.RunFrame(0.02f);
    CHECK(PlaceOf(HumanBone::Head).y == Approx(1.47f).epsilon(0.02));
    CHECK(PlaceOf(HumanBone::RightHand).x > 0.2f);
    for (const float speed : {-0.5f, 0.25f, 0.5f}) {
        animator->SetFloat("Forward", speed);
        for (int i = 0; i < 60; ++i) {
            world.RunFrame(0.02f);
            float sole = 1;
            for (const HumanBone foot : {HumanBone::LeftFoot, HumanBone::RightFoot}) {
                for (const float z : {-0.1f, 0.18f}) {
                    sole = Min(sole, animator->Bone(foot)->Pose().ToWorld().Point({0, -0.08f, z}).y);
                }
            }
            CHECK(std::fabs(sole) < 0.001f);
        }
    }
}

TEST_CASE_FIXTURE(Fixture, "who runs with a long gun holds it still in both hands") {
    AddModel();
    for (const char* const gun : {"LongGun", "Belt", "Tube", "Breech", "Bullpup", "Shells"}) {
        CAPTURE(std::string(gun));
        animator->Controller().SetClips(AnimatorController(world.GetAssets(), gun));
        animator->SetBool("HasWeapon", true);
        animator->SetFloat("Forward", 1);
        for (int i = 0; i < 75; ++i) {
            world.RunFrame(0.02f);
            if (i < 25) continue;
            const Vec3 right = PlaceOf(HumanBone::RightHand), left = PlaceOf(HumanBone::LeftHand);
            CHECK(Distance(right, left) == Approx(0.32f).epsilon(0.1));
            CHECK(std::fabs(right.y - PlaceOf(HumanBone::Chest).y) < 0.2f);
        }
    }
}

TEST_CASE_FIXTURE(Fixture, "without an avatar or switched off, an animator leaves the bones alone") {
    AddModel();
    world.RunFrame(0.02f);
    animator->SetAvatar({});
    Object* const head = figure->Find("Hips/Spine/Chest/Head");
    head->Pose().SetLocalPosition({5, 5, 5});
    world.RunFrame(0.02f);
    CHECK(head->Pose().LocalPosition() == Vec3(5, 5, 5));
    CHECK(animator->Bone(HumanBone::Head) == nullptr);
    animator->SetAvatar(world.GetAssets().Get<Avatar>("Human"));
    world.RunFrame(0.02f);
    CHECK(head->Pose().LocalPosition().x == Approx(0));
    animator->SetEnabled(false);
    head->Pose().SetLocalPosition({5, 5, 5});
    world.RunFrame(0.02f);
    CHECK(head->Pose().LocalPosition() == Vec3(5, 5, 5));
}

TEST_CASE_FIXTURE(Fixture, "hands go to their goals as far as the arms reach, and the head looks there") {
    AddModel();
    Leader& leader = figure->Add<Leader>();
    leader.place = {0, 1.3f, 0.35f};
    world.RunFrame(0.02f);
    CHECK(leader.layer == animator->LayerIndex("Weapon Layer"));
    CHECK(Distance(PlaceOf(HumanBone::LeftHand), leader.place) < 0.005f);
    CHECK(Distance(PlaceOf(HumanBone::RightHand), leader.place) < 0.005f);
    const Transform& head = animator->Bone(HumanBone::Head)->Pose();
    CHECK(Angle(head.Forward(), leader.place - head.Position()) < 1);
    leader.place = {0, 1.4f, 10};
    world.RunFrame(0.02f);
    const Vec3 shoulder = PlaceOf(HumanBone::RightUpperArm);
    CHECK(Distance(PlaceOf(HumanBone::RightHand), shoulder) == Approx(0.54f).epsilon(0.01));
    CHECK(Angle(PlaceOf(HumanBone::RightHand) - shoulder, leader.place - shoulder) < 1);
}

TEST_CASE("clips move properties of objects, which are free again afterwards") {
    const Files files(TEST_DATA);
    World world(files);
    world.AddSystem<Animators>();
    Scene& scene = world.GetScenes().Permanent();
    Object& gate = scene.Create("Gate");
    Object &wing = scene.Create("Wing", &gate), &sign = scene.Create("Sign", &gate);
    GateLamp& lamp = scene.Create("Lamp", &gate).Add<GateLamp>();
    Animator& animator = gate.Add<Animator>();
    animator.SetController(AnimatorController(world.GetAssets(), "Gate"));
    animator.SetBool("Open", true);
    LogCapture log;
    for (int i = 0; i < 25; ++i) world.RunFrame(0.02f);
    CHECK(wing.Pose().LocalRotation().EulerAngles().y == Approx(45));
    CHECK(lamp.brightness == Approx(2));
    CHECK(lamp.changes == 25);
    CHECK_FALSE(sign.IsActive());
    CHECK(log.Take() == std::vector<std::string>{"warning: Gate: no \"Bell\" with \"position\" for the clip to move"});
    animator.SetBool("Open", false);
    world.RunFrame(0.02f);
    CHECK(lamp.brightness == 0.5f);
    CHECK(sign.IsActive());
    lamp.brightness = 1;
    world.RunFrame(0.02f);
    CHECK(lamp.brightness == 1);

    animator.SetBool("Open", true);
    for (int i = 0; i < 25; ++i) world.RunFrame(0.02f);
    CHECK(lamp.brightness == Approx(2));
    gate.SetActive(false);
    CHECK(lamp.brightness == 1);
    CHECK(sign.IsActive());
}
