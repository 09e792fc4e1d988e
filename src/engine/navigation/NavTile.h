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

    int Count() const { return columns * rows; }
    /// Calls `visit(tile)` for those that a box touches.
    template <class Visit>
    void ForTouched(const Bounds& box, Visit visit) const {
        constexpr float margin = 3;  // m: tiles know a little of what is beyond their edges
        const Vec3 low = box.Low() - bounds.Low() - Vec3(margin, 0, margin);
        const Vec3 high = box.High() - bounds.Low() + Vec3(margin, 0, margin);
        const auto index = [&](float at, int count) {
            const int tile = static_cast<int>(at / tileSize);
            return tile < 0 ? 0 : tile < count ? tile : count - 1;
        };
        for (int row = index(low.z, rows); row <= index(high.z, rows); ++row) {
            for (int column = index(low.x, columns); column <= index(high.x, columns); ++column) {
                visit(row * columns + column);
            }
        }
    }
};

Bounds BoundsOf(const NavGeometry::Box& box);

/// The layers that the ground of a mesh lies on. Detour can tell 15 of them apart; the last one stands for all further.
class NavGrounds {
public:
    explicit NavGrounds(const NavGeometry& geometry);

    int Count() const { return static_cast<int>(layers.size()); }
    int Of(int layer) const;
    unsigned short FlagsOf(LayerMask mask) const;

private:
    std::vector<int> layers{0};
};

/// What Detour remembers of a polygon besides its shape.
struct NavArea {
    static constexpr unsigned short closed = 1 << 15;  ///< flag of a polygon that an obstacle has closed

    int ground = 0;  ///< one of NavGrounds
    int cover = 0;   ///< not 0: an obstacle may close it. Neighbouring obstacles have different ones

    static NavArea From(unsigned char number) { return {number % 16 - 1, number / 16}; }
    unsigned char Number() const { return static_cast<unsigned char>(cover * 16 + ground + 1); }
    unsigned short Flag() const { return static_cast<unsigned short>(1 << ground); }

    static int CoverOf(int obstacle) { return 1 + obstacle % 3; }
};

/// What a tile is made of: places in the lists of the geometry.
struct NavTileParts {
    std::vector<int> boxes, triangles, obstacles;
};

/// The part of the mesh in one square; empty where nobody can walk. Touches nothing but its arguments, so that tiles
/// can be built side by side.
NavTileData BuildNavTile(const NavGeometry& geometry, const NavGrounds& grounds, const NavTileParts& parts,
                         const NavSettings& settings, const NavGrid& grid, int tile);

}  // namespace engine
