#pragma once

#include "engine/base/Tracked.h"
#include "engine/navigation/NavGeometry.h"
#include "engine/physics/LayerMask.h"

namespace engine {

class Collider;
class Scene;

/// What people can walk on and have to walk round: the scene's colliders on these layers that have no body and are no
/// triggers.
std::vector<Ref<const Collider>> StaticColliders(const Scene& scene, LayerMask layers = LayerMask::Visible());
void AddGeometry(const Collider& collider, NavGeometry& geometry);
/// Of all of them.
NavGeometry StaticGeometry(const Scene& scene, LayerMask layers = LayerMask::Visible());

}  // namespace engine
