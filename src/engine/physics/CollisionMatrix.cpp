/*
 * Works out for each of the 32 layers what it collides with, from pairs of masks that are to pass
 * through each other.
 */
#include "engine/physics/CollisionMatrix.h"

namespace engine {

CollisionMatrix::CollisionMatrix(const std::vector<LayersApart>& apart) {
    for (int layer = 0; layer < 32; ++layer) {
        LayerMask passes;
        for (const LayersApart& each : apart) {
            if (each.these.Has(layer)) passes = passes | each.those;
            // Entered from both sides, so Collide answers the same either way round.
            if (each.those.Has(layer)) passes = passes | each.these;
        }
        collides[layer] = ~passes;
        if (passes == LayerMask::All()) onlyForQueries = onlyForQueries | LayerMask{layer};
    }
}

}  // namespace engine
