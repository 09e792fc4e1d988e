#pragma once

#include "engine/animation/Avatar.h"
#include "engine/animation/HumanPose.h"
#include "engine/render/models/ModelInstance.h"

namespace engine {

/// Shows a figure in a pose without an object for each bone.
void SetPose(ModelInstance& figure, const Matrix& place, const HumanPose& pose, const Avatar& avatar);

}  // namespace engine
