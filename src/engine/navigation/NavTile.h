#pragma once

#include "engine/navigation/NavMesh.h"
#include "engine/navigation/NavTileStore.h"

namespace engine {

/// A square of the world: all meshes count theirs from its origin.
struct NavTilePlace {
    static constexpr int Cells = 96;  ///< on each side

    int column = 0, row = 0;

    auto operator<=>(const NavTilePlace&) const = default;
    /// Tiles know a little of what is beyond their edges.
    static float Margin(const NavSettings& settings);  ///< m
    Bounds Area(const NavSettings& settings) const;    ///< without a height
    /// Calls `visit(place)` for those that a box touches.
    template <class Visit>
    static void ForTouched(const Bounds& box, const NavSettings& settings, Visit visit) {
        const float size = settings.cell * Cells, margin = Margin(settings);
        const auto index = [size](float at) { return static_cast<int>(std::floor(at / size)); };
        for (int row = index(box.Low().z - margin); row <= index(box.High().z + margin); ++row) {
            for (int column = index(box.Low().x - margin); column <= index(box.High().x + margin); ++column) {
                visit(NavTilePlace{column, row});
            }
        }
    }
};

Bounds BoundsOf(const NavGeometry::Box& box);

/// What Detour remembers of a polygon besides its shape.
struct NavArea {
    static constexpr unsigned short Closed = 1 << 15;  ///< flag of a polygon that an obstacle has closed

    int ground = 0;  ///< the layer; Detour can tell 15 of them apart, the last one stands for all further
    int cover = 0;   ///< not 0: an obstacle may close it. Neighbouring obstacles have different ones

    static int GroundOf(int layer) { return layer < 14 ? layer : 14; }
    static NavArea From(unsigned char number) { return {number % 16 - 1, number / 16}; }
    unsigned char Number() const { return static_cast<unsigned char>(cover * 16 + ground + 1); }
    unsigned short Flag() const { return static_cast<unsigned short>(1 << ground); }
    static unsigned short FlagsOf(LayerMask mask);

    static int CoverOf(int obstacle) { return 1 + obstacle % 3; }
};

/// The part of the mesh in one square, made of what touches it; empty where nobody can walk. The obstacles have their
/// covers for layers. Touches nothing but its arguments, so that tiles can be built side by side.
NavTileData BuildNavTile(const NavGeometry& geometry, const NavSettings& settings, NavTilePlace place);

}  // namespace engine
