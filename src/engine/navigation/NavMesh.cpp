/*
 * Builds a Detour mesh tile by tile from the joined grounds and answers questions about places,
 * paths and steps on it. Join and Leave work out which tiles are concerned; Renew has them fetched
 * from the store or built on other threads, and Finish puts them into the mesh unless a later work
 * has overtaken them. The threads hold shared grounds and copied settings, not the mesh. Obstacles
 * are flags on polygons, not holes, so Install has to set them again on new tiles. Each change is
 * noted with its area, for walkers to compare with their way.
 */
#include "engine/navigation/NavMesh.h"

#include <DetourNavMesh.h>
#include <DetourNavMeshQuery.h>

#include <algorithm>
#include <atomic>
#include <cmath>
#include <cstring>
#include <future>
#include <map>
#include <set>
#include <thread>

#include "engine/base/Log.h"
#include "engine/math/RayEntry.h"
#include "engine/navigation/NavTile.h"
#include "engine/navigation/NavTileStore.h"

namespace engine {

namespace {

constexpr int LongestPath = 512;  // polygons, and corners
// Together they may take 22 bits of a polygon's number.
constexpr int MostTiles = 1 << 11, MostPolygons = 1 << 11;

struct DetourFreer {
    void operator()(dtNavMesh* p) const { dtFreeNavMesh(p); }
    void operator()(dtNavMeshQuery* p) const { dtFreeNavMeshQuery(p); }
};

/// A tile that is being made, and what of.
struct Tile {
    NavTilePlace place;
    NavGeometry geometry;
    uint64_t source = 0;
    NavTileStore::Tile data;

