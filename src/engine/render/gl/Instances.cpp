#include "engine/render/gl/Instances.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <cstddef>

namespace engine::gl {

namespace {

const void* Offset(size_t bytes) { return reinterpret_cast<const void*>(bytes); }

}  // namespace

Instances::Instances(const Shapes& shapes, size_t size, std::initializer_list<Piece> pieces)
    : shapes(shapes), size(size), copies(size) {
    using Vertex = ShapeMeshes::Vertex;
    glGenVertexArrays(1, &layout);
    glBindVertexArray(layout);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, shapes.Indices().Id());
    glBindBuffer(GL_ARRAY_BUFFER, shapes.Vertices().Id());
    glEnableVertexAttribArray(0);
    glVertexAttribPointer(0, 4, GL_FLOAT, GL_FALSE, sizeof(Vertex), nullptr);
    glEnableVertexAttribArray(1);
    glVertexAttribPointer(1, 3, GL_FLOAT, GL_FALSE, sizeof(Vertex), Offset(offsetof(Vertex, outward)));
    glBindBuffer(GL_ARRAY_BUFFER, copies.Id());
    for (const Piece& piece : pieces) {
        const bool bytes = piece.floats == 0;
        glEnableVertexAttribArray(piece.location);
        glVertexAttribPointer(piece.location, bytes ? 4 : piece.floats, bytes ? GL_UNSIGNED_BYTE : GL_FLOAT, bytes,
                              static_cast<GLsizei>(size), Offset(piece.offset));
        glVertexAttribDivisor(piece.location, 1);
    }
    glBindVertexArray(0);
}

Instances::~Instances() { glDeleteVertexArrays(1, &layout); }

void Instances::Draw(PartMesh mesh, const void* data, size_t count) {
    const ShapeMeshes::Range range = shapes.RangeOf(mesh);
    const void* const indices = Offset(range.first * sizeof(uint16_t));
    glBindVertexArray(layout);
    for (size_t drawn = 0; drawn < count; drawn += Stream::Most) {
        const size_t part = std::min(count - drawn, Stream::Most);
        const auto first = static_cast<GLuint>(copies.Add(static_cast<const char*>(data) + drawn * size, part));
        const auto copiesNow = static_cast<GLsizei>(part);
        if (copies.IsShared()) {
            glDrawElementsInstancedBaseInstance(GL_TRIANGLES, range.count, GL_UNSIGNED_SHORT, indices, copiesNow,
                                                first);
        } else {
            glDrawElementsInstanced(GL_TRIANGLES, range.count, GL_UNSIGNED_SHORT, indices, copiesNow);
        }
    }
    glBindVertexArray(0);
}

}  // namespace engine::gl
