#pragma once

#include <vector>

#include "engine/math/Bounds.h"

namespace engine {

/// What walkers walk on and round: the static colliders of a location.
struct NavGeometry {
    /// A solid box: its top can be walked on, its inside can't.
    struct Box {
        Matrix place;  ///< of the box's centre
        Vec3 half;     ///< m, along its own axes
        int layer = 0;
    };
    std::vector<Box> boxes;
    /// Further surfaces on layer 0, three points a triangle, clockwise as seen from above.
    std::vector<Vec3> triangles;
    /// Boxes that come and go: see NavMesh::SetClosed.
    std::vector<Box> obstacles;
};

}  // namespace engine