    // The key in the store. Each result seeds the next, so order counts too: the same boxes joined
    // in another order may be built anew. Settings and place belong to it because the same
    // geometry gives other tiles for other walkers or elsewhere.
    uint64_t HashSource(const NavSettings& settings) const {
        constexpr auto Mix = NavTileStore::Mix;
        uint64_t hash = Mix(Mix(1, &settings, sizeof settings), &place, sizeof place);
        for (const auto* boxes : {&geometry.boxes, &geometry.obstacles}) {
            hash = Mix(hash, boxes->data(), boxes->size() * sizeof(NavGeometry::Box));
        }
        return Mix(hash, geometry.triangles.data(), geometry.triangles.size() * sizeof(Vec3));
    }
};

using Grounds = std::vector<NavMesh::Ground>;

/// Gives each of these tiles what touches it.
std::vector<Tile> Share(const Grounds& grounds, const NavSettings& settings, const std::set<NavTilePlace>& places) {
    // Follows the order of the set. What spans several tiles is copied into each, and what touches
    // none of the wanted places is dropped.
    std::vector<Tile> tiles;
    std::map<NavTilePlace, size_t> index;
    for (const NavTilePlace place : places) {
        index[place] = tiles.size();
        tiles.push_back({.place = place});
    }
    const auto forTouched = [&](const Bounds& bounds, auto give) {
        NavTilePlace::ForTouched(bounds, settings, [&](NavTilePlace place) {
            const auto found = index.find(place);
            if (found != index.end()) give(tiles[found->second].geometry);
        });
    };
    for (const NavMesh::Ground& ground : grounds) {
        for (const NavGeometry::Box& box : ground->boxes) {
            forTouched(BoundsOf(box), [&](NavGeometry& tile) { tile.boxes.push_back(box); });
        }
        // Points left over after the last full triangle are ignored: of 7 points, 0 to 5 make two
        // triangles.
        for (size_t i = 0; i + 2 < ground->triangles.size(); i += 3) {
            const Vec3* const corners = &ground->triangles[i];
            const Bounds bounds = Bounds{corners[0], {}}.Including({corners[1], {}}).Including({corners[2], {}});
            forTouched(bounds,
                       [&](NavGeometry& tile) { tile.triangles.insert(tile.triangles.end(), corners, corners + 3); });
        }
        for (size_t i = 0; i < ground->obstacles.size(); ++i) {
            NavGeometry::Box obstacle = ground->obstacles[i];
            // The layer makes way for a number derived from the index in this ground, by which
            // Mark finds the polygons under this obstacle again.
            obstacle.layer = NavArea::CoverOf(static_cast<int>(i));
            forTouched(BoundsOf(obstacle), [&](NavGeometry& tile) { tile.obstacles.push_back(obstacle); });
        }
    }
    return tiles;
}

// Runs on the thread that Renew starts. Tiles that the store knows are taken from there; the
// missing ones are shared out among the cores and stored together at the end.
std::vector<Tile> Make(const Grounds& grounds, const NavSettings& settings, const std::set<NavTilePlace>& places,
                       NavTileStore& store) {
    std::vector<Tile> tiles = Share(grounds, settings, places);
    std::vector<Tile*> missing;
    for (Tile& tile : tiles) {
        tile.source = tile.HashSource(settings);
        tile.data = store.Find(tile.source);
        if (tile.data) {
            tile.geometry = {};  // large, and the tile may wait for a second
        } else {
            missing.push_back(&tile);
        }
    }
    if (missing.empty()) return tiles;

    std::atomic<size_t> next = 0;
    const auto work = [&] {
        // The atomic counter gives each index to one thread, and each writes to its own tile, so
        // no lock is needed and the result doesn't depend on who is faster.
        for (size_t i; (i = next++) < missing.size();) {
            Tile& tile = *missing[i];
            tile.data = std::make_shared<const NavTileData>(BuildNavTile(tile.geometry, settings, tile.place));
            tile.geometry = {};
        }
    };
    std::vector<std::jthread> others;
    // This thread works too: 8 cores and 3 missing tiles make 2 further threads. Where the number
    // of cores is unknown it is 0, and this thread does everything.
    const size_t threads = std::min<size_t>(std::thread::hardware_concurrency(), missing.size());
    for (size_t i = 1; i < threads; ++i) others.emplace_back(work);
    work();
    // Waits for the threads by joining them; before that the data below may not be there yet.
    others.clear();
    std::vector<std::pair<uint64_t, NavTileStore::Tile>> made;
    for (const Tile* const tile : missing) made.emplace_back(tile->source, tile->data);
    store.Add(made);
    return tiles;
}

std::set<NavTilePlace> PlacesOf(const NavGeometry& ground, const NavSettings& settings) {
    std::vector<NavTilePlace> places;
    const auto add = [&](const Bounds& bounds) {
        NavTilePlace::ForTouched(bounds, settings, [&](NavTilePlace place) { places.push_back(place); });
    };
    for (const NavGeometry::Box& box : ground.boxes) add(BoundsOf(box));
    // The negative size makes it contain nothing, so the first point is looked up in any case.
    // Later points that lie well inside the last tile skip the lookup, which saves most of the
    // work where neighbouring points follow each other.
    Bounds inner{{}, {-1, -1, -1}};  // of the last place: what lies there touches no other
    for (const Vec3 point : ground.triangles) {
        if (inner.Contains(point.Flat())) continue;
        add({point, {}});
        inner = places.back().Area(settings);
        const float margin = 2 * NavTilePlace::Margin(settings);
        inner.half = inner.half - Vec3(margin, 0, margin);
    }
    // Sorting brings equal places together, which unique needs, and lets the set be filled in
    // linear time.
    std::ranges::sort(places);
    return {places.begin(), std::unique(places.begin(), places.end())};
}

Vec3 FromDetour(const float* p) { return {p[0], p[1], p[2]}; }

}  // namespace

// Comes from Renew and is used up by Finish: the future is valid until its tiles have been taken,
// and installed counts those dealt with, whether put in or left out.
struct NavMesh::Work {
    int number;
    std::future<std::vector<Tile>> result;
    std::vector<Tile> tiles;  // once they have come
    size_t installed = 0;
};

struct NavMesh::Parts {
    struct Part {
        Ground ground;
        std::set<NavTilePlace> places;
        std::vector<bool> closed;  // obstacles
    };
    struct Change {
        Bounds where;
        bool opens;
    };

