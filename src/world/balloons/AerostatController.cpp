#include "world/balloons/AerostatController.h"

#include "engine/math/Scalar.h"
#include "engine/objects/Time.h"

namespace Vontra::Zan::Mission::Aerostat {

namespace {

constexpr Body::Damping InTheAir{1, 1};

}  // namespace

AerostatController::AerostatController(Ballon& ballon, AerostatPower power) : ballon(&ballon), power(power) {
    ballon.FillBallon();
    ballon.LiftForce *= power.lift;
}
AerostatController::~AerostatController() {
    Release(target);
    ReleaseFollowers();
}

AerostatController::Braked AerostatController::Brake(Body& body) {
    const Braked braked{&body, body.GetDamping()};
    body.SetDamping(InTheAir);
    return braked;
}
void AerostatController::Release(const Braked& braked) {
    if (braked.body) braked.body->SetDamping(braked.own);
}
void AerostatController::ReleaseFollowers() {
    for (const Braked& each : std::exchange(additionalFollowObjects, {})) Release(each);
}

void AerostatController::Attach(Body& attachTarget, Vec3 attachPoint) {
    Release(target);
    target = Brake(attachTarget);
    localAttachPoint = attachPoint;
    ballon->HoldOn(attachTarget.Owner(), attachPoint);
    followPoint = attachTarget.Pose().ToWorld().Point(attachPoint);
    isFollow = false;
}
void AerostatController::SetAdditionalFollowObjects(const std::vector<Body*>& objects) {
    ReleaseFollowers();
    for (Body* const body : objects) additionalFollowObjects.push_back(Brake(*body));
}

void AerostatController::MoveToPoint(Vec3 point) {
    followPoint = point;
    SetHeight(point.y);
    isFollow = true;
}
AerostatAttachPoint AerostatController::GetAttachPoint() const {
    return {target.body ? &target.body->Owner() : nullptr, localAttachPoint};
}

void AerostatController::ProceedFixedUpdate() {
    if (!ballon || !target.body) return;
    target.body->SetDamping(InTheAir);  // who drives a car sets it in each step
    const Vec3 hook = target.body->Pose().ToWorld().Point(localAttachPoint);
    ballon->Hover();
    timer += Time::Step;
    if (timer < ballon->BlowAnimationTime()) return;
    Tow(hook);
    Lift(hook);
}

void AerostatController::Lift(Vec3 hook) {
    const float missing = ballon->LiftHeight - target.body->Pose().Position().y;  // m
    const float change = ballon->Acceleration * Time::Step * power.lift;
    ballon->LiftForce = Max(ballon->LiftForce + (missing > 0 ? change : -change), 0);
    const float scale = missing > 0 ? Max(missing, 1) : 1;
    target.body->AddForceAt({0, ballon->LiftForce * scale, 0}, hook, ForceMode::Acceleration);
}

void AerostatController::Tow(Vec3 hook) {
    constexpr float FollowDistance = 1;  // m
    const Vec3 way = (followPoint - hook).Flat();
    if (!isFollow || way.Length() <= FollowDistance) return;
    const Vec3 change = way * (Time::Step * power.follow);
    target.body->AddForceAt(change, hook, ForceMode::VelocityChange);
    for (const Braked& each : additionalFollowObjects) {
        if (each.body) each.body->AddForceAt(change, hook, ForceMode::VelocityChange);
    }
}

}  // namespace Vontra::Zan::Mission::Aerostat
