/*
 * Builds the walkable mesh of one square of the world with Recast and packs it as Detour tile
 * data. BuildNavTile first measures the height of all geometry, then drives a TileBuilder, which
 * holds Recast's intermediate results. Boxes and triangles go into a heightfield, Open turns that
 * into a compact one and frees it, the marking steps change area numbers there, and Build makes
 * regions, contours and polygons of them. So nothing can be added after Open, nothing can be
 * marked before it, and all marks have to be set before Build. An area number carries the ground
 * and the cover of a spot through all steps; 0 is Recast's number for what can't be walked on.
 */
#include "engine/navigation/NavTile.h"

#include <DetourNavMeshBuilder.h>
#include <Recast.h>

#include <algorithm>
#include <cmath>
#include <memory>
#include <optional>

#include "engine/math/Scalar.h"

namespace engine {

Bounds BoundsOf(const NavGeometry::Box& box) { return Bounds{{}, box.half}.Moved(box.place); }

namespace {

int RadiusInCells(const NavSettings& settings) {
    // Rounded up, a walker would find no mesh on narrow pavements where he has room.
    return std::max(1, RoundToInt(settings.radius / settings.cell));
}

}  // namespace

// The same count of cells as `borderSize` in TileBuilder, in metres. A radius of 0.4 with cells of
// 0.2 gives (2 + 3) * 0.2 = 1 m. If the two differed, the grid would no longer fit its bounds.
float NavTilePlace::Margin(const NavSettings& settings) {
    return static_cast<float>(RadiusInCells(settings) + 3) * settings.cell;
}

// Column 0 begins at the world's origin and negative ones lie before it: with cells of 0.25 a tile
// is 24 m wide, and column -1 has its middle at -12 and reaches from -24 to 0.
Bounds NavTilePlace::Area(const NavSettings& settings) const {
    const float size = settings.cell * Cells;
    return {{(static_cast<float>(column) + 0.5f) * size, 0, (static_cast<float>(row) + 0.5f) * size},
            {size / 2, 0, size / 2}};
}

unsigned short NavArea::FlagsOf(LayerMask mask) {
    unsigned short flags = 0;
    // Layers from 14 on all set bit 14, so a mask with any of them lets through the ground of all
    // of them. Bit 15 is never set here, since it is NavArea::Closed.
    for (int layer = 0; layer < 32; ++layer) {
        if (mask.Has(layer)) flags |= NavArea{GroundOf(layer)}.Flag();
    }
    return flags;
}

namespace {

// What Recast allocates has to go back through its own functions; the overloads pick the right one
// by type.
struct Freer {
    void operator()(rcHeightfield* p) const { rcFreeHeightField(p); }
    void operator()(rcCompactHeightfield* p) const { rcFreeCompactHeightfield(p); }
    void operator()(rcContourSet* p) const { rcFreeContourSet(p); }
    void operator()(rcPolyMesh* p) const { rcFreePolyMesh(p); }
    void operator()(rcPolyMeshDetail* p) const { rcFreePolyMeshDetail(p); }
};
template <class T>
using Owned = std::unique_ptr<T, Freer>;

/// Recast's steps for one tile, in their order.
class TileBuilder {
public:
    TileBuilder(const NavSettings& settings, NavTilePlace place, const Bounds& heights);

    void AddBox(const NavGeometry::Box& box);
    void AddTriangle(Vec3 a, Vec3 b, Vec3 c);
    /// What was added becomes ground, which can then be marked.
    bool Open();
    void CutOut(const NavGeometry::Box& box);
    void SetGround(const NavGeometry::Box& below, int ground);
    void SetCover(const NavGeometry::Box& obstacle, int cover);
    NavTileData Build();

private:
    struct Slab {
        float lowest, highest;  // m
    };
    // The slab is compared with the height of the surface one stands on, not with the space above
    // it.
    template <class Change>
    void ForGroundIn(const NavGeometry::Box& box, float margin, Slab heights, Change change);
    NavTileData Pack();

