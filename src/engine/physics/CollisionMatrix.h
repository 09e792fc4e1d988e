#pragma once

#include "engine/physics/PhysicsSettings.h"

namespace engine {

/// Which layers collide with which.
class CollisionMatrix {
public:
    explicit CollisionMatrix(const std::vector<LayersApart>& apart);

    bool Collide(int layer, int otherLayer) const { return collides[layer & 31].Has(otherLayer); }
    bool MeetsAnything(int layer) const { return collides[layer & 31] != LayerMask(); }

private:
    LayerMask collides[32];
};

}  // namespace engine
