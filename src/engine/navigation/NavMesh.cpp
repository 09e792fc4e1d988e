#include "engine/navigation/NavMesh.h"

#include <DetourNavMesh.h>
#include <DetourNavMeshQuery.h>

#include <atomic>
#include <cstring>
#include <fstream>
#include <map>
#include <thread>

#include "engine/base/Log.h"
#include "engine/navigation/NavTile.h"

namespace engine {

namespace {

constexpr int longestPath = 512;  // polygons, and corners

struct DetourFreer {
    void operator()(dtNavMesh* p) const { dtFreeNavMesh(p); }
    void operator()(dtNavMeshQuery* p) const { dtFreeNavMeshQuery(p); }
};

uint64_t Mix(uint64_t hash, const void* data, size_t size) {
    // Eight bytes at a time: the cache must be checked faster than a mesh is built.
    const auto* byte = static_cast<const unsigned char*>(data);
    for (; size >= 8; size -= 8, byte += 8) {
        uint64_t word;
        std::memcpy(&word, byte, 8);
        hash = (hash ^ word) * 0x9fb21c651e98df25u;
        hash ^= hash >> 32;
    }
    for (; size > 0; --size, ++byte) hash = (hash ^ *byte) * 0x100000001b3u;
    return hash;
}

uint64_t HashOf(const NavGeometry& geometry, const NavSettings& settings) {
    uint64_t hash = Mix(1, &settings, sizeof settings);
    hash = Mix(hash, geometry.boxes.data(), geometry.boxes.size() * sizeof(NavGeometry::Box));
    return Mix(hash, geometry.triangles.data(), geometry.triangles.size() * sizeof(Vec3));
}

Vec3 FromDetour(const float* p) { return {p[0], p[1], p[2]}; }

}  // namespace

struct NavMesh::Parts {
    NavGeometry geometry;
    NavSettings settings;
    NavGrid grid;
    std::vector<std::vector<int>> nearBoxes;  // by tile
    std::unique_ptr<dtNavMesh, DetourFreer> mesh{dtAllocNavMesh()};
    std::unique_ptr<dtNavMeshQuery, DetourFreer> query{dtAllocNavMeshQuery()};
    dtQueryFilter filter;
    std::map<int, NavGeometry::Box> obstacles;
    int lastObstacle = 0;

    struct Foot {  // a place on the mesh
        dtPolyRef polygon = 0;
        float point[3];
    };

    Parts(NavGeometry geometry, const NavSettings& settings);
    int TileCount() const { return grid.columns * grid.rows; }
    NavTileData BuildTile(int tile) const;
    std::vector<NavTileData> BuildAll() const;
    void Install(int tile, const NavTileData& data);
    void RebuildUnder(const NavGeometry::Box& box);
    Foot FootNear(Vec3 point, float radius) const;

