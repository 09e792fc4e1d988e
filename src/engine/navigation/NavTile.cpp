#include "engine/navigation/NavTile.h"

#include <DetourNavMeshBuilder.h>
#include <Recast.h>

#include <algorithm>
#include <cmath>
#include <memory>

namespace engine {

Bounds BoundsOf(const NavGeometry::Box& box) { return Bounds{{}, box.half}.Moved(box.place); }

NavGrid::NavGrid(const NavGeometry& geometry, float cell) : tileSize(cell * cellsPerTile) {
    bool first = true;
    const auto include = [&](const Bounds& part) {
        bounds = first ? part : bounds.Including(part);
        first = false;
    };
    for (const NavGeometry::Box& box : geometry.boxes) include(BoundsOf(box));
    for (const Vec3 point : geometry.triangles) include({point, {}});
    columns = static_cast<int>(bounds.half.x * 2 / tileSize) + 1;
    rows = static_cast<int>(bounds.half.z * 2 / tileSize) + 1;
}

NavGrid::Span NavGrid::Touching(const Bounds& box, float margin) const {
    const Vec3 low = box.Low() - bounds.Low() - Vec3(margin, 0, margin);
    const Vec3 high = box.High() - bounds.Low() + Vec3(margin, 0, margin);
    const auto index = [&](float at, int count) { return std::clamp(static_cast<int>(at / tileSize), 0, count - 1); };
    return {index(low.x, columns), index(high.x, columns), index(low.z, rows), index(high.z, rows)};
}

namespace {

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
    TileBuilder(const NavSettings& settings, const NavGrid& grid, int column, int row);

    void AddBox(const NavGeometry::Box& box);
    void AddTriangles(const std::vector<Vec3>& points);
    NavTileData Build(const std::vector<const NavGeometry::Box*>& solids);

private:
    void AddTriangle(Vec3 a, Vec3 b, Vec3 c);
    void CutOut(const NavGeometry::Box& box);
    NavTileData Pack();

