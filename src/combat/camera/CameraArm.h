#pragma once

#include "combat/camera/ICameraDummy.h"

namespace Vontra::Zan::Mission::Camera {

/// Holds the camera behind its target, and nearer whenever something would come between them: at once when it must,
/// gently when it can see it coming, and gently out again.
class CameraArm {
public:
    struct Hold {
        Vec3 body;        ///< a place in the target that is surely free
        Vec3 pivot;       ///< round which the camera turns, somewhere above it
        Quat rotation;    ///< of the view
        float distance;   ///< m, from the pivot back to the camera
        float right = 0;  ///< m, beside that
    };

    /// The first step from now on finds it stretched.
    void Reset() { isNew = true; }
    /// Where the camera can be.
    Vec3 Reach(const ICameraDummy& dummy, const Hold& hold, float deltaTime);

    /// As the last step has found it.
    Vec3 Pivot() const { return lastPivot; }

private:
    void SlideSideways(const ICameraDummy& dummy, Vec3 pivot, const Hold& hold, float deltaTime);
    float ShareAhead(const ICameraDummy& dummy, Vec3 pivot, const Hold& hold, float deltaTime) const;

    bool isNew = true;
    float rightShare = 1;  // of the way to the side
    float share = 1;       // of the arm's whole length
    float speed = 0;       // shares/s

    // In the last step.
    Vec3 lastPivot;
    Vec3 lastAngles;  // degrees
};

}  // namespace Vontra::Zan::Mission::Camera
