#include "engine/render/camera/StageCamera.h"

#include "engine/render/Stage.h"

namespace engine {

StageCamera::StageCamera(Stage& stage) : Member(stage.cameras) {}

bool StageCamera::Rests(double now) {
    constexpr double soon = 1 / 45.0;  // s
    if (isLazy && lastTarget == target && now > lastPicture && now - lastPicture < soon) return true;
    lastTarget = target;
    lastPicture = now;
    return false;
}

}  // namespace engine
