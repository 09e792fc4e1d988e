#include "engine/render/gl/Shapes.h"

namespace engine::gl {

Shapes::Shapes() {
    vertices.Fill(meshes.vertices.data(), meshes.vertices.size() * sizeof(ShapeMeshes::Vertex));
    indices.Fill(meshes.indices.data(), meshes.indices.size() * sizeof(uint16_t));
}

}  // namespace engine::gl
