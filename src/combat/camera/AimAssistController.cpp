#include "combat/camera/AimAssistController.h"

#include "combat/camera/TurnTowards.h"
#include "combat/camera/behaviour/ICameraBehaviour.h"
#include "engine/physics/Collider.h"

namespace Vontra::Zan::Mission::Camera {

namespace {

constexpr float MaxAngleDiffForAssist = 2;    // degrees
constexpr float LookToTapPointPeriod = 0.5f;  // s
constexpr float HeldInput = 0.4f;             // of the player's look round
constexpr float InputThatTearsLoose = 0.1f;

}  // namespace

bool AimAssistController::IsTarget(int id) const {
    for (const IAimAssistTargets& each : targets) {
        if (each.IsContainsID(id)) return !each.GiveWayToTapped() || tapTargetID == Nobody || tapTargetID == id;
    }
    return false;
}

void AimAssistController::ClickedOnScreen(const CameraRayResult& focus) {
    if (tapTargetID != Nobody || focus.HittedId == Nobody) return;
    for (const IAimAssistTargets& each : targets) {
        if (!each.IsContainsID(focus.HittedId)) continue;
        tapTargetID = focus.HittedId;
        tapPoint = focus.Point;
        sinceTap = 0;
    }
}

void AimAssistController::ProcessCameraFocus(const CameraRayResult& focus, const CameraPosture& camera) {
    if (focus.HittedId != lockTargetID) BreakLocking();
    if (focus.HittedId == Nobody || !IsTarget(focus.HittedId)) return BreakLocking();
    lockTargetID = focus.HittedId;
    lastDirToLockTarget = (focus.ObjectCollider->Pose().Position() - camera.position).Normalized();
    if (dirToLockTarget == Vec3()) dirToLockTarget = lastDirToLockTarget;
}

void AimAssistController::CorrectLook(CameraLook& look, const CameraPosture& camera, float deltaTime) {
    if (tapTargetID != Nobody) {
        sinceTap += deltaTime;
        if (sinceTap > LookToTapPointPeriod) {
            tapTargetID = Nobody;
        } else {
            look.input = {};
            look.turn = TurnTowards(camera.rotation, tapPoint - camera.position, sinceTap / LookToTapPointPeriod);
        }
    }
    if (lockTargetID == Nobody) return;
    look.input.x *= HeldInput;
    const float drift = SignedAngle(dirToLockTarget, lastDirToLockTarget, Vec3::Up());
    if (std::fabs(drift) > MaxAngleDiffForAssist) return;
    // Whoever turns hard doesn't want to be held: he starts anew from where the other is then.
    if (std::fabs(look.input.x) <= InputThatTearsLoose) look.turn.y += drift;
    dirToLockTarget = lastDirToLockTarget;
}

void AimAssistController::BreakLocking() {
    lockTargetID = Nobody;
    dirToLockTarget = lastDirToLockTarget = {};
}

}  // namespace Vontra::Zan::Mission::Camera
