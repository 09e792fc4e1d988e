#include "engine/navigation/NavMesh.h"

#include <DetourNavMesh.h>
#include <DetourNavMeshQuery.h>

#include <atomic>
#include <cmath>
#include <cstring>
#include <fstream>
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
    for (const auto* boxes : {&geometry.boxes, &geometry.obstacles}) {
        hash = Mix(hash, boxes->data(), boxes->size() * sizeof(NavGeometry::Box));
    }
    return Mix(hash, geometry.triangles.data(), geometry.triangles.size() * sizeof(Vec3));
}

Vec3 FromDetour(const float* p) { return {p[0], p[1], p[2]}; }

}  // namespace

struct NavMesh::Parts {
    const NavGrid grid;
    const NavGrounds grounds;
    const std::vector<NavGeometry::Box> obstacles;
    const float reach;  // m, that obstacles keep walkers away
    std::unique_ptr<dtNavMesh, DetourFreer> mesh{dtAllocNavMesh()};
    std::unique_ptr<dtNavMeshQuery, DetourFreer> query{dtAllocNavMeshQuery()};
    const dtQueryFilter all;  // lets everything pass

    struct Foot {  // a place on the mesh
        dtPolyRef polygon = 0;
        float point[3];
    };

    Parts(const NavGeometry& geometry, const NavSettings& settings);
    std::vector<NavTileData> BuildAll(const NavGeometry& geometry, const NavSettings& settings) const;
    void Install(const std::vector<NavTileData>& tiles);
    dtQueryFilter Filter(LayerMask layers) const;
    Foot FootNear(Vec3 point, float radius, const dtQueryFilter& filter) const;
    Vec3 MiddleOf(dtPolyRef polygon) const;
};

NavMesh::Parts::Parts(const NavGeometry& geometry, const NavSettings& settings)
    : grid(geometry, settings.cell),
      grounds(geometry),
      obstacles(geometry.obstacles),
      reach(settings.radius + settings.cell) {
    dtNavMeshParams params{};
    const Vec3 low = grid.bounds.Low();
    params.orig[0] = low.x;
    params.orig[1] = low.y;
    params.orig[2] = low.z;
    params.tileWidth = params.tileHeight = grid.tileSize;
    params.maxTiles = grid.Count();
    params.maxPolys = 1 << 12;
    mesh->init(&params);
    query->init(mesh.get(), 8192);
}

std::vector<NavTileData> NavMesh::Parts::BuildAll(const NavGeometry& geometry, const NavSettings& settings) const {
    std::vector<NavTileParts> parts(grid.Count());
    const auto share = [&](size_t index, const Bounds& bounds, std::vector<int> NavTileParts::*list) {
        grid.ForTouched(bounds, [&](int tile) { (parts[tile].*list).push_back(static_cast<int>(index)); });
    };
    for (size_t i = 0; i < geometry.boxes.size(); ++i) share(i, BoundsOf(geometry.boxes[i]), &NavTileParts::boxes);
    for (size_t i = 0; i < obstacles.size(); ++i) share(i, BoundsOf(obstacles[i]), &NavTileParts::obstacles);
    for (size_t i = 0; i + 2 < geometry.triangles.size(); i += 3) {
        const Vec3* const corners = &geometry.triangles[i];
        const Bounds bounds = Bounds{corners[0], {}}.Including({corners[1], {}}).Including({corners[2], {}});
        share(i, bounds, &NavTileParts::triangles);
    }

    std::vector<NavTileData> tiles(grid.Count());
    std::atomic<int> next = 0;
    const auto work = [&] {
        for (int tile; (tile = next++) < grid.Count();) {
            tiles[tile] = BuildNavTile(geometry, grounds, parts[tile], settings, grid, tile);
        }
    };
    std::vector<std::jthread> others;
    for (unsigned i = 1; i < std::thread::hardware_concurrency(); ++i) others.emplace_back(work);
    work();
    others.clear();
    return tiles;
}

