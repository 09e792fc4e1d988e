#pragma once

#include <vector>

#include "engine/navigation/NavMesh.h"

namespace engine {

using NavTileData = std::vector<unsigned char>;

/// Where a mesh's tiles lie; all are squares of the same size.
struct NavGrid {
    static constexpr int cellsPerTile = 96;
    Bounds bounds;
    float tileSize;  ///< m
    int columns, rows;

    NavGrid(const NavGeometry& geometry, float cell);
    /// Column and row of the tiles that a box touches: first and last, both included.
    struct Span {
        int firstColumn, lastColumn, firstRow, lastRow;
    };
    Span Touching(const Bounds& box, float margin) const;
};

Bounds BoundsOf(const NavGeometry::Box& box);

/// The part of the mesh in one square; empty where nobody can walk. Touches nothing but its arguments, so that tiles can
/// be built side by side.
NavTileData BuildNavTile(const NavGeometry& geometry, const std::vector<NavGeometry::Box>& obstacles,
                         const std::vector<int>& nearBoxes, const NavSettings& settings, const NavGrid& grid, int column,
                         int row);

}  // namespace engine
