#include "engine/render/parts/ShapeMeshes.h"

#include <cmath>

#include "engine/math/Scalar.h"
#include "engine/math/Vec3.h"

namespace engine {

namespace {

/// Adds one solid to the buffers. Triangles are turned so that their front looks away from the middle.
class Builder {
public:
    Builder(ShapeMeshes& meshes, PartMesh mesh) : meshes(meshes), range(meshes.ranges[static_cast<int>(mesh)]) {
        range.first = static_cast<int>(meshes.indices.size());
    }
    ~Builder() { range.count = static_cast<int>(meshes.indices.size()) - range.first; }

    int Add(Vec3 corner, Vec3 outward, bool ball = false) {
        meshes.vertices.push_back(
            {{corner.x, corner.y, corner.z, ball ? 1.0f : 0.0f}, {outward.x, outward.y, outward.z}});
        return static_cast<int>(meshes.vertices.size()) - 1;
    }
    void Triangle(int a, int b, int c) {
        const Vec3 normal = Cross(Solid(b) - Solid(a), Solid(c) - Solid(a));
        if (normal.SquaredLength() < 1e-12f) return;
        if (Dot(normal, Solid(a) + Solid(b) + Solid(c)) < 0) std::swap(b, c);
        for (const int index : {a, b, c}) meshes.indices.push_back(static_cast<uint16_t>(index));
    }
    /// a and b on one side, c and d beside them on the other.
    void Quad(int a, int b, int c, int d) {
        Triangle(a, b, c);
        Triangle(b, d, c);
    }

private:
    /// Where a vertex is on a solid with edges rounded by a tenth.
    Vec3 Solid(int index) const {
        const ShapeMeshes::Vertex& vertex = meshes.vertices[index];
        return Vec3(vertex.corner[0], vertex.corner[1], vertex.corner[2]) +
               Vec3(vertex.outward[0], vertex.outward[1], vertex.outward[2]) * 0.1f;
    }