    const NavSettings settings;
    const std::shared_ptr<NavTileStore> store;
    const float reach;  // m, that obstacles keep walkers away
    std::unique_ptr<dtNavMesh, DetourFreer> mesh{dtAllocNavMesh()};
    // Declared after the mesh that it points to, so that it is freed first.
    std::unique_ptr<dtNavMeshQuery, DetourFreer> query{dtAllocNavMeshQuery()};
    const dtQueryFilter all;  // lets everything pass
    std::vector<Part> joined;
    std::vector<Change> changes;         // one for each edition after those that are forgotten
    // An edition is forgotten plus the size of changes, so the change at index i led from edition
    // forgotten + i to the next one.
    size_t forgotten = 0, old = 0;       // how many; the old ones are the next to be forgotten
    std::map<NavTilePlace, int> newest;  // the number of the last work that concerns a place
    int works = 0;

    struct Foot {  // a place on the mesh
        dtPolyRef polygon = 0;
        float point[3];
    };

    Parts(const NavSettings& settings, std::shared_ptr<NavTileStore> store);
    std::shared_ptr<Work> Renew(std::set<NavTilePlace> places);
    void Remove(NavTilePlace place);
    void Install(const Tile& tile);
    void Mark(const NavGeometry::Box& obstacle, int index, bool closed);
    dtQueryFilter Filter(LayerMask layers) const;
    Foot FootNear(Vec3 point, float radius, const dtQueryFilter& filter) const;
    Vec3 MiddleOf(dtPolyRef polygon) const;
};

NavMesh::Parts::Parts(const NavSettings& settings, std::shared_ptr<NavTileStore> store)
    : settings(settings), store(std::move(store)), reach(settings.radius + settings.cell) {
    dtNavMeshParams params{};
    params.tileWidth = params.tileHeight = settings.cell * NavTilePlace::Cells;
    params.maxTiles = MostTiles;
    params.maxPolys = MostPolygons;
    mesh->init(&params);
    query->init(mesh.get(), 8192);
}

std::shared_ptr<NavMesh::Work> NavMesh::Parts::Renew(std::set<NavTilePlace> places) {
    // A new number for these places makes Finish leave out whatever earlier works still hold for
    // them. That loses nothing, as this work starts from all grounds that are joined now.
    ++works;
    for (const NavTilePlace place : places) newest[place] = works;
    Grounds grounds;
    for (const Part& part : joined) grounds.push_back(part.ground);
    // The thread owns copies of all it needs, so grounds may join and leave meanwhile. Letting go
    // of the last pointer to a work whose result hasn't been taken waits for the thread, as
    // futures of std::async do.
    auto result =
        std::async(std::launch::async, [grounds = std::move(grounds), settings = settings, places = std::move(places),
                                        store = store] { return Make(grounds, settings, places, *store); });
    return std::make_shared<Work>(Work{works, std::move(result), {}});
}

void NavMesh::Parts::Remove(NavTilePlace place) {
    const dtTileRef old = mesh->getTileRefAt(place.column, place.row, 0);
    if (old) mesh->removeTile(old, nullptr, nullptr);
}

void NavMesh::Parts::Install(const Tile& tile) {
    Remove(tile.place);
    // Nothing to walk on here: the old tile stays away and no new one comes.
    if (tile.data->empty()) return;
    const int size = static_cast<int>(tile.data->size());
    // Detour writes its links into the data and frees it with the tile, while the store's tile is
    // shared and const; hence a copy from Detour's own allocator. If adding fails, the copy is
    // still ours to free.
    auto* const copy = static_cast<unsigned char*>(dtAlloc(size, DT_ALLOC_PERM));
    std::memcpy(copy, tile.data->data(), tile.data->size());
    if (dtStatusFailed(mesh->addTile(copy, size, DT_TILE_FREE_DATA, 0, nullptr))) {
        dtFree(copy);
        return LogWarning("the walkable ground is too large: a part of it is missing");
    }
    // A new tile knows nothing of closed obstacles, so those near it are marked again. Near
    // includes reach, 0.65 m by default, since Mark goes that far beyond the box.
    const Bounds area = tile.place.Area(settings);
    for (const Part& part : joined) {
        if (!part.places.contains(tile.place)) continue;
        for (size_t i = 0; i < part.closed.size(); ++i) {
            if (!part.closed[i]) continue;
            const Bounds obstacle = BoundsOf(part.ground->obstacles[i]);
            const Vec3 away = obstacle.center - area.center, near = obstacle.half + area.half + Vec3(reach, 0, reach);
            if (std::fabs(away.x) < near.x && std::fabs(away.z) < near.z)
                Mark(part.ground->obstacles[i], static_cast<int>(i), true);
        }
    }
}

dtQueryFilter NavMesh::Parts::Filter(LayerMask layers) const {
    dtQueryFilter filter;
    filter.setIncludeFlags(NavArea::FlagsOf(layers));
    // One excluded flag outweighs the included ones, so a closed polygon keeps its layer's flag
    // and is still impassable.
    filter.setExcludeFlags(NavArea::Closed);
    return filter;
}

// The point means something only where polygon isn't 0. Detour searches a cube, whose corners are
// farther off than the radius: up to 3.46 m for 2 m.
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
    // Skips Detour's checks, so the polygon must come straight from a query on the mesh as it is
    // now.
    mesh->getTileAndPolyByRefUnsafe(polygon, &tile, &poly);
    Vec3 sum;
    for (int i = 0; i < poly->vertCount; ++i) sum += FromDetour(&tile->verts[poly->verts[i] * 3]);
    return sum / static_cast<float>(poly->vertCount);
}

