#pragma once

#include "engine/physics/PhysicsSettings.h"

namespace engine {

/// Which layers collide with which.
class CollisionMatrix {
public:
    explicit CollisionMatrix(const std::vector<LayersApart>& apart);

    bool Collide(int layer, int otherLayer) const { return collides[layer & 31].Has(otherLayer); }
    /// What lies there bumps into nothing.
    LayerMask OnlyForQueries() const { return onlyForQueries; }

private:
    LayerMask collides[32];
    LayerMask onlyForQueries;
};

}  // namespace engine
