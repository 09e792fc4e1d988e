#pragma once

#include <cstdint>
#include <vector>

namespace engine {

/// The solids that all parts are drawn from, in several degrees of detail.
enum class PartMesh {
    BoxHuge,  // ground: fills much of the picture
    BoxFar,
    BoxFarHalf,  // the three sides that an eye can see, where the box is as wide above as below
    BoxFarFace,  // the largest one of a board too thin for the others to be seen
    CylinderFar,
    BallFar,  // the last of those that are a few pixels large
    BoxPlain,
    BoxPlainHalf,
    BoxEdged,
    BoxRound,
    CylinderPlain,
    CylinderEdged,
    CylinderRound,
    BallPlain,
    BallRound,
    Plate,
    Wall,
    Water,
};
inline constexpr int SolidMeshCount = static_cast<int>(PartMesh::Plate), MeshCount = SolidMeshCount + 3;

/// Their triangles, in one pair of buffers.
struct ShapeMeshes {
    /// See Part.vert.glsl.
    struct Vertex {
        float corner[4];
        float outward[3];
    };
    struct Range {
        int first = 0, count = 0;  ///< indices
    };

    ShapeMeshes();

    std::vector<Vertex> vertices;
    std::vector<uint16_t> indices;  ///< three a triangle
    Range ranges[MeshCount];
};

}  // namespace engine