NavMesh::NavMesh(const NavSettings& settings, Ground ground, std::shared_ptr<NavTileStore> store)
    : parts(std::make_unique<Parts>(settings, store ? std::move(store) : std::make_shared<NavTileStore>())) {
    // Finish waits here, so a mesh that is given its ground can be used at once.
    if (ground) Finish(*Join(std::move(ground)));
}

NavMesh::~NavMesh() = default;
NavMesh::NavMesh(NavMesh&&) noexcept = default;

std::shared_ptr<NavMesh::Work> NavMesh::Join(Ground ground) {
    std::set<NavTilePlace> places = PlacesOf(*ground, parts->settings);
    // Counted before the ground is moved away. It must be in joined before Renew, which collects
    // the grounds from there.
    const size_t obstacles = ground->obstacles.size();
    parts->joined.push_back({std::move(ground), places, std::vector<bool>(obstacles)});
    return parts->Renew(std::move(places));
}

// Finds the ground by its pointer, not its content. Tiles that no other ground touches vanish now;
// shared ones keep their old shape until the returned work is finished. Null means that nothing is
// left to do.
std::shared_ptr<NavMesh::Work> NavMesh::Leave(const Ground& ground) {
    const auto gone = std::find_if(parts->joined.begin(), parts->joined.end(),
                                   [&](const Parts::Part& each) { return each.ground == ground; });
    if (gone == parts->joined.end()) return nullptr;
    const std::set<NavTilePlace> places = std::move(gone->places);
    parts->joined.erase(gone);
    std::set<NavTilePlace> shared;
    for (const NavTilePlace place : places) {
        const auto isPart = [&](const Parts::Part& each) { return each.places.contains(place); };
        if (std::any_of(parts->joined.begin(), parts->joined.end(), isPart)) {
            shared.insert(place);
        } else {
            parts->Remove(place);
            // No work bears this number, so one still under way can't bring the tile back.
            parts->newest[place] = ++parts->works;
            parts->changes.push_back({place.Area(parts->settings), false});
        }
    }
    return shared.empty() ? nullptr : parts->Renew(std::move(shared));
}

