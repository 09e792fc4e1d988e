#pragma once

#include "combat/camera/CameraPosture.h"
#include "combat/camera/CameraRayResult.h"
#include "combat/camera/IAimAssistTargets.h"
#include "core/container/Inject.h"

namespace Vontra::Zan::Mission::Camera {

struct CameraLook;

/// Keeps the crosshair on an enemy on whom it rests, and turns it to someone who was tapped.
class AimAssistController {
public:
    void ClickedOnScreen(const CameraRayResult& focus);
    /// Every physics step: what lies under the crosshair now.
    void ProcessCameraFocus(const CameraRayResult& focus, const CameraPosture& camera);
    void CorrectLook(CameraLook& look, const CameraPosture& camera, float deltaTime);
    void BreakLocking();

private:
    static constexpr int Nobody = CameraRayResult::Nobody;

    bool IsTarget(int id) const;

    InjectAll<IAimAssistTargets> targets;

    int lockTargetID = Nobody;
    Vec3 dirToLockTarget, lastDirToLockTarget;  // when the last correction was made, and now; zero: not known

    int tapTargetID = Nobody;
    Vec3 tapPoint;
    float sinceTap = 0;  // s
};

}  // namespace Vontra::Zan::Mission::Camera
