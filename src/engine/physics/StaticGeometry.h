#pragma once

#include "engine/navigation/NavGeometry.h"

namespace engine {

class Scene;

/// What people can walk on and have to walk round: the scene's colliders that have no body and are no triggers.
NavGeometry StaticGeometry(const Scene& scene);

}  // namespace engine