    // Only a reference: the settings have to outlive the builder.
    const NavSettings& settings;
    const NavTilePlace place;
    rcContext context{false};
    rcConfig config{};
    Owned<rcHeightfield> heights{rcAllocHeightfield()};
    Owned<rcCompactHeightfield> open{rcAllocCompactHeightfield()};
    Owned<rcPolyMesh> mesh{rcAllocPolyMesh()};
    Owned<rcPolyMeshDetail> detail{rcAllocPolyMeshDetail()};
};

TileBuilder::TileBuilder(const NavSettings& settings, NavTilePlace place, const Bounds& whole)
    : settings(settings), place(place) {
    config.cs = settings.cell;
    config.ch = settings.cell / 2;
    config.walkableSlopeAngle = settings.slope;
    // Heights are counted in cells of `ch`, and both roundings are on the strict side: with cells
    // of 0.1 m a walker of 1.75 m needs 18 free ones, and a climb of 0.35 m allows steps of 3.
    config.walkableHeight = static_cast<int>(std::ceil(settings.height / config.ch));
    config.walkableClimb = static_cast<int>(settings.climb / config.ch);
    config.walkableRadius = RadiusInCells(settings);
    config.maxEdgeLen = static_cast<int>(12 / config.cs);
    config.maxSimplificationError = 1;
    config.minRegionArea = 8 * 8;
    config.mergeRegionArea = 20 * 20;
    config.maxVertsPerPoly = 6;
    config.detailSampleDist = config.cs * 6;  // 0 crashes
    config.detailSampleMaxError = config.ch;
    config.tileSize = NavTilePlace::Cells;
    // The border lets erosion and regions near an edge take account of what lies beyond it. With a
    // radius of 2 cells it is 5 wide, and the grid has 96 + 2 * 5 = 106 cells on each side.
    config.borderSize = config.walkableRadius + 3;
    config.width = config.height = config.tileSize + config.borderSize * 2;

    const Bounds area = place.Area(settings);
    const float border = NavTilePlace::Margin(settings);
    config.bmin[0] = area.Low().x - border;
    // Neighbours count their heights alike. Ground lies just below one of these, not on it: kerbs have round heights
    // too.
    config.bmin[1] = (std::floor(whole.Low().y / config.ch) - 0.9f) * config.ch;
    config.bmin[2] = area.Low().z - border;
    config.bmax[0] = area.High().x + border;
    config.bmax[1] = whole.High().y + 1;
    config.bmax[2] = area.High().z + border;
    rcCreateHeightfield(&context, *heights, config.width, config.height, config.bmin, config.bmax, config.cs,
                        config.ch);
}

void TileBuilder::AddTriangle(Vec3 a, Vec3 b, Vec3 c) {
    const float points[] = {a.x, a.y, a.z, b.x, b.y, b.z, c.x, c.y, c.z};
    const int corners[] = {0, 1, 2};
    // Recast only writes the area of triangles that are flat enough and face upwards, so it has to
    // begin as not walkable.
    unsigned char area = RC_NULL_AREA;
    rcMarkWalkableTriangles(&context, config.walkableSlopeAngle, points, 3, corners, 1, &area);
    // Recast's own number for walkable ground is 63, which NavArea::From would read as ground 14
    // with cover 3. It is replaced by 1, which is ground 0 without a cover.
    if (area != RC_NULL_AREA) area = NavArea().Number();
    // Where surfaces in a cell merge and their tops differ by no more than the climb, the higher
    // area number wins, so walkable ground prevails over a steep face beside it.
    rcRasterizeTriangles(&context, points, 3, corners, &area, 1, *heights, config.walkableClimb);
}

void TileBuilder::AddBox(const NavGeometry::Box& box) {
    // Each face as seen from outside, clockwise: corner bits are x 1, y 2, z 4.
    static constexpr int Faces[6][4] = {{2, 6, 7, 3}, {0, 1, 5, 4}, {0, 2, 3, 1},
                                        {5, 7, 6, 4}, {4, 6, 2, 0}, {1, 3, 7, 5}};
    // Corner 6 has the bits for y and z, so it is (-x, +y, +z).
    const auto corner = [&](int bits) {
        return box.place.Point({bits & 1 ? box.half.x : -box.half.x, bits & 2 ? box.half.y : -box.half.y,
                                bits & 4 ? box.half.z : -box.half.z});
    };
    // Both triangles keep the turn of their face. It decides which way the normal points: that of
    // the top face is up, so it can be walked on, and that of the bottom face is down.
    for (const auto& face : Faces) {
        AddTriangle(corner(face[0]), corner(face[1]), corner(face[2]));
        AddTriangle(corner(face[0]), corner(face[2]), corner(face[3]));
    }
}

bool TileBuilder::Open() {
    // The order matters: the first filter makes low steps walkable that were not, and the other
    // two then take away ledges and places without headroom, also among those.
    rcFilterLowHangingWalkableObstacles(&context, config.walkableClimb, *heights);
    rcFilterLedgeSpans(&context, config.walkableHeight, config.walkableClimb, *heights);
    rcFilterWalkableLowHeightSpans(&context, config.walkableHeight, *heights);
    const bool isOpen =
        rcBuildCompactHeightfield(&context, config.walkableHeight, config.walkableClimb, *heights, *open);
    heights.reset();
    return isOpen;
}

/// `change(unsigned char& area)` for all that can be walked on in a box that is wider by a margin.
template <class Change>
void TileBuilder::ForGroundIn(const NavGeometry::Box& box, float margin, Slab slab, Change change) {
    const Bounds bounds = BoundsOf(box);
    const Matrix toBox = box.place.Inverse();
    const auto cell = [&](float at, float start, int count) {
        return std::clamp(static_cast<int>((at - start) / config.cs), 0, count);
    };
    // The ranges are half open, and the extra cell at the end takes in the one that holds the far
    // edge. With cells of 0.2 from 0 on, a box from 1.05 to 1.5 gives 5 to 8, so 5, 6 and 7 are
    // visited. A box wholly beyond the grid is clamped to an empty range.
    const int firstX = cell(bounds.Low().x - margin, config.bmin[0], config.width);
    const int endX = cell(bounds.High().x + margin + config.cs, config.bmin[0], config.width);
    const int firstZ = cell(bounds.Low().z - margin, config.bmin[2], config.height);
    const int endZ = cell(bounds.High().z + margin + config.cs, config.bmin[2], config.height);
    for (int z = firstZ; z < endZ; ++z) {
        for (int x = firstX; x < endX; ++x) {
            const Vec3 middle(config.bmin[0] + (static_cast<float>(x) + 0.5f) * config.cs, box.place.origin.y,
                              config.bmin[2] + (static_cast<float>(z) + 0.5f) * config.cs);
            // The cell's middle is tested along the box's own axes, as the bounds of a turned box
            // also hold cells beside it. The margin widens each side, so the corners stay square.
            const Vec3 inBox = toBox.Point(middle);
            if (std::fabs(inBox.x) > box.half.x + margin || std::fabs(inBox.z) > box.half.z + margin) continue;
            const rcCompactCell& column = open->cells[x + z * config.width];
            // A column may have several floors, one span for each. `spans` and `areas` share their
            // indices.
            for (unsigned i = column.index, end = i + column.count; i < end; ++i) {
                const float height = config.bmin[1] + static_cast<float>(open->spans[i].y) * config.ch;
                const bool isIn = height >= slab.lowest && height <= slab.highest;
                // What can't be walked on stays so: no mark can bring back ground that a filter or
                // CutOut has removed.
                if (isIn && open->areas[i] != RC_NULL_AREA) change(open->areas[i]);
            }
        }
    }
}

// Boxes are only rasterized as faces, so the floor inside a tall one would remain as an island.
// With height cells of 0.1 a box from 0 to 1 m loses all floors from 0 to 0.85, while its top,
// found just above 1, stays. A box lower than one and a half height cells gives an empty slab and
// cuts nothing.
void TileBuilder::CutOut(const NavGeometry::Box& box) {
    const Bounds bounds = BoundsOf(box);
    // The top stays: roofs and kerbs can be walked on.
    ForGroundIn(box, 0, {bounds.Low().y, bounds.High().y - config.ch * 1.5f},
                [](unsigned char& area) { area = RC_NULL_AREA; });
}

// With height cells of 0.1, a top at 0.1 above geometry that begins at 0 is found at 0.11, as the
// grid starts at -0.09. The slab from 0.099 to 0.199 holds it, but not the next cell above. This
// also resets the cover to 0.
void TileBuilder::SetGround(const NavGeometry::Box& below, int ground) {
    const float top = BoundsOf(below).High().y;  // the ground lies up to a cell higher
    ForGroundIn(below, 0, {top - config.ch * 0.01f, top + config.ch * 0.99f},
                [&](unsigned char& area) { area = NavArea{ground}.Number(); });
}

void TileBuilder::SetCover(const NavGeometry::Box& obstacle, int cover) {
    const Bounds bounds = BoundsOf(obstacle);
    // Erosion only keeps a distance from ground that can't be walked on, and covered ground still
    // can be. So the walker's radius is added here: one of 0.3 m round a box with a half width of
    // 0.5 covers up to 0.8 from its middle. The ground below keeps its number, and where obstacles
    // overlap the last one's cover stays.
    ForGroundIn(obstacle, settings.radius, {bounds.Low().y - config.ch, bounds.High().y}, [&](unsigned char& area) {
        area = NavArea{NavArea::From(area).ground, cover}.Number();
    });
}

NavTileData TileBuilder::Build() {
    // Takes a strip as wide as the walker off along all walls and edges, so that paths can treat
    // him as a point. It has to follow CutOut, or he could walk with half his body in a box.
    rcErodeWalkableArea(&context, config.walkableRadius, *open);
    // Regions never span two area numbers. That is why covered ground gets polygons of its own,
    // which can be closed without their surroundings.
    if (!rcBuildDistanceField(&context, *open) ||
        !rcBuildRegions(&context, *open, config.borderSize, config.minRegionArea, config.mergeRegionArea)) {
        return {};
    }
    const Owned<rcContourSet> contours(rcAllocContourSet());
    if (!rcBuildContours(&context, *open, config.maxSimplificationError, config.maxEdgeLen, *contours) ||
        contours->nconts == 0 || !rcBuildPolyMesh(&context, *contours, config.maxVertsPerPoly, *mesh) ||
        mesh->npolys == 0 ||
        !rcBuildPolyMeshDetail(&context, *mesh, *open, config.detailSampleDist, config.detailSampleMaxError, *detail)) {
        return {};
    }
    return Pack();
}

NavTileData TileBuilder::Pack() {
    // Recast leaves the flags at 0, and Detour's usual filter passes only polygons that share a
    // flag with it. The cover isn't in the flag but in the area, of which Detour keeps six bits:
    // ground 14 with cover 3 gives 63, which just fits.
    for (int i = 0; i < mesh->npolys; ++i) mesh->flags[i] = NavArea::From(mesh->areas[i]).Flag();
    dtNavMeshCreateParams params{};
    params.verts = mesh->verts;
    params.vertCount = mesh->nverts;
    params.polys = mesh->polys;
    params.polyAreas = mesh->areas;
    params.polyFlags = mesh->flags;
    params.polyCount = mesh->npolys;
    params.nvp = mesh->nvp;
    params.detailMeshes = detail->meshes;
    params.detailVerts = detail->verts;
    params.detailVertsCount = detail->nverts;
    params.detailTris = detail->tris;
    params.detailTriCount = detail->ntris;
    // Detour wants these in metres, unlike Recast's config, which counts them in cells.
    params.walkableHeight = settings.height;
    params.walkableRadius = settings.radius;
    params.walkableClimb = settings.climb;
    params.tileX = place.column;
    params.tileY = place.row;
    // The mesh's own bounds, not those of the config: Recast has already taken the border off
    // them.
    std::copy_n(mesh->bmin, 3, params.bmin);
    std::copy_n(mesh->bmax, 3, params.bmax);
    params.cs = config.cs;
    params.ch = config.ch;
    params.buildBvTree = true;
    unsigned char* data = nullptr;
    int size = 0;
    if (!dtCreateNavMeshData(&params, &data, &size)) return {};
    // Detour's buffer has to go back through dtFree, so the bytes are copied into a vector that
    // owns itself.
    NavTileData result(data, data + size);
    dtFree(data);
    return result;
}

// Lets through a tilt of about two and a half degrees. Turning about the vertical doesn't matter,
// but a box that is upside down doesn't count as upright.
bool StandsUpright(const NavGeometry::Box& box) { return box.place.up.Normalized().y > 0.999f; }

}  // namespace

NavTileData BuildNavTile(const NavGeometry& geometry, const NavSettings& settings, NavTilePlace place) {
    // The height has to be known before the heightfield is made. Obstacles don't count, as they
    // only mark ground that is there already.
    std::optional<Bounds> whole;
    const auto include = [&](const Bounds& part) { whole = whole ? whole->Including(part) : part; };
    for (const NavGeometry::Box& box : geometry.boxes) include(BoundsOf(box));
    for (const Vec3 point : geometry.triangles) include({point, {}});
    if (!whole) return {};

    TileBuilder builder(settings, place, *whole);
    std::vector<const NavGeometry::Box*> solids;
    for (const NavGeometry::Box& box : geometry.boxes) {
        builder.AddBox(box);
        if (StandsUpright(box)) solids.push_back(&box);  // a tilted one is a ramp or lies about: hollow will do
    }
    // Three points make a triangle, and an incomplete one at the end is left out: 7 points give
    // two. Adding to `i` instead of subtracting from the size keeps an empty list from wrapping
    // round.
    for (size_t i = 0; i + 2 < geometry.triangles.size(); i += 3) {
        builder.AddTriangle(geometry.triangles[i], geometry.triangles[i + 1], geometry.triangles[i + 2]);
    }
    if (!builder.Open()) return {};
    for (const NavGeometry::Box* solid : solids) builder.CutOut(*solid);
    // All ground begins as layer 0, so the marking can be spared if no solid has another one.
    if (std::any_of(solids.begin(), solids.end(), [](auto* solid) { return solid->layer != 0; })) {
        const auto isLower = [](auto* a, auto* b) { return BoundsOf(*a).High().y < BoundsOf(*b).High().y; };
        std::stable_sort(solids.begin(), solids.end(), isLower);  // what lies on others covers them
        for (const NavGeometry::Box* solid : solids) builder.SetGround(*solid, NavArea::GroundOf(solid->layer));
    }
    // Comes last, since SetGround would clear the covers again.
    for (const NavGeometry::Box& each : geometry.obstacles) builder.SetCover(each, each.layer);
    return builder.Build();
}

}  // namespace engine
