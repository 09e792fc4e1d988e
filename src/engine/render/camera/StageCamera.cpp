#include "engine/render/camera/StageCamera.h"

#include "engine/render/Stage.h"

namespace engine {

StageCamera::StageCamera(Stage& stage) : Member(stage.cameras) {}

bool StageCamera::Rests(double now) {
    constexpr double Soon = 1 / 45.0;  // s
    if (isLazy && lastTarget == target && now > lastPicture && now - lastPicture < Soon) return true;
    lastTarget = target;
    lastPicture = now;
    return false;
}

}  // namespace engine