    ShapeMeshes& meshes;
    ShapeMeshes::Range& range;
};

Vec3 Corner(int index) { return {index & 1 ? 1.0f : -1.0f, index & 2 ? 1.0f : -1.0f, index & 4 ? 1.0f : -1.0f}; }

/// Three vertices in each corner, one a face.
struct BoxCorners {
    int first;
    int At(int corner, int axis) const { return first + corner * 3 + axis; }
};

BoxCorners AddBoxFaces(Builder& builder) {
    BoxCorners corners{};
    for (int corner = 0; corner < 8; ++corner) {
        const Vec3 at = Corner(corner);
        const Vec3 outward[] = {{at.x, 0, 0}, {0, at.y, 0}, {0, 0, at.z}};
        for (int axis = 0; axis < 3; ++axis) {
            const int index = builder.Add(at, outward[axis]);
            if (corner == 0 && axis == 0) corners.first = index;
        }
    }
    for (int axis = 0; axis < 3; ++axis) {
        const int across = 1 << (axis + 1) % 3, along = 1 << (axis + 2) % 3;
        for (const int side : {0, 1 << axis}) {
            builder.Quad(corners.At(side, axis), corners.At(side + across, axis), corners.At(side + along, axis),
                         corners.At(side + across + along, axis));
        }
    }
    return corners;
}

void AddPlainBox(ShapeMeshes& meshes, PartMesh mesh) {
    Builder builder(meshes, mesh);
    AddBoxFaces(builder);
}

/// The sides that look along the first axes.
void AddHalfBox(ShapeMeshes& meshes, PartMesh mesh, int axes = 3) {
    Builder builder(meshes, mesh);
    for (int axis = 0; axis < axes; ++axis) {
        const int across = 1 << (axis + 1) % 3, along = 1 << (axis + 2) % 3, side = 1 << axis;
        const Vec3 outward(axis == 0, axis == 1, axis == 2);
        int corners[4];
        for (int i = 0; i < 4; ++i)
            corners[i] = builder.Add(Corner(side + (i & 1 ? across : 0) + (i & 2 ? along : 0)), outward);
        builder.Quad(corners[0], corners[1], corners[2], corners[3]);
    }
}

/// Flat strips between the faces, and a triangle in each corner.
void AddEdgedBox(ShapeMeshes& meshes) {
    Builder builder(meshes, PartMesh::BoxEdged);
    const BoxCorners corners = AddBoxFaces(builder);
    for (int axis = 0; axis < 3; ++axis) {
        const int one = (axis + 1) % 3, other = (axis + 2) % 3;
        for (int edge = 0; edge < 4; ++edge) {
            const int start = (edge & 1 ? 1 << one : 0) + (edge & 2 ? 1 << other : 0), end = start + (1 << axis);
            builder.Quad(corners.At(start, one), corners.At(end, one), corners.At(start, other),
                         corners.At(end, other));
        }
    }
    for (int corner = 0; corner < 8; ++corner) {
        builder.Triangle(corners.At(corner, 0), corners.At(corner, 1), corners.At(corner, 2));
    }
}

/// Each corner is an eighth of a ball; faces and edges lie between them.
void AddRoundBox(ShapeMeshes& meshes) {
    constexpr int Steps = 2;  // along an eighth of a ball
    Builder builder(meshes, PartMesh::BoxRound);
    int grid[8][Steps + 1][Steps + 1];
    for (int corner = 0; corner < 8; ++corner) {
        const Vec3 at = Corner(corner);
        for (int i = 0; i <= Steps; ++i) {
            const float height = Pi / 2 * static_cast<float>(i) / Steps;
            for (int j = 0; j <= Steps; ++j) {
                const float turn = Pi / 2 * static_cast<float>(j) / Steps;
                const Vec3 out(std::cos(height) * std::cos(turn), std::sin(height), std::cos(height) * std::sin(turn));
                grid[corner][i][j] = builder.Add(at, out * at);
            }
        }
        for (int i = 0; i < Steps; ++i) {
            for (int j = 0; j < Steps; ++j) {
                builder.Quad(grid[corner][i][j], grid[corner][i + 1][j], grid[corner][i][j + 1],
                             grid[corner][i + 1][j + 1]);
            }
        }
    }
    for (int corner = 0; corner < 8; ++corner) {
        for (int i = 0; i < Steps; ++i) {  // edges, each from the corner on its lower side
            if (!(corner & 1))
                builder.Quad(grid[corner][i][Steps], grid[corner][i + 1][Steps], grid[corner | 1][i][Steps],
                             grid[corner | 1][i + 1][Steps]);
            if (!(corner & 4))
                builder.Quad(grid[corner][i][0], grid[corner][i + 1][0], grid[corner | 4][i][0],
                             grid[corner | 4][i + 1][0]);
            if (!(corner & 2))
                builder.Quad(grid[corner][0][i], grid[corner][0][i + 1], grid[corner | 2][0][i],
                             grid[corner | 2][0][i + 1]);
        }
    }
    for (const int side : {0, 1}) {
        builder.Quad(grid[side][0][0], grid[side | 2][0][0], grid[side | 4][0][0], grid[side | 6][0][0]);
        builder.Quad(grid[side * 2][Steps][0], grid[side * 2 | 1][Steps][0], grid[side * 2 | 4][Steps][0],
                     grid[side * 2 | 5][Steps][0]);
        builder.Quad(grid[side * 4][0][Steps], grid[side * 4 | 1][0][Steps], grid[side * 4 | 2][0][Steps],
                     grid[side * 4 | 3][0][Steps]);
    }
}

void AddCylinder(ShapeMeshes& meshes, PartMesh mesh, int sides, int steps) {
    Builder builder(meshes, mesh);
    std::vector<int> rings;  // for each side and end: from the wall over the rounding to the lid
    const auto at = [&](int side, int end, int step) { return rings[((side % sides) * 2 + end) * (steps + 1) + step]; };
    for (int side = 0; side < sides; ++side) {
        const float turn = 2 * Pi * static_cast<float>(side) / static_cast<float>(sides);
        const Vec3 wall(std::cos(turn), 0, std::sin(turn));
        for (const float end : {-1.0f, 1.0f}) {
            for (int step = 0; step <= steps; ++step) {
                const float rise = Pi / 2 * static_cast<float>(step) / static_cast<float>(steps);
                rings.push_back(
                    builder.Add(wall + Vec3(0, end, 0), wall * std::cos(rise) + Vec3(0, end * std::sin(rise), 0)));
            }
        }
    }
    for (int side = 0; side < sides; ++side) {
        builder.Quad(at(side, 0, 0), at(side, 1, 0), at(side + 1, 0, 0), at(side + 1, 1, 0));
        for (const int end : {0, 1}) {
            if (side > 0 && side < sides - 1)
                builder.Triangle(at(0, end, steps), at(side, end, steps), at(side + 1, end, steps));
            if (mesh == PartMesh::CylinderPlain || mesh == PartMesh::CylinderFar) continue;
            for (int step = 0; step < steps; ++step) {
                builder.Quad(at(side, end, step), at(side, end, step + 1), at(side + 1, end, step),
                             at(side + 1, end, step + 1));
            }
        }
    }
}

void AddBall(ShapeMeshes& meshes, PartMesh mesh, int sides) {
    Builder builder(meshes, mesh);
    const int rows = sides / 2;
    std::vector<int> grid;
    for (int row = 0; row <= rows; ++row) {
        const float height = Pi * (static_cast<float>(row) / static_cast<float>(rows) - 0.5f);
        for (int side = 0; side <= sides; ++side) {
            const float turn = 2 * Pi * static_cast<float>(side) / static_cast<float>(sides);
            const Vec3 out(std::cos(height) * std::cos(turn), std::sin(height), std::cos(height) * std::sin(turn));
            grid.push_back(builder.Add(out, out, true));
        }
    }
    for (int row = 0; row < rows; ++row) {
        for (int side = 0; side < sides; ++side) {
            const int a = row * (sides + 1) + side, b = a + sides + 1;
            builder.Quad(grid[a], grid[b], grid[a + 1], grid[b + 1]);
        }
    }
}

void AddPlate(ShapeMeshes& meshes, PartMesh mesh) {
    Builder builder(meshes, mesh);
    int corners[4];
    for (int i = 0; i < 4; ++i) corners[i] = builder.Add({i & 1 ? 1.0f : -1.0f, 0, i & 2 ? 1.0f : -1.0f}, Vec3::Up());
    builder.Quad(corners[0], corners[1], corners[2], corners[3]);
}

}  // namespace

ShapeMeshes::ShapeMeshes() {
    AddPlainBox(*this, PartMesh::BoxHuge);
    AddPlainBox(*this, PartMesh::BoxFar);
    AddPlainBox(*this, PartMesh::BoxPlain);
    AddHalfBox(*this, PartMesh::BoxFarHalf);
    AddHalfBox(*this, PartMesh::BoxFarFace, 1);
    AddHalfBox(*this, PartMesh::BoxPlainHalf);
    AddPlainBox(*this, PartMesh::Wall);
    AddEdgedBox(*this);
    AddRoundBox(*this);
    AddCylinder(*this, PartMesh::CylinderFar, 6, 1);
    AddCylinder(*this, PartMesh::CylinderPlain, 8, 1);
    AddCylinder(*this, PartMesh::CylinderEdged, 12, 1);
    AddCylinder(*this, PartMesh::CylinderRound, 24, 2);
    AddBall(*this, PartMesh::BallFar, 6);
    AddBall(*this, PartMesh::BallPlain, 12);
    AddBall(*this, PartMesh::BallRound, 24);
    AddPlate(*this, PartMesh::Plate);
    AddPlate(*this, PartMesh::Water);
}

}  // namespace engine
