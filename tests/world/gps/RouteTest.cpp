#include <doctest/doctest.h>

#include "engine/math/Random.h"
#include "world/gps/AlgorithmAStar.h"
#include "world/gps/AlgorithmDijkstra.h"
#include "world/gps/GpsCalculator.h"

using namespace Vontra;
using namespace Vontra::Zan::Mission::GPS;
using namespace Vontra::Zan::Mission::GPS::Math;

namespace {

GpsMap MapOf(std::vector<Vec3> points, std::vector<std::pair<int, int>> links) {
    std::vector<GpsPoint> all(points.size());
    for (size_t i = 0; i < points.size(); ++i) all[i].Point = points[i];
    for (const auto& [from, to] : links) all[from].LinkedPointIndexes.push_back(to);
    GpsMap map;
    for (GpsPoint& point : all) map.Add(std::move(point));
    map.FixLinks();
    return map;
}

std::vector<int> Indexes(const PathFinderAlgorithm::Path* path) {
    std::vector<int> indexes;
    for (const GpsPoint* point : path ? *path : PathFinderAlgorithm::Path()) indexes.push_back(point->MapIndex);
    return indexes;
}

float LengthOf(const PathFinderAlgorithm::Path& path) {
    float length = 0;
    for (size_t i = 1; i < path.size(); ++i) length += Distance(path[i - 1]->Point, path[i]->Point);
    return length;
}

}  // namespace

TEST_CASE("the heap hands out the smallest first, and says when it is empty") {
    BinaryMinHeap<int> heap;
    CHECK_THROWS_WITH(heap.ExtractRootItem(), "The heap is empty");
    for (int i = 0; i < 16; ++i) heap.AddItem(i * 7 % 16);
    CHECK(heap.Capacity() == 31);
    for (int i = 0; i < 16; ++i) CHECK(heap.ExtractRootItem() == i);
    heap.BuildHeap({5, 2, 9, 1});
    CHECK(heap.ExtractRootItem() == 1);
    CHECK(heap.Count() == 3);
}

TEST_CASE("of two ways that are equally long the one that was met first is taken") {
    const GpsMap map = MapOf({{0, 0, 0}, {1, 0, 1}, {1, 0, -1}, {2, 0, 0}}, {{0, 2}, {0, 1}, {1, 3}, {2, 3}});
    AlgorithmAStar search(map);
    CHECK(Indexes(search.GetPath(map[0], map[3])) == std::vector{3, 2, 0});
    CHECK(Indexes(search.GetPath(map[1], map[1])) == std::vector{1});
}

TEST_CASE("after a search that has found nothing the next one finds its way") {
    const GpsMap map = MapOf({{0, 0, 0}, {1, 0, 0}, {9, 0, 0}}, {{0, 1}});
    AlgorithmAStar search(map);
    AlgorithmDijkstra other(map);
    CHECK(!search.GetPath(map[0], map[2]));
    CHECK(!other.GetPath(map[0], map[2]));
    CHECK(Indexes(search.GetPath(map[0], map[1])) == std::vector{1, 0});
    CHECK(Indexes(other.GetPath(map[0], map[1])) == std::vector{0, 1});
}

TEST_CASE("both searches find the shortest way through any city") {
    Random random(5);
    std::vector<Vec3> points;
    std::vector<std::pair<int, int>> links;
    for (int i = 0; i < 400; ++i) {
        points.push_back({static_cast<float>(i % 20) * 50 + random.Range(-20.0f, 20.0f), 0,
                          static_cast<float>(i / 20) * 50 + random.Range(-20.0f, 20.0f)});
        if (i % 20 > 0 && random.Share() < 0.8f) links.push_back({i, i - 1});
        if (i >= 20 && random.Share() < 0.8f) links.push_back({i, i - 20});
    }
    const GpsMap map = MapOf(points, links);
    AlgorithmAStar search(map);
    AlgorithmDijkstra exact(map);
    for (int i = 0; i < 200; ++i) {
        const GpsPoint &from = map[random.Range(0, 400)], &to = map[random.Range(0, 400)];
        const auto *found = search.GetPath(from, to), *best = exact.GetPath(from, to);
        REQUIRE(static_cast<bool>(found) == static_cast<bool>(best));
        if (found) CHECK(LengthOf(*found) == doctest::Approx(LengthOf(*best)).epsilon(1e-4));
    }
}

TEST_CASE("a route begins and ends on the street, beside the player and his goal") {
    // One street along x, and one that turns off it.
    const GpsMap map = MapOf({{0, 0, 0}, {100, 0, 0}, {200, 0, 0}, {200, 0, 100}}, {{0, 1}, {1, 2}, {2, 3}});
    const GpsCalculator calculator(map);
    AlgorithmAStar search(map);

    const auto line = calculator.CalculatePath({30, 0, 6}, {194, 0, 70}, search, true);
    REQUIRE(line.size() >= 2);
    CHECK(line.back() == Vec3(30, 0, 0));
    CHECK(line.front() == Vec3(200, 0, 70));

    const auto abeam = calculator.CalculatePath({100, 0, 6}, {194, 0, 70}, search, true);  // of a point of the map
    CHECK(abeam.back() == Vec3(100, 0, 0));

    const auto sameStreet = calculator.CalculatePath({20, 0, 5}, {80, 0, -5}, search, true);
    for (const Vec3 point : sameStreet) CHECK((point.x >= 19.9f && point.x <= 80.1f));

    const auto hasLine = [&](Vec3 player, Vec3 target) {
        return !calculator.CalculatePath(player, target, search, true).empty();
    };
    CHECK(hasLine({60, 0, 12}, {60, 0, 15}));
    CHECK(hasLine({20, 0, 3}, {60, 0, 45}));  // to where he leaves the street
    CHECK_FALSE(hasLine({50, 0, 10}, {60, 0, 45}));
    CHECK(hasLine({20, 0, 3}, {80, -5, 0}));
    CHECK_FALSE(hasLine({20, -5, 3}, {80, -5, 0}));  // both are in a tunnel

    const GpsMap apart = MapOf({{0, 0, 0}, {10, 0, 0}, {500, 0, 0}, {510, 0, 0}}, {{0, 1}, {2, 3}});
    AlgorithmAStar lost(apart);
    CHECK(GpsCalculator(apart).CalculatePath({0, 0, 0}, {500, 0, 0}, lost, true).empty());
}
