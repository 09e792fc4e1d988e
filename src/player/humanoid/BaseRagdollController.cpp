#include "player/humanoid/BaseRagdollController.h"

#include <algorithm>
#include <stdexcept>

#include "engine/animation/Animator.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "player/humanoid/ModelHelper.h"

namespace Vontra::Zan::Mission::Common {

namespace {

constexpr double StandUpTransitionTime = 0.1;    // s, in which he still lies as he lay
constexpr double BlendTime = 0.5;                // s, after that
constexpr float MinVelocityForStandUp = 0.1f;    // m/s
constexpr double MinTimeInRagdollState = 1;      // s
constexpr double StandUpAnimationLength = 1.25;  // s
constexpr HumanBone BonesForCheckVelocity[] = {HumanBone::Chest, HumanBone::Hips, HumanBone::LeftUpperLeg,
                                               HumanBone::RightUpperLeg};

Vec3 PlaceOf(ModelHelper& helper, HumanBone bone) { return helper.GetBoneTransform(bone)->Pose().Position(); }

}  // namespace

BaseRagdollController::BaseRagdollController(Animator& animator, Object& rootTransform, ModelHelper& modelHelper,
                                             LayerMask groundedLayerMask)
    : controlledAnimator(&animator), rootTransform(&rootTransform), helper(&modelHelper), layerMask(groundedLayerMask) {
    knockdownTime = Now();
    for (const HumanBone bone : BonesForCheckVelocity) {
        Object* const object = modelHelper.GetBoneTransform(bone);
        Body* const body = object ? FindComponent<Body>(*object) : nullptr;
        if (!body) throw std::runtime_error("Not found rigidbody on ragdoll bone '" + ToText(bone) + "'.");
        bodiesForCheckVelocity.emplace_back(body);
    }
    SwitchBodies(true);
}

double BaseRagdollController::Now() const { return rootTransform->GetWorld().GetTime().Now(); }

/// While he lies, his bones are bodies; else the animator has them.
void BaseRagdollController::SwitchBodies(bool areOn) {
    controlledAnimator->SetEnabled(!areOn);
    for (const BodyBone& bone : helper->BodyBones()) {
        for (Component* const each : bone.Transform->Components()) {
            if (dynamic_cast<Body*>(each) || dynamic_cast<Collider*>(each)) each->SetEnabled(areOn);
        }
    }
}

void BaseRagdollController::SetStandUpState(bool standUp) {
    if (standUp != (currentState == RagdollState::Ragdoll)) return;
    if (!standUp) {
        controlledAnimator->SetTrigger("Reset");
        currentState = RagdollState::Ragdoll;
        knockdownTime = Now();
        slides = attempts = 0;
        return SwitchBodies(true);
    }
    standUpStartTime = Now();
    lying.clear();
    for (const BodyBone& bone : helper->BodyBones()) {
        const Transform& pose = bone.Transform->Pose();
        const bool isHips = bone.BoneType == HumanBone::Hips;
        lying.push_back({bone.Transform, isHips ? pose.Position() : pose.LocalPosition(),
                         isHips ? pose.Rotation() : pose.LocalRotation()});
    }
    headPosition = PlaceOf(*helper, HumanBone::Head);
    hipsPosition = PlaceOf(*helper, HumanBone::Hips);
    const float lowest = LowestPoint();
    const bool liesOnChest = helper->GetBoneTransform(HumanBone::Hips)->Pose().Forward().y <= 0;
    currentState = RagdollState::BlendToAnim;
    SwitchBodies(false);
    controlledAnimator->SetBool("StandUpFromChest", liesOnChest);
    controlledAnimator->SetTrigger("StandUp");
    PlaceRoot();
    depth = Max(0, rootTransform->Pose().Position().y - lowest);
    MixPose(1);  // his bones have come along with the root
}

void BaseRagdollController::ProcessUpdate() {
    if (currentState == RagdollState::Ragdoll && IsLyingStill() && AdditionalStandUpCondition()) {
        constexpr int MostSlides = 3, MostAttempts = 2;  // walls may hold him there
        const Vec3 way = slides < MostSlides ? WayOffSaddle() : Vec3();
        if (way != Vec3()) {
            ++slides;
            for (const Ref<Body>& body : bodiesForCheckVelocity) body->AddForce(way, ForceMode::VelocityChange);
            knockdownTime = Now();
        } else if (HasHeadroom() || attempts == MostAttempts) {
            SetStandUpState(true);
        } else {
            ++attempts;
            knockdownTime = Now();
            OnFailWakeupAttempt();
        }
    }
    if (currentState != RagdollState::Ragdoll && IsRunOver()) return SetStandUpState(false);
    if (currentState == RagdollState::Anim && Now() - enterInAnimStateTime > StandUpAnimationLength) EndStandUp();
}

bool BaseRagdollController::IsLyingStill() const {
    constexpr double Patience = 5;     // s
    constexpr float Trembling = 2.5f;  // m/s, for ever, where he is jammed between things
    const double lain = Now() - knockdownTime;
    if (lain < MinTimeInRagdollState) return false;
    const float fastest = lain < Patience ? MinVelocityForStandUp : Trembling;
    for (const Ref<Body>& body : bodiesForCheckVelocity) {
        if (body->Velocity().Length() > fastest) return false;
    }
    constexpr float GroundCheckRayLength = 1.5f;  // m
    const Queries& queries = rootTransform->GetWorld().Get<Physics>();
    for (const Queries::Hit& hit : queries.RaycastAll({PlaceOf(*helper, HumanBone::Hips), -Vec3::Up()},
                                                      GroundCheckRayLength, Triggers::Ignored, 5)) {
        if (!hit.collider->Owner().IsUnder(*rootTransform)) return true;
    }
    return false;
}

/// m/s, to the side on which his head hangs, if he lies across a motorbike: nobody stands up on that. Else zero.
Vec3 BaseRagdollController::WayOffSaddle() const {
    constexpr float Above = 0.3f, Down = 3, Beside = 0.5f, Lower = 0.4f;  // m
    constexpr float Push = 3.5f;                                          // m/s
    const Queries& queries = rootTransform->GetWorld().Get<Physics>();
    const auto floorAt = [&](Vec3 place) {
        return queries.Raycast({place + Vec3::Up() * Above, -Vec3::Up()}, Down, {layerMask, Triggers::Ignored});
    };
    const Vec3 hips = PlaceOf(*helper, HumanBone::Hips);
    const auto floor = floorAt(hips);
    if (!floor || !floor->body) return {};
    const Vec3 right = floor->body->Pose().Right().Flat().Normalized();
    for (const Vec3 side : {right, -right}) {
        const auto beside = floorAt(hips + side * Beside);
        if (beside && beside->point.y > floor->point.y - Lower) return {};
    }
    return right * (Dot(PlaceOf(*helper, HumanBone::Head) - hips, right) < 0 ? -Push : Push);
}

bool BaseRagdollController::HasHeadroom() const {
    constexpr Vec3 BoxCastSize(0.2f, 0.1f, 0.1f);  // m, half of it
    constexpr float BoxCastLength = 2;             // m
    const Transform& hips = helper->GetBoneTransform(HumanBone::Hips)->Pose();
    const Queries& queries = rootTransform->GetWorld().Get<Physics>();
    for (const Queries::Hit& hit :
         queries.CastAll(Box{hips.Position() + Vec3(0, 0.2f, 0), BoxCastSize, hips.Rotation()}, Vec3::Up(),
                         BoxCastLength, {layerMask, Triggers::Ignored}, 15)) {
        if (!hit.collider->Owner().IsUnder(*rootTransform)) return false;
    }
    return true;
}

/// Nothing can push him while he gets up: a tank would drive on until he stood inside it.
bool BaseRagdollController::IsRunOver() const {
    constexpr float Radius = 0.25f, Low = 0.5f, High = 1.2f;  // m
    constexpr float Drives = 0.5f, Heavy = 100;               // m/s, kg
    const Vec3 feet = rootTransform->Pose().Position();
    const Queries& queries = rootTransform->GetWorld().Get<Physics>();
    const auto touched = queries.Overlap(Capsule{feet + Vec3(0, Low, 0), feet + Vec3(0, High, 0), Radius},
                                         Queries::Filter(Triggers::Ignored).Except(*rootTransform));
    return std::ranges::any_of(touched, [&](const Collider* each) {
        const Body* const body = each->GetBody();
        return body && body->Mass() > Heavy && body->Velocity().Length() > Drives;
    });
}

void BaseRagdollController::ProcessLateUpdate() {
    if (currentState != RagdollState::BlendToAnim) return;
    const double passed = Now() - standUpStartTime - StandUpTransitionTime;
    if (passed <= 0) PlaceRoot();
    const float share = Clamp01(1 - static_cast<float>(passed / BlendTime));
    MixPose(share);
    if (share > 0) return;
    rootTransform->Pose().SetRotation(Quat::Euler(0, rootTransform->Pose().Rotation().EulerAngles().y, 0));
    controlledAnimator->ResetTrigger("StandUp");
    enterInAnimStateTime = Now();
    currentState = RagdollState::Anim;
}

/// On the ground below him, and so that the movement begins with its head where his is.
void BaseRagdollController::PlaceRoot() {
    constexpr float RayCastLength = 5;  // m
    const Queries& queries = rootTransform->GetWorld().Get<Physics>();
    const auto floor =
        queries.Raycast({hipsPosition + Vec3::Up(), -Vec3::Up()}, RayCastLength, {layerMask, Triggers::Ignored});
    const Vec3 ground = floor ? floor->point : hipsPosition;
    const Vec3 feet = (PlaceOf(*helper, HumanBone::LeftFoot) + PlaceOf(*helper, HumanBone::RightFoot)) / 2;
    const Vec3 animated = (PlaceOf(*helper, HumanBone::Head) - feet).Flat().Normalized();
    const Vec3 asHeLay = (headPosition - ground).Flat().Normalized();
    const float turn = SignedAngle(animated, asHeLay, Vec3::Up());
    Transform& root = rootTransform->Pose();
    root.SetPose(ground, Quat::AngleAxis(turn, Vec3::Up()) * root.Rotation());
}

void BaseRagdollController::MixPose(float share) {
    for (size_t i = 0; i < lying.size(); ++i) {
        const LyingBone& bone = lying[i];
        Transform& pose = bone.object->Pose();
        if (i == 0) {
            pose.SetPose(Lerp(pose.Position(), bone.position, share), Slerp(pose.Rotation(), bone.rotation, share));
        } else {
            pose.SetLocalRotation(Slerp(pose.LocalRotation(), bone.rotation, share));
        }
    }
    // Two poses may both lie on the ground, and one between them go through it.
    const float sunk = rootTransform->Pose().Position().y - depth * share - LowestPoint();
    if (sunk > 0) lying[0].object->Pose().SetPosition(lying[0].object->Pose().Position() + Vec3(0, sunk, 0));
}

float BaseRagdollController::LowestPoint() const {
    float lowest = PlaceOf(*helper, HumanBone::Hips).y;
    for (const Avatar::Touch& touch : controlledAnimator->GetAvatar()->touches) {
        lowest = Min(lowest, helper->GetBoneTransform(touch.bone)->Pose().ToWorld().Point(touch.place).y);
    }
    return lowest;
}

}  // namespace Vontra::Zan::Mission::Common
