#pragma once

#include <initializer_list>
#include <vector>

#include "engine/render/gl/Shapes.h"
#include "engine/render/gl/Stream.h"

namespace engine::gl {

/// Draws many copies of one shape at once, each with data of its own.
class Instances {
public:
    /// Where a shader finds a piece of that data: up to four floats, or four bytes from 0 to 1.
    struct Piece {
        int location;
        int floats;     ///< 0: bytes
        size_t offset;  ///< bytes
    };

    /// Locations 0 and 1 are the shape's corner and outward direction.
    Instances(const Shapes& shapes, size_t size, std::initializer_list<Piece> pieces);
    ~Instances();
    Instances(const Instances&) = delete;

    /// Call it before the first Draw of each picture.
    void PictureBegins() { copies.PictureBegins(); }
    /// With a program in use.
    template <class T>
    void Draw(PartMesh mesh, const std::vector<T>& copies) {
        Draw(mesh, copies.data(), copies.size());
    }

private:
    void Draw(PartMesh mesh, const void* data, size_t count);

    const Shapes& shapes;
    const size_t size;  // of a copy's data
    Stream copies;
    unsigned layout = 0;
};

}  // namespace engine::gl