void NavMesh::Parts::Install(const std::vector<NavTileData>& tiles) {
    for (const NavTileData& tile : tiles) {
        if (tile.empty()) continue;
        const int size = static_cast<int>(tile.size());
        auto* const copy = static_cast<unsigned char*>(dtAlloc(size, DT_ALLOC_PERM));
        std::memcpy(copy, tile.data(), tile.size());
        if (dtStatusFailed(mesh->addTile(copy, size, DT_TILE_FREE_DATA, 0, nullptr))) dtFree(copy);
    }
}

dtQueryFilter NavMesh::Parts::Filter(LayerMask layers) const {
    dtQueryFilter filter;
    filter.setIncludeFlags(grounds.FlagsOf(layers));
    filter.setExcludeFlags(NavArea::closed);
    return filter;
}

NavMesh::Parts::Foot NavMesh::Parts::FootNear(Vec3 point, float radius, const dtQueryFilter& filter) const {
    Foot foot;
    const float center[] = {point.x, point.y, point.z}, extents[] = {radius, radius, radius};
    query->findNearestPoly(center, extents, &filter, &foot.polygon, foot.point);
    if (foot.polygon && Distance(point, FromDetour(foot.point)) > radius) foot.polygon = 0;  // in a corner of the cube
    return foot;
}

Vec3 NavMesh::Parts::MiddleOf(dtPolyRef polygon) const {
    const dtMeshTile* tile = nullptr;
    const dtPoly* poly = nullptr;
    mesh->getTileAndPolyByRefUnsafe(polygon, &tile, &poly);
    Vec3 sum;
    for (int i = 0; i < poly->vertCount; ++i) sum += FromDetour(&tile->verts[poly->verts[i] * 3]);
    return sum / static_cast<float>(poly->vertCount);
}

namespace {

struct CacheHeader {
    char kind[8] = {'z', 'a', 'n', 'n', 'a', 'v', '0', '2'};
    uint64_t source = 0;   // hash of geometry and settings
    uint64_t content = 0;  // hash of all that follows
};

void Save(const std::string& file, uint64_t source, const std::vector<NavTileData>& tiles) {
    std::string content;
    for (const NavTileData& tile : tiles) {
        const auto size = static_cast<uint32_t>(tile.size());
        content.append(reinterpret_cast<const char*>(&size), sizeof size).append(tile.begin(), tile.end());
    }
    CacheHeader header;
    header.source = source;
    header.content = Mix(1, content.data(), content.size());
    std::ofstream stream(file, std::ios::binary);
    stream.write(reinterpret_cast<const char*>(&header), sizeof header);
    stream.write(content.data(), static_cast<std::streamsize>(content.size()));
    if (!stream.flush()) LogWarning("the walkable ground can't be kept in " + file + " and will be built again");
}

/// Nothing when the file was made of something else, or is damaged.
std::vector<NavTileData> Load(const std::string& file, uint64_t source) {
    std::ifstream stream(file, std::ios::binary);
    const std::string all((std::istreambuf_iterator<char>(stream)), {});
    CacheHeader header, expected;
    if (all.size() < sizeof header) return {};
    std::memcpy(&header, all.data(), sizeof header);
    const std::string_view content = std::string_view(all).substr(sizeof header);
    if (std::memcmp(header.kind, expected.kind, sizeof header.kind) != 0 || header.source != source ||
        header.content != Mix(1, content.data(), content.size())) {
        return {};
    }
    std::vector<NavTileData> tiles;
    for (size_t at = 0; at < content.size();) {
        uint32_t size;
        std::memcpy(&size, content.data() + at, sizeof size);
        at += sizeof size;
        tiles.emplace_back(content.begin() + at, content.begin() + at + size);
        at += size;
    }
    return tiles;
}

}  // namespace

NavMesh::NavMesh(const NavGeometry& geometry, const NavSettings& settings) : NavMesh(geometry, settings, "") {}

