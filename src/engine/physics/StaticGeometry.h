#pragma once

#include "engine/navigation/NavGeometry.h"
#include "engine/physics/LayerMask.h"

namespace engine {

class Scene;

/// What people can walk on and have to walk round: the scene's colliders on these layers that have no body and are no
/// triggers.
NavGeometry StaticGeometry(const Scene& scene, LayerMask layers = LayerMask::Visible());

}  // namespace engine
