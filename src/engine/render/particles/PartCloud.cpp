/*
 * Constructs a cloud as a member of its stage's clouds.
 */
#include "engine/render/particles/PartCloud.h"

#include "engine/render/Stage.h"

namespace engine {

PartCloud::PartCloud(Stage& stage) : Member(stage.clouds) {}

}  // namespace engine
