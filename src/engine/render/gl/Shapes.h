#pragma once

#include "engine/render/gl/Buffer.h"
#include "engine/render/parts/ShapeMeshes.h"

namespace engine::gl {

/// The meshes of all shapes on the graphics card.
class Shapes {
public:
    Shapes();

    const Buffer& Vertices() const { return vertices; }
    const Buffer& Indices() const { return indices; }
    ShapeMeshes::Range RangeOf(PartMesh mesh) const { return meshes.ranges[static_cast<int>(mesh)]; }

private:
    const ShapeMeshes meshes;
    Buffer vertices, indices;
};

}  // namespace engine::gl
