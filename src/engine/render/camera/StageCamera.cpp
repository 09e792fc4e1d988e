#include "engine/render/camera/StageCamera.h"

#include "engine/render/Stage.h"

namespace engine {

StageCamera::StageCamera(Stage& stage) : Member(stage.cameras) {}

}  // namespace engine
