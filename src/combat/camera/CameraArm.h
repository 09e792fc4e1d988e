#pragma once

#include "combat/camera/ICameraDummy.h"

namespace Vontra::Zan::Mission::Camera {

/// Holds the camera behind its target, and nearer whenever something would come between them: at once when it must,
/// gently when it can see it coming, and gently out again.
class CameraArm {
public:
    struct Hold {
        Vec3 body;        ///< a place in the target, at most a wall touches it
        Vec3 pivot;       ///< round which the camera turns, somewhere above it
        Quat rotation;    ///< of the view
        float distance;   ///< m, from the pivot back to the camera
        float right = 0;  ///< m, beside that, if it looks over his shoulder
    };

    /// The first step from now on finds it stretched.
    void Reset() { isNew = true; }
    /// Where the camera can be. It gets there in steps of its own, so that its way is the same at any frame rate.
    Vec3 Reach(const ICameraDummy& dummy, const Hold& hold, float deltaTime);

    /// As near to that place as it can be seen from the pivot.
    Vec3 NearestTo(Vec3 place, const ICameraDummy& dummy) const;

    /// As the last step has found it.
    Vec3 Pivot() const { return lastPivot; }

private:
    Vec3 Step(const ICameraDummy& dummy, const Hold& hold, float deltaTime);
    void SlideSideways(const ICameraDummy& dummy, Vec3 pivot, const Hold& hold, float deltaTime);
    void WatchMovement(Vec3 pivot, Quat rotation, float deltaTime);
    Vec3 LeanOut(const ICameraDummy& dummy, Vec3 place, const Hold& hold, float deltaTime);
    void Stretch(const ICameraDummy& dummy, Vec3 pivot, const Hold& hold, float free, float deltaTime);

    bool isNew = true;
    Hold lastHold{};
    float rightShare = 1, rightSpeed = 0;   // of the way to the side, and shares/s
    float shoulder = 1, shoulderSpeed = 0;  // over which it looks, from the left one, -1, to the right one, and 1/s
    float share = 1, speed = 0;             // of the arm's whole length

    // How target and view move.
    Vec3 lastPivot, pivotSpeed;  // m, m/s
    Vec3 lastAngles, turnSpeed;  // degrees, degrees/s
};

}  // namespace Vontra::Zan::Mission::Camera