NavMesh::NavMesh(const NavGeometry& geometry, const NavSettings& settings, const std::string& cacheFile)
    : parts(std::make_unique<Parts>(geometry, settings)) {
    const uint64_t source = cacheFile.empty() ? 0 : HashOf(geometry, settings);
    std::vector<NavTileData> tiles;
    if (!cacheFile.empty()) tiles = Load(cacheFile, source);
    if (tiles.empty()) {
        tiles = parts->BuildAll(geometry, settings);
        if (!cacheFile.empty()) Save(cacheFile, source, tiles);
    }
    parts->Install(tiles);
}

NavMesh::~NavMesh() = default;
NavMesh::NavMesh(NavMesh&&) noexcept = default;

std::optional<Vec3> NavMesh::Nearest(Vec3 point, float radius, LayerMask layers) const {
    const Parts::Foot foot = parts->FootNear(point, radius, parts->Filter(layers));
    return foot.polygon ? std::optional(FromDetour(foot.point)) : std::nullopt;
}

std::vector<Vec3> NavMesh::FindPath(Vec3 from, Vec3 to, LayerMask layers) const {
    const dtQueryFilter filter = parts->Filter(layers);
    const Parts::Foot start = parts->FootNear(from, 2, filter), end = parts->FootNear(to, 2, filter);
    if (!start.polygon || !end.polygon) return {};
    dtPolyRef polygons[longestPath];
    int polygonCount = 0, cornerCount = 0;
    parts->query->findPath(start.polygon, end.polygon, start.point, end.point, &filter, polygons, &polygonCount,
                           longestPath);
    if (polygonCount == 0) return {};
    float goal[3];
    std::memcpy(goal, end.point, sizeof goal);
    if (polygons[polygonCount - 1] != end.polygon) {
        parts->query->closestPointOnPoly(polygons[polygonCount - 1], end.point, goal, nullptr);
    }
    float corners[longestPath * 3];
    parts->query->findStraightPath(start.point, goal, polygons, polygonCount, corners, nullptr, nullptr, &cornerCount,
                                   longestPath);
    std::vector<Vec3> path;
    for (int i = 0; i < cornerCount; ++i) path.push_back(FromDetour(corners + i * 3));
    return path;
}

Vec3 NavMesh::Step(Vec3 from, Vec3 to, LayerMask layers) const {
    const dtQueryFilter filter = parts->Filter(layers);
    const Parts::Foot start = parts->FootNear(from, 2, filter);
    if (!start.polygon) return from;
    const float goal[] = {to.x, to.y, to.z};
    float end[3];
    dtPolyRef passed[64];
    int passedCount = 0;
    parts->query->moveAlongSurface(start.polygon, start.point, goal, &filter, end, passed, &passedCount, 64);
    if (passedCount > 0) parts->query->getPolyHeight(passed[passedCount - 1], end, &end[1]);
    return FromDetour(end);
}

void NavMesh::SetClosed(int obstacle, bool closed) {
    const NavGeometry::Box& box = parts->obstacles[obstacle];
    const Bounds bounds = BoundsOf(box);
    const float center[] = {bounds.center.x, bounds.center.y, bounds.center.z};
    const float half[] = {bounds.half.x + parts->reach, bounds.half.y + 1, bounds.half.z + parts->reach};
    dtPolyRef polygons[128];
    int count = 0;
    parts->query->queryPolygons(center, half, &parts->all, polygons, &count, 128);
    for (int i = 0; i < count; ++i) {
        unsigned char number = 0;
        parts->mesh->getPolyArea(polygons[i], &number);
        const NavArea area = NavArea::From(number);
        const Vec3 middle = box.place.Inverse().Point(parts->MiddleOf(polygons[i]));
        const bool isUnder = area.cover == NavArea::CoverOf(obstacle) &&
                             std::fabs(middle.x) < box.half.x + parts->reach &&
                             std::fabs(middle.z) < box.half.z + parts->reach;
        if (isUnder) parts->mesh->setPolyFlags(polygons[i], closed ? area.Flag() | NavArea::closed : area.Flag());
    }
}

}  // namespace engine
