#pragma once

#include <vector>

#include "engine/physics/bullet/Actor.h"

namespace engine::bullet {

/// How mass lies in a body whose colliders are all equally dense.
struct MassProperties {
    btTransform center = btTransform::getIdentity();  ///< with the main axes of inertia, seen from the body's object
    btVector3 inertia{1, 1, 1};                       ///< m², about these axes, for each kg
};

MassProperties Weigh(const std::vector<Fixture*>& fixtures);

}  // namespace engine::bullet