    bool Load(const std::string& file);
    void Save(const std::string& file, const std::vector<NavTileData>& tiles) const;
};

NavMesh::Parts::Parts(NavGeometry ownGeometry, const NavSettings& settings)
    : geometry(std::move(ownGeometry)), settings(settings), grid(geometry, settings.cell), nearBoxes(TileCount()) {
    for (size_t box = 0; box < geometry.boxes.size(); ++box) {
        const NavGrid::Span span = grid.Touching(BoundsOf(geometry.boxes[box]), 3);
        for (int row = span.firstRow; row <= span.lastRow; ++row) {
            for (int column = span.firstColumn; column <= span.lastColumn; ++column) {
                nearBoxes[row * grid.columns + column].push_back(static_cast<int>(box));
            }
        }
    }
    dtNavMeshParams params{};
    const Vec3 low = grid.bounds.Low();
    params.orig[0] = low.x;
    params.orig[1] = low.y;
    params.orig[2] = low.z;
    params.tileWidth = params.tileHeight = grid.tileSize;
    params.maxTiles = TileCount();
    params.maxPolys = 1 << 12;
    mesh->init(&params);
    query->init(mesh.get(), 8192);
}

NavTileData NavMesh::Parts::BuildTile(int tile) const {
    std::vector<NavGeometry::Box> nearObstacles;
    for (const auto& [id, box] : obstacles) nearObstacles.push_back(box);
    return BuildNavTile(geometry, nearObstacles, nearBoxes[tile], settings, grid, tile % grid.columns, tile / grid.columns);
}

std::vector<NavTileData> NavMesh::Parts::BuildAll() const {
    std::vector<NavTileData> tiles(TileCount());
    std::atomic<int> next = 0;
    const auto work = [&] {
        for (int tile; (tile = next++) < TileCount();) tiles[tile] = BuildTile(tile);
    };
    std::vector<std::jthread> others;
    for (unsigned i = 1; i < std::thread::hardware_concurrency(); ++i) others.emplace_back(work);
    work();
    others.clear();
    return tiles;
}

void NavMesh::Parts::Install(int tile, const NavTileData& data) {
    const int column = tile % grid.columns, row = tile / grid.columns;
    if (const dtTileRef old = mesh->getTileRefAt(column, row, 0)) mesh->removeTile(old, nullptr, nullptr);
    if (data.empty()) return;
    auto* const copy = static_cast<unsigned char*>(dtAlloc(static_cast<int>(data.size()), DT_ALLOC_PERM));
    std::memcpy(copy, data.data(), data.size());
    if (dtStatusFailed(mesh->addTile(copy, static_cast<int>(data.size()), DT_TILE_FREE_DATA, 0, nullptr))) dtFree(copy);
}

void NavMesh::Parts::RebuildUnder(const NavGeometry::Box& box) {
    const NavGrid::Span span = grid.Touching(BoundsOf(box), settings.radius + settings.cell * 3);
    for (int row = span.firstRow; row <= span.lastRow; ++row) {
        for (int column = span.firstColumn; column <= span.lastColumn; ++column) {
            const int tile = row * grid.columns + column;
            Install(tile, BuildTile(tile));
        }
    }
}

NavMesh::Parts::Foot NavMesh::Parts::FootNear(Vec3 point, float radius) const {
    Foot foot;
    const float center[] = {point.x, point.y, point.z}, extents[] = {radius, radius, radius};
    query->findNearestPoly(center, extents, &filter, &foot.polygon, foot.point);
    if (foot.polygon && Distance(point, FromDetour(foot.point)) > radius) foot.polygon = 0;  // in a corner of the cube
    return foot;
}

namespace {

struct CacheHeader {
    char kind[8] = {'z', 'a', 'n', 'n', 'a', 'v', '0', '1'};
    uint64_t source = 0;   // hash of geometry and settings
    uint64_t content = 0;  // hash of all that follows
};

}  // namespace

void NavMesh::Parts::Save(const std::string& file, const std::vector<NavTileData>& tiles) const {
    std::string content;
    for (const NavTileData& tile : tiles) {
        const auto size = static_cast<uint32_t>(tile.size());
        content.append(reinterpret_cast<const char*>(&size), sizeof size).append(tile.begin(), tile.end());
    }
    CacheHeader header;
    header.source = HashOf(geometry, settings);
    header.content = Mix(1, content.data(), content.size());
    std::ofstream stream(file, std::ios::binary);
    stream.write(reinterpret_cast<const char*>(&header), sizeof header);
    stream.write(content.data(), static_cast<std::streamsize>(content.size()));
    if (!stream.flush()) LogWarning("the walkable ground can't be kept in " + file + " and will be built again");
}

bool NavMesh::Parts::Load(const std::string& file) {
    std::ifstream stream(file, std::ios::binary);
    const std::string all((std::istreambuf_iterator<char>(stream)), {});
    CacheHeader header, expected;
    if (all.size() < sizeof header) return false;
    std::memcpy(&header, all.data(), sizeof header);
    const std::string_view content = std::string_view(all).substr(sizeof header);
    if (std::memcmp(header.kind, expected.kind, sizeof header.kind) != 0 || header.source != HashOf(geometry, settings) ||
        header.content != Mix(1, content.data(), content.size())) {
        return false;
    }
    size_t at = 0;
    for (int tile = 0; tile < TileCount(); ++tile) {
        uint32_t size;
        std::memcpy(&size, content.data() + at, sizeof size);
        at += sizeof size;
        Install(tile, NavTileData(content.begin() + at, content.begin() + at + size));
        at += size;
    }
    return true;
}

NavMesh::NavMesh(NavGeometry geometry, const NavSettings& settings) : NavMesh(std::move(geometry), settings, "") {}

NavMesh::NavMesh(NavGeometry geometry, const NavSettings& settings, const std::string& cacheFile)
    : parts(std::make_unique<Parts>(std::move(geometry), settings)) {
    if (!cacheFile.empty() && parts->Load(cacheFile)) return;
    const std::vector<NavTileData> tiles = parts->BuildAll();
    for (int tile = 0; tile < parts->TileCount(); ++tile) parts->Install(tile, tiles[tile]);
    if (!cacheFile.empty()) parts->Save(cacheFile, tiles);
}

NavMesh::~NavMesh() = default;
NavMesh::NavMesh(NavMesh&&) noexcept = default;

std::optional<Vec3> NavMesh::Nearest(Vec3 point, float radius) const {
    const Parts::Foot foot = parts->FootNear(point, radius);
    return foot.polygon ? std::optional(FromDetour(foot.point)) : std::nullopt;
}

std::vector<Vec3> NavMesh::FindPath(Vec3 from, Vec3 to) const {
    const Parts::Foot start = parts->FootNear(from, 2), end = parts->FootNear(to, 2);
    if (!start.polygon || !end.polygon) return {};
    dtPolyRef polygons[longestPath];
    int polygonCount = 0, cornerCount = 0;
    parts->query->findPath(start.polygon, end.polygon, start.point, end.point, &parts->filter, polygons, &polygonCount, longestPath);
    if (polygonCount == 0) return {};
    float goal[3];
    std::memcpy(goal, end.point, sizeof goal);
    if (polygons[polygonCount - 1] != end.polygon) {
        parts->query->closestPointOnPoly(polygons[polygonCount - 1], end.point, goal, nullptr);
    }
    float corners[longestPath * 3];
    parts->query->findStraightPath(start.point, goal, polygons, polygonCount, corners, nullptr, nullptr, &cornerCount, longestPath);
    std::vector<Vec3> path;
    for (int i = 0; i < cornerCount; ++i) path.push_back(FromDetour(corners + i * 3));
    return path;
}

Vec3 NavMesh::Step(Vec3 from, Vec3 to) const {
    const Parts::Foot start = parts->FootNear(from, 2);
    if (!start.polygon) return from;
    const float goal[] = {to.x, to.y, to.z};
    float end[3];
    dtPolyRef passed[64];
    int passedCount = 0;
    parts->query->moveAlongSurface(start.polygon, start.point, goal, &parts->filter, end, passed, &passedCount, 64);
    if (passedCount > 0) parts->query->getPolyHeight(passed[passedCount - 1], end, &end[1]);
    return FromDetour(end);
}

int NavMesh::AddObstacle(const NavGeometry::Box& box) {
    parts->obstacles[++parts->lastObstacle] = box;
    parts->RebuildUnder(box);
    return parts->lastObstacle;
}

void NavMesh::RemoveObstacle(int obstacle) {
    const auto found = parts->obstacles.find(obstacle);
    if (found == parts->obstacles.end()) return;
    const NavGeometry::Box box = found->second;
    parts->obstacles.erase(found);
    parts->RebuildUnder(box);
}

}  // namespace engine
