#pragma once

#include "engine/render/StageCamera.h"
#include "engine/render/ModelInstance.h"
#include "engine/render/Sky.h"

namespace engine {

/// Everything that can be seen, kept from frame to frame. Works without a renderer: then nobody looks.
class Stage {
public:
    Sky sky;
    Roster<StageCamera> cameras;
    Roster<ModelInstance> models;
};

}  // namespace engine
