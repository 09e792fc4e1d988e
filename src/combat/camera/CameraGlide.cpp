#include "combat/camera/CameraGlide.h"

namespace Vontra::Zan::Mission::Camera {

CameraPicture CameraGlide::Proceed(const CameraPicture& wanted, Vec3 target, float deltaTime) {
    if (movesToMeasure > 0) {
        // The second time the target is surely the one of the new mode.
        if (--movesToMeasure == 0) last.posture.position += target - lastTarget;
        offset = last.posture.position - wanted.posture.position;
        turn = last.posture.rotation * wanted.posture.rotation.Inverse();
        widening = last.fieldOfView - wanted.fieldOfView;
        time = 0;
    } else {
        time = Min(time + deltaTime, Duration);
    }
    const float rest = 1 - SmoothStep(time / Duration);
    shown = true;
    lastTarget = target;
    return last = {{wanted.posture.position + offset * rest, Slerp(Quat(), turn, rest) * wanted.posture.rotation},
                   wanted.fieldOfView + widening * rest};
}

}  // namespace Vontra::Zan::Mission::Camera