// Can be spread over frames: 10 tiles with atMost 4 take three calls, and the third returns true.
// Tiles that were overtaken don't count towards atMost, as they cost next to nothing.
bool NavMesh::Finish(Work& work, size_t atMost) {
    if (work.result.valid()) work.tiles = work.result.get();
    while (work.installed < work.tiles.size() && atMost > 0) {
        const Tile& tile = work.tiles[work.installed++];
        if (parts->newest[tile.place] != work.number) continue;
        --atMost;
        parts->Install(tile);
        parts->changes.push_back({tile.place.Area(parts->settings), true});
    }
    return work.installed == work.tiles.size();
}

bool NavMesh::IsReady(const Work& work) {
    return !work.result.valid() || work.result.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

bool NavMesh::IsEmpty() const { return parts->joined.empty(); }

// Forgetting moves changes from one summand to the other and leaves the sum as it is.
int NavMesh::Edition() const { return static_cast<int>(parts->forgotten + parts->changes.size()); }

bool NavMesh::HasChanged(int edition, std::span<const Vec3> way, bool isCutOff) const {
    const auto isOn = [&](const Bounds& where) {
        for (size_t i = 0; i < way.size(); ++i) {
            // The last point is paired with itself, so a way of a single point, somebody standing,
            // is tested too.
            const Vec3 from = way[i].Flat(), to = way[i + 1 < way.size() ? i + 1 : i].Flat();
            if (where.Contains(from)) return true;
            const auto entry = Enter({from, (to - from).Normalized()}, where);
            if (entry && entry->distance <= Distance(from, to)) return true;
        }
        return false;
    };
    // What happened since then is no longer known in full, so the answer is the cautious one.
    if (static_cast<size_t>(edition) < parts->forgotten) return true;
    for (size_t i = static_cast<size_t>(edition) - parts->forgotten; i < parts->changes.size(); ++i) {
        const Parts::Change& change = parts->changes[i];
        // Wherever ground opens, it may be the missing link, so its place doesn't matter.
        if (change.opens && isCutOff) return true;
        // Compared from above, with height dropped on both sides, so a change on another storey
        // counts as well. The margin is there because walls and obstacles keep walkers off by
        // reach.
        Bounds where = change.where;
        where.center.y = 0;
        where.half = where.half + Vec3(parts->reach, 1, parts->reach);
        if (isOn(where)) return true;
    }
    return false;
}

void NavMesh::ForgetChanges() {
    auto& changes = parts->changes;
    // A change outlives at least one call. With 3 changes the first call drops none and calls them
    // old; if 2 more come, the second drops the 3 and leaves the 2 for the third.
    changes.erase(changes.begin(), changes.begin() + static_cast<std::ptrdiff_t>(parts->old));
    parts->forgotten += parts->old;
    parts->old = changes.size();
}

std::optional<Vec3> NavMesh::Nearest(Vec3 point, float radius, LayerMask layers) const {
    const Parts::Foot foot = parts->FootNear(point, radius, parts->Filter(layers));
    return foot.polygon ? std::optional(FromDetour(foot.point)) : std::nullopt;
}

std::vector<Vec3> NavMesh::FindPath(Vec3 from, Vec3 to, LayerMask layers) const {
    const dtQueryFilter filter = parts->Filter(layers);
    const Parts::Foot start = parts->FootNear(from, 2, filter), end = parts->FootNear(to, 2, filter);
    if (!start.polygon || !end.polygon) return {};
    dtPolyRef polygons[LongestPath];
    int polygonCount = 0, cornerCount = 0;
    parts->query->findPath(start.polygon, end.polygon, start.point, end.point, &filter, polygons, &polygonCount,
                           LongestPath);
    if (polygonCount == 0) return {};
    float goal[3];
    std::memcpy(goal, end.point, sizeof goal);
    // Where the end can't be reached, Detour returns the way to the polygon that came nearest. The
    // goal then moves to the point of that polygon closest to the end, and callers see from the
    // last corner that the way is cut off.
    if (polygons[polygonCount - 1] != end.polygon) {
        parts->query->closestPointOnPoly(polygons[polygonCount - 1], end.point, goal, nullptr);
    }
    float corners[LongestPath * 3];
    parts->query->findStraightPath(start.point, goal, polygons, polygonCount, corners, nullptr, nullptr, &cornerCount,
                                   LongestPath);
    std::vector<Vec3> path;
    for (int i = 0; i < cornerCount; ++i) path.push_back(FromDetour(corners + i * 3));
    return path;
}

// Stays where it is when there is no open ground within 2 m. Closed polygons and other layers stop
// it like the mesh's edge, as the filter applies to the move too.
Vec3 NavMesh::Step(Vec3 from, Vec3 to, LayerMask layers) const {
    const dtQueryFilter filter = parts->Filter(layers);
    const Parts::Foot start = parts->FootNear(from, 2, filter);
    if (!start.polygon) return from;
    const float goal[] = {to.x, to.y, to.z};
    float end[3];
    dtPolyRef passed[64];
    int passedCount = 0;
    parts->query->moveAlongSurface(start.polygon, start.point, goal, &filter, end, passed, &passedCount, 64);
    // Moving along the surface leaves the height inexact, so it is read from the polygon where the
    // step ended.
    if (passedCount > 0) parts->query->getPolyHeight(passed[passedCount - 1], end, &end[1]);
    return FromDetour(end);
}

// The state is kept in the part, so it also reaches tiles that are installed later. Nothing
// happens for a ground that hasn't joined or has left, nor when the state is the same, which
// spares walkers a needless change.
void NavMesh::SetClosed(const NavGeometry& ground, int obstacle, bool closed) {
    for (Parts::Part& part : parts->joined) {
        if (part.ground.get() != &ground || part.closed[obstacle] == closed) continue;
        part.closed[obstacle] = closed;
        const NavGeometry::Box& box = ground.obstacles[obstacle];
        parts->Mark(box, obstacle, closed);
        parts->changes.push_back({BoundsOf(box), !closed});
    }
}

void NavMesh::Parts::Mark(const NavGeometry::Box& box, int index, bool closed) {
    const Bounds bounds = BoundsOf(box);
    const float center[] = {bounds.center.x, bounds.center.y, bounds.center.z};
    const float half[] = {bounds.half.x + reach, bounds.half.y + 1, bounds.half.z + reach};
    dtPolyRef polygons[128];
    int count = 0;
    // Uses the filter that lets everything pass: with one from Filter, closed polygons wouldn't be
    // found and could never open again.
    query->queryPolygons(center, half, &all, polygons, &count, 128);
    for (int i = 0; i < count; ++i) {
        unsigned char number = 0;
        mesh->getPolyArea(polygons[i], &number);
        const NavArea area = NavArea::From(number);
        // Measured along the box's own axes, since the bounds searched above are larger than a
        // turned box. The cover number isn't enough by itself: obstacles of different grounds with
        // the same index share it.
        const Vec3 middle = box.place.Inverse().Point(MiddleOf(polygons[i]));
        const bool isUnder = area.cover == NavArea::CoverOf(index) && std::fabs(middle.x) < box.half.x + reach &&
                             std::fabs(middle.z) < box.half.z + reach;
        // Sets all flags anew from the area, so opening needs no memory of what they were before.
        if (isUnder) mesh->setPolyFlags(polygons[i], closed ? area.Flag() | NavArea::Closed : area.Flag());
    }
}

}  // namespace engine
