#include "combat/camera/FocusLook.h"

#include "combat/camera/TurnTowards.h"
#include "engine/objects/Object.h"

namespace Vontra::Zan::Mission::Camera {

namespace {

/// Which share of what is left belongs to the step from one moment to another, so that all of it takes `duration`.
float ShareOf(float from, float to, float duration) {
    if (to >= duration) return 1;
    const float before = SmoothStep(from / duration), after = SmoothStep(to / duration);
    return (after - before) / (1 - before);
}

}  // namespace

Vec2 FocusLook::GetTurn(const CameraPosture& camera, float deltaTime) {
    const float from = time, leave = parameters.TransferTime + parameters.FocusTime;
    time += deltaTime;
    if (from <= leave) {
        const Object* const target = parameters.Target.Get();
        const Vec3 direction = target ? target->Pose().Seen().origin - camera.position : parameters.TargetDirection;
        return TurnTowards(camera.rotation, direction, ShareOf(from, time, parameters.TransferTime));
    }
    if (parameters.ReturnDirectionAfterFocus && from <= leave + FocusReturnTime) {
        return TurnTowards(camera.rotation, startFocusDirection, ShareOf(from - leave, time - leave, FocusReturnTime));
    }
    isFocusProcessed = false;
    return {};
}

}  // namespace Vontra::Zan::Mission::Camera