    const NavSettings& settings;
    const int column, row;
    rcContext context{false};
    rcConfig config{};
    Owned<rcHeightfield> heights{rcAllocHeightfield()};
    Owned<rcCompactHeightfield> open{rcAllocCompactHeightfield()};
    Owned<rcPolyMesh> mesh{rcAllocPolyMesh()};
    Owned<rcPolyMeshDetail> detail{rcAllocPolyMeshDetail()};
};

TileBuilder::TileBuilder(const NavSettings& settings, const NavGrid& grid, int column, int row)
    : settings(settings), column(column), row(row) {
    config.cs = settings.cell;
    config.ch = settings.cell / 2;
    config.walkableSlopeAngle = settings.slope;
    config.walkableHeight = static_cast<int>(std::ceil(settings.height / config.ch));
    config.walkableClimb = static_cast<int>(settings.climb / config.ch);
    config.walkableRadius = static_cast<int>(std::ceil(settings.radius / config.cs));
    config.maxEdgeLen = static_cast<int>(12 / config.cs);
    config.maxSimplificationError = 1.3f;
    config.minRegionArea = 8 * 8;
    config.mergeRegionArea = 20 * 20;
    config.maxVertsPerPoly = 6;
    config.detailSampleDist = config.cs * 6;  // 0 crashes
    config.detailSampleMaxError = config.ch;
    config.tileSize = NavGrid::cellsPerTile;
    config.borderSize = config.walkableRadius + 3;
    config.width = config.height = config.tileSize + config.borderSize * 2;

    const Vec3 low = grid.bounds.Low(), high = grid.bounds.High();
    const float border = static_cast<float>(config.borderSize) * config.cs;
    config.bmin[0] = low.x + static_cast<float>(column) * grid.tileSize - border;
    config.bmin[1] = low.y;
    config.bmin[2] = low.z + static_cast<float>(row) * grid.tileSize - border;
    config.bmax[0] = low.x + static_cast<float>(column + 1) * grid.tileSize + border;
    config.bmax[1] = high.y + 1;
    config.bmax[2] = low.z + static_cast<float>(row + 1) * grid.tileSize + border;
    rcCreateHeightfield(&context, *heights, config.width, config.height, config.bmin, config.bmax, config.cs, config.ch);
}

void TileBuilder::AddTriangle(Vec3 a, Vec3 b, Vec3 c) {
    const float points[] = {a.x, a.y, a.z, b.x, b.y, b.z, c.x, c.y, c.z};
    const int corners[] = {0, 1, 2};
    unsigned char area = RC_NULL_AREA;
    rcMarkWalkableTriangles(&context, config.walkableSlopeAngle, points, 3, corners, 1, &area);
    rcRasterizeTriangles(&context, points, 3, corners, &area, 1, *heights, config.walkableClimb);
}

void TileBuilder::AddTriangles(const std::vector<Vec3>& points) {
    for (size_t i = 0; i + 2 < points.size(); i += 3) AddTriangle(points[i], points[i + 1], points[i + 2]);
}

void TileBuilder::AddBox(const NavGeometry::Box& box) {
    // Each face as seen from outside, clockwise: corner bits are x 1, y 2, z 4.
    static constexpr int faces[6][4] = {{2, 6, 7, 3}, {0, 1, 5, 4}, {0, 2, 3, 1}, {5, 7, 6, 4}, {4, 6, 2, 0}, {1, 3, 7, 5}};
    const auto corner = [&](int bits) {
        return box.place.Point({bits & 1 ? box.half.x : -box.half.x, bits & 2 ? box.half.y : -box.half.y,
                                bits & 4 ? box.half.z : -box.half.z});
    };
    for (const auto& face : faces) {
        AddTriangle(corner(face[0]), corner(face[1]), corner(face[2]));
        AddTriangle(corner(face[0]), corner(face[2]), corner(face[3]));
    }
}

void TileBuilder::CutOut(const NavGeometry::Box& box) {
    const Vec3 right = box.place.right * box.half.x, forward = box.place.forward * box.half.z, middle = box.place.origin;
    const Vec3 corners[] = {middle - right - forward, middle + right - forward, middle + right + forward,
                            middle - right + forward};
    float points[12];
    for (int i = 0; i < 4; ++i) {
        points[i * 3] = corners[i].x;
        points[i * 3 + 1] = corners[i].y;
        points[i * 3 + 2] = corners[i].z;
    }
    const Bounds bounds = BoundsOf(box);
    // The top stays: roofs and kerbs can be walked on.
    rcMarkConvexPolyArea(&context, points, 4, bounds.Low().y, bounds.High().y - config.ch * 1.5f, RC_NULL_AREA, *open);
}

NavTileData TileBuilder::Build(const std::vector<const NavGeometry::Box*>& solids) {
    rcFilterLowHangingWalkableObstacles(&context, config.walkableClimb, *heights);
    rcFilterLedgeSpans(&context, config.walkableHeight, config.walkableClimb, *heights);
    rcFilterWalkableLowHeightSpans(&context, config.walkableHeight, *heights);
    if (!rcBuildCompactHeightfield(&context, config.walkableHeight, config.walkableClimb, *heights, *open)) return {};
    heights.reset();
    for (const NavGeometry::Box* solid : solids) CutOut(*solid);
    rcErodeWalkableArea(&context, config.walkableRadius, *open);
    if (!rcBuildDistanceField(&context, *open) ||
        !rcBuildRegions(&context, *open, config.borderSize, config.minRegionArea, config.mergeRegionArea)) {
        return {};
    }
    const Owned<rcContourSet> contours(rcAllocContourSet());
    if (!rcBuildContours(&context, *open, config.maxSimplificationError, config.maxEdgeLen, *contours) ||
        contours->nconts == 0 || !rcBuildPolyMesh(&context, *contours, config.maxVertsPerPoly, *mesh) || mesh->npolys == 0 ||
        !rcBuildPolyMeshDetail(&context, *mesh, *open, config.detailSampleDist, config.detailSampleMaxError, *detail)) {
        return {};
    }
    return Pack();
}

NavTileData TileBuilder::Pack() {
    std::fill_n(mesh->flags, mesh->npolys, static_cast<unsigned short>(1));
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
    params.walkableHeight = settings.height;
    params.walkableRadius = settings.radius;
    params.walkableClimb = settings.climb;
    params.tileX = column;
    params.tileY = row;
    std::copy_n(mesh->bmin, 3, params.bmin);
    std::copy_n(mesh->bmax, 3, params.bmax);
    params.cs = config.cs;
    params.ch = config.ch;
    params.buildBvTree = true;
    unsigned char* data = nullptr;
    int size = 0;
    if (!dtCreateNavMeshData(&params, &data, &size)) return {};
    NavTileData result(data, data + size);
    dtFree(data);
    return result;
}

bool StandsUpright(const NavGeometry::Box& box) { return box.place.up.Normalized().y > 0.999f; }

}  // namespace

NavTileData BuildNavTile(const NavGeometry& geometry, const std::vector<NavGeometry::Box>& obstacles,
                         const std::vector<int>& nearBoxes, const NavSettings& settings, const NavGrid& grid, int column,
                         int row) {
    TileBuilder builder(settings, grid, column, row);
    std::vector<const NavGeometry::Box*> solids;
    const auto add = [&](const NavGeometry::Box& box) {
        builder.AddBox(box);
        if (StandsUpright(box)) solids.push_back(&box);  // a tilted one is a ramp or lies about: hollow will do
    };
    for (const int box : nearBoxes) add(geometry.boxes[box]);
    for (const NavGeometry::Box& obstacle : obstacles) add(obstacle);
    builder.AddTriangles(geometry.triangles);
    return builder.Build(solids);
}

}  // namespace engine
