/*
 * Hands a figure back and forth between its animator and the bodies on its bones. GoLimp switches
 * the bodies on and gives them the speed remembered in OnStep; while limp, the object follows the
 * hips. GetUp stores the lying pose, gives the figure back to the animator and puts the object on
 * the ground. After each frame OnAfterFrame then mixes the stored pose into the animated one,
 * until nothing of it is left.
 */
#include "engine/physics/Ragdoll.h"

#include "engine/animation/Animator.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"

namespace engine {

Animator& Ragdoll::GetAnimator() const {
    if (auto* const animator = FindComponent<Animator>(Owner())) return *animator;
    throw std::logic_error("a Ragdoll needs an Animator beside it");
}

Object& Ragdoll::Bone(HumanBone bone) const {
    if (Object* const found = GetAnimator().Bone(bone)) return *found;
    throw std::logic_error("a Ragdoll needs a figure with " + std::string(ToText(bone)));
}

template <class Visit>
void Ragdoll::ForEachBone(Visit visit) const {
    for (int i = 0; i < HumanBoneCount; ++i) visit(i, Bone(static_cast<HumanBone>(i)));
}

void Ragdoll::GoLimp() {
    if (state == State::Limp) return;
    state = State::Limp;
    SwitchBodies();
    ForEachBone([&](int, const Object& bone) {
        Body* const body = FindComponent<Body>(bone);
        // The speed of a point on a turning rigid body: a bone 0.5 m from an upright axis, at 2
        // radians/s, gets 1 m/s on top of the common speed.
        if (body) body->SetVelocity(speed + Cross(turnSpeed, bone.Pose().Position() - Pose().Position()));
    });
}

namespace {

void Switch(const Object& object, bool bodies, bool colliders) {
    for (Component* each : object.Components()) {
        if (dynamic_cast<Body*>(each)) each->SetEnabled(bodies);
        if (dynamic_cast<Collider*>(each)) each->SetEnabled(colliders);
    }
}

}  // namespace

// Reads the state, so that has to be set before the call. Getting up counts as not limp: the
// animator already moves the bones.
void Ragdoll::SwitchBodies() {
    const bool isLimp = state == State::Limp;
    GetAnimator().SetEnabled(!isLimp);
    Switch(Owner(), !isLimp, !isLimp);
    SwitchBones();
}

void Ragdoll::SwitchBones() {
    const bool isLimp = state == State::Limp;
    const Layer layer = isLimp ? limp : upright;
    ForEachBone([&](int, Object& bone) {
        if (layer) bone.SetLayer(layer.number);
        Switch(bone, isLimp, isLimp || upright);
    });
}

void Ragdoll::OnStep() {
    if (state != State::Limp) return RememberSpeed();
    constexpr float Slack = 0.05f;              // m; each move wakes the bodies
    constexpr Vec3 hipsFromGround(0, 0.1f, 0);  // of one who lies
    // Moving the object carries the hips below it along, so their place in the world is read
    // before and set again after.
    Transform& hips = Bone(HumanBone::Hips).Pose();
    const Vec3 place = hips.Position();
    const Quat rotation = hips.Rotation();
    if (Distance(place - hipsFromGround, Pose().Position()) < Slack) return;
    Pose().SetPosition(place - hipsFromGround);
    hips.SetPose(place, rotation);
}

void Ragdoll::RememberSpeed() {
    const Body* const own = FindComponent<Body>(Owner());
    speed = own ? own->Velocity() : Vec3();
    turnSpeed = own ? own->AngularVelocity() : Vec3();
}

bool Ragdoll::LiesOnChest() const { return Bone(HumanBone::Hips).Pose().Forward().y <= 0; }

void Ragdoll::GetUp() {
    if (state != State::Limp) return;
    // The pose has to be stored before SwitchBodies and StandOnGround, which give the bones to the
    // animator and move the object.
    ForEachBone([&](int i, const Object& bone) {
        lying[i] = {bone.Pose().LocalPosition(), bone.Pose().LocalRotation()};
    });
    const Transform& hips = Bone(HumanBone::Hips).Pose();
    // Entry 0 is that of the hips. It is replaced by their place in the world, as the object above
    // them is about to move.
    lying[0] = {hips.Position(), hips.Rotation()};
    headWay = Bone(HumanBone::Head).Pose().Position() - hips.Position();
    const float lowest = LowestPoint();

    state = State::GettingUp;
    since = GetTime().Now();
    SwitchBodies();
    StandOnGround();
    // With the ground at 1 m and the lowest point at 0.97 m, this is 0.03 m. MixPose allows that
    // much at first, so the figure doesn't jump up.
    depth = Max(0, Pose().Position().y - lowest);
}

void Ragdoll::StandOnGround() {
    const Vec3 hips = lying[0].position;
    // Starts 1 m above the hips, in case they have sunk into the ground, and so reaches 4 m below
    // them. If it finds nothing, the object is placed at the hips.
    const auto floor = GetWorld().Get<Physics>().Raycast({hips + Vec3::Up(), -Vec3::Up()}, 5,
                                                         Queries::Filter(ground, Triggers::Ignored).Except(Owner()));
    Pose().SetPosition(floor ? floor->point : hips);
}

void Ragdoll::OnAfterFrame() {
    if (state != State::GettingUp) return;
    const float passed = static_cast<float>(GetTime().Now() - since);
    if (passed <= hold) TurnToHead();
    // With a hold of 0.1 s and a blend of 0.5 s, the share of the lying pose is 1 until 0.1 s, 0.5
    // at 0.35 s and 0 from 0.6 s, which ends getting up.
    const float share = SmoothStep(1 - (passed - hold) / blend);
    MixPose(share);
    if (share == 0) state = State::Animated;
}

/// The animator's figure has to lie the same way round.
void Ragdoll::TurnToHead() {
    const auto place = [this](HumanBone bone) { return Bone(bone).Pose().Position(); };
    const Vec3 feet = (place(HumanBone::LeftFoot) + place(HumanBone::RightFoot)) / 2;
    // Both directions are flattened, so the object turns about the vertical only and stays
    // upright.
    const float turn = SignedAngle((place(HumanBone::Head) - feet).Flat(), headWay.Flat(), Vec3::Up());
    Pose().SetRotation(Quat::AngleAxis(turn, Vec3::Up()) * Pose().Rotation());
}

void Ragdoll::MixPose(float share) {
    Transform& hips = Bone(HumanBone::Hips).Pose();
    // The hips are mixed in the world before the loop, because the loop treats entry 0 as a local
    // pose and spoils them. SetPose puts them right afterwards.
    const Vec3 position = Lerp(hips.Position(), lying[0].position, share);
    const Quat rotation = Slerp(hips.Rotation(), lying[0].rotation, share);
    ForEachBone([&](int i, Object& bone) {
        Transform& pose = bone.Pose();
        pose.SetLocal(Lerp(pose.LocalPosition(), lying[i].position, share),
                      Slerp(pose.LocalRotation(), lying[i].rotation, share), pose.LocalScale());
    });
    hips.SetPose(position, rotation);
    // Two poses may both lie on the ground, and one between them go through it.
    const float sunk = Pose().Position().y - depth * share - LowestPoint();
    // Lifts the figure, but never lowers it. With the ground at 1 m, a depth of 0.04 m, a share of
    // 0.5 and the lowest point at 0.95 m, 0.02 m are allowed and the hips rise by 0.03 m.
    hips.SetPosition(position + Vec3(0, Max(0, sunk), 0));
}

float Ragdoll::LowestPoint() const {
    float lowest = Bone(HumanBone::Hips).Pose().Position().y;
    for (const Avatar::Touch& touch : GetAnimator().GetAvatar()->touches) {
        lowest = Min(lowest, Bone(touch.bone).Pose().ToWorld().Point(touch.place).y);
    }
    return lowest;
}

void Ragdoll::OnDisabled() {
    // An object that is being destroyed has no use for its bodies and animator being switched
    // back.
    if (state == State::Animated || Owner().IsDestroyed()) return;
    state = State::Animated;
    SwitchBodies();
}

}  // namespace engine
