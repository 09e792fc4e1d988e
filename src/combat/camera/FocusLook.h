#pragma once

#include "combat/camera/CameraFocusParameters.h"
#include "combat/camera/CameraPosture.h"

namespace Vontra::Zan::Mission::Camera {

/// A look that the game takes for the player: to something, a while there, and back if it was asked for.
class FocusLook {
public:
    void Start(const CameraFocusParameters& wanted, Vec3 cameraForward) {
        parameters = wanted;
        startFocusDirection = cameraForward;
        time = 0;
        isFocusProcessed = true;
    }
    bool IsFocusProcessed() const { return isFocusProcessed; }
    /// What he does with his hands meanwhile.
    void Notice(Vec2 input) { isFocusProcessed &= !parameters.IsOffer || input == Vec2(); }
    /// How the view is to turn in this step: x down, y to the right, in degrees.
    Vec2 GetTurn(const CameraPosture& camera, float deltaTime);

private:
    static constexpr float FocusReturnTime = 0.5f;  // s

    CameraFocusParameters parameters;
    Vec3 startFocusDirection;
    float time = 0;  // s
    bool isFocusProcessed = false;
};

}  // namespace Vontra::Zan::Mission::Camera
