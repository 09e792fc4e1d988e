/*
 * Builds meshes from a few boxes and compares the ways found on them with lengths and places that
 * can be worked out by hand. Most grounds start from the same flat square; boxes added to it
 * become walls, kerbs, roads or posts. Further cases change a mesh while it is in use, by closing
 * obstacles and by joining and leaving grounds, or build it again from a file of stored tiles.
 * Agents are 0.35 m in radius here, which is where the odd decimals in the expected numbers come
 * from.
 */
#include <doctest/doctest.h>

#include <filesystem>
#include <fstream>

#include "engine/navigation/NavMesh.h"
#include "engine/navigation/NavTileStore.h"
#include "tests/engine/platform/TestFolder.h"

using namespace engine;

namespace {

// Takes the whole size, while the geometry holds half of it, and the yaw in degrees.
NavGeometry::Box Box(Vec3 center, Vec3 size, float yaw = 0) {
    return {Matrix::From(center, Quat::Euler(0, yaw, 0)), size / 2};
}

/// Flat ground of 60 x 60 m whose surface lies at 0.
NavGeometry Ground() { return {{Box({0, -0.5f, 0}, {60, 1, 60})}, {}}; }

// Takes its geometry by value, so a test may go on changing its own copy. Whoever wants to close
// obstacles of a ground or take it away again keeps the result, as SetClosed and Leave are told by
// it which ground is meant.
NavMesh::Ground Share(NavGeometry geometry) { return std::make_shared<const NavGeometry>(std::move(geometry)); }

float Length(const std::vector<Vec3>& path) {
    float length = 0;
    for (size_t i = 1; i < path.size(); ++i) length += Distance(path[i - 1], path[i]);
    return length;
}

}  // namespace

TEST_CASE("a path leads round a house, up a kerb and not over a wall") {
    NavGeometry geometry = Ground();
    // The house covers x from -10 to 10 and z from -5 to 5, right across the straight way.
    geometry.boxes.push_back(Box({0, 5, 0}, {20, 10, 10}));
    geometry.boxes.push_back(Box({20, 0.075f, 0}, {10, 0.15f, 60}));  // a pavement
    const NavMesh mesh({}, Share(geometry));
    const std::vector<Vec3> path = mesh.FindPath({0, 0, -15}, {0, 0, 15});
    REQUIRE(path.size() >= 4);
    CHECK(path.front().z == doctest::Approx(-15));
    // The corner to pass is at (10.35, -5.35), so each slanted leg is hypot(10.35, 15 - 5.35),
    // about 14.15 m, and the leg along the house 2 * 5.35 = 10.7 m: 39 m in all.
    const float shortest = 2 * std::hypot(10.35f, 9.65f) + 10.7f;  // past two corners, a radius away
    CHECK(Length(path) == doctest::Approx(shortest).epsilon(0.05));
    CHECK(mesh.FindPath({12, 0, 0}, {20, 0.15f, 0}).back().y == doctest::Approx(0.15).epsilon(1));
    // Ground level is 2 m away and would be found within 3 m if there were mesh; the roof, 8 m
    // above, is out of reach.
    CHECK_FALSE(mesh.Nearest({0, 2, 0}, 3));                     // inside the house there is no floor
    CHECK(mesh.Nearest({0, 10, 0}, 0.5f));                       // but a roof
    CHECK(mesh.FindPath({0, 0, -15}, {0, 10, 0}).back().y < 1);  // nobody climbs it: the way ends below
    // The wall's face is at z = -5, so the step ends a radius before it, at -5.35, but keeps its
    // whole way in x.
    const Vec3 stopped = mesh.Step({0, 0, -6}, {0.5f, 0, -4});   // slides along the wall
    CHECK(stopped.x == doctest::Approx(0.5));
    CHECK(stopped.z == doctest::Approx(-5.35).epsilon(0.06));
    // A start far from the mesh gives no path at all, unlike a goal that can't be reached, which
    // gives a path to a place near it.
    CHECK(mesh.FindPath({500, 0, 0}, {0, 0, 15}).empty());
}

TEST_CASE("each obstacle closes the ground under it while it is told to") {
    NavGeometry geometry = Ground();
    // The walls cover x from -32 to -12, -8 to 8 and 12 to 32. The outer ones stick out over the
    // ground's edge at 30, which leaves just two gaps of 4 m, around x = -10 and x = 10.
    const NavGeometry::Box wall[] = {Box({-22, 1, 0}, {20, 2, 1}), Box({0, 1, 0}, {16, 2, 1}),
                                     Box({22, 1, 0}, {20, 2, 1})};
    geometry.boxes.insert(geometry.boxes.end(), std::begin(wall), std::end(wall));
    // The first obstacle fills the left gap, the other two half of the right gap each: 8 to 10 and
    // 10 to 12. Turning a box by 180 degrees must not change what it covers.
    geometry.obstacles = {Box({-10, 0.5f, 0}, {4, 1, 1}), Box({9, 0.5f, 0}, {2, 1, 1}, 180),
                          Box({11, 0.5f, 0}, {2, 1, 1})};
    const NavMesh::Ground ground = Share(geometry);
    NavMesh mesh({}, ground);
    // Tells which gap a path takes. Both ends lie behind the middle wall, so a path that gets
    // across has to bend at a gap, and the sign of x at that corner tells which one. A path that
    // ends before z = 5 hasn't got across.
    const auto gate = [&](float fromX) -> std::string {
        const std::vector<Vec3> path = mesh.FindPath({fromX, 0, -10}, {fromX, 0, 10});
        if (path.back().z < 5) return "none";
        for (const Vec3 corner : path) {
            if (std::fabs(corner.z) < 2) return corner.x < 0 ? "left" : "right";
        }
        return "through a wall";
    };
    CHECK(gate(-5) == "left");
    mesh.SetClosed(*ground, 0, true);
    CHECK(gate(-5) == "right");
    mesh.SetClosed(*ground, 1, true);
    CHECK(gate(-5) == "right");  // past the other half
    mesh.SetClosed(*ground, 2, true);
    CHECK(gate(-5) == "none");
    CHECK(gate(5) == "none");
    // The closed box begins at z = -0.5, so with the radius the edge of the mesh is at -0.85.
    const Vec3 edge = mesh.Step({-10, 0, -2}, {-10, 0, 0});
    CHECK(edge.z == doctest::Approx(-0.85).epsilon(0.4));
    mesh.SetClosed(*ground, 1, false);
    CHECK(gate(-5) == "right");
    mesh.SetClosed(*ground, 0, false);
    CHECK(gate(-5) == "left");
}

TEST_CASE("who keeps to the road goes round on it") {
    NavGeometry geometry = Ground();
    constexpr int Road = 6;
    // The roads form a U whose surface lies level with the ground: two arms around x = -20 and x =
    // 20, joined at z = 20. They are boxes 1 to 3; box 0, the ground, keeps its layer.
    for (const float x : {-20.0f, 20.0f}) geometry.boxes.push_back(Box({x, -0.1f, 0}, {8, 0.2f, 48}));
    geometry.boxes.push_back(Box({0, -0.1f, 20}, {48, 0.2f, 8}));
    for (size_t i = 1; i < 4; ++i) geometry.boxes[i].layer = Road;
    geometry.boxes.push_back(Box({0, 0.075f, 0}, {32, 0.15f, 32}));  // a pavement between them
    const NavMesh mesh({}, Share(geometry));
    const Vec3 from(-20, 0, -20), to(20, 0, -20);
    CHECK(Length(mesh.FindPath(from, to)) == doctest::Approx(40).epsilon(0.02));
    // Along the inner edge of the U it is at least 2 * hypot(4, 36) + 32, about 104 m, against 40
    // m straight across.
    CHECK(Length(mesh.FindPath(from, to, LayerMask{Road})) > 100);
    CHECK(mesh.Nearest({0, 0, 0}, 3));
    CHECK_FALSE(mesh.Nearest({0, 0, 0}, 3, LayerMask{Road}));
}

TEST_CASE(
    "tiles that were made before give the same mesh, and are refused when they are damaged or of something else") {
    const TestFolder folder;
    const std::string file = folder / "cache/tiles";
    NavGeometry geometry = Ground();
    geometry.boxes.push_back(Box({3, 1, 0}, {10, 2, 1}, 30));
    // Each call makes a new mesh and a new store on the same file, from the geometry as it is at
    // that moment. So a later call can only know of earlier ones through the file.
    const auto path = [&] {
        return NavMesh({}, Share(geometry), std::make_shared<NavTileStore>(file)).FindPath({0, 0, -10}, {5, 0, 10});
    };
    const auto size = [&] { return std::filesystem::file_size(file); };
    const std::vector<Vec3> built = path();
    const auto whole = size();
    CHECK(path() == built);
    CHECK(size() == whole);  // nothing was made
    // Opening for reading as well as writing keeps the contents, so just a few bytes in the middle
    // are overwritten. The stream is a temporary and closes at the end of the line, before the
    // file is read again.
    std::fstream(file, std::ios::binary | std::ios::in | std::ios::out).seekp(200) << "damage";
    CHECK(path() == built);
    const auto mended = size();
    CHECK(mended > whole);
    CHECK(mended < 2 * whole);  // only what was damaged
    // Cuts into the end of the file. The first path then meets the cut, the second one what the
    // first has left in the file.
    std::filesystem::resize_file(file, mended - 10);
    CHECK(path() == built);
    CHECK(path() == built);
    geometry.boxes.pop_back();
    // A straight way has two points. Stored tiles of the old geometry would still lead round the
    // wall.
    CHECK(path().size() == 2);  // the wall is gone
}

TEST_CASE("grounds join where they meet, and leave the others as they were") {
    // The pier covers x from 30 to 60 and begins just where the ground ends. The block at x = 40
    // leaves 1.5 m on either side of it.
    const auto pier = Share({{Box({45, -0.5f, 0}, {30, 1, 6}), Box({40, 1, 0}, {1, 2, 3})}, {}});
    NavMesh mesh({}, Share(Ground()));
    const auto reach = [&] {
        const std::vector<Vec3> way = mesh.FindPath({0, 0, 0}, {55, 0, 0});
        return way.empty() ? 0 : way.back().x;
    };
    // One way stays 50 m from the seam at x = 30, the other ends a metre before it.
    const std::vector<Vec3> far{{-20, 0, 0}, {-20, 0, 20}}, along{{0, 0, 0}, {29, 0, 0}};
    CHECK(reach() == 0);
    const int before = mesh.Edition();
    mesh.Finish(*mesh.Join(pier));
    CHECK(reach() == doctest::Approx(55).epsilon(0.01));
    CHECK(mesh.HasChanged(before, along, false));
    CHECK_FALSE(mesh.HasChanged(before, far, false));
    // With true, even a way far from the change counts as changed since that edition.
    CHECK(mesh.HasChanged(before, far, true));
    CHECK_FALSE(mesh.HasChanged(mesh.Edition(), along, true));
    // After forgetting once, the edition from before can still be asked about; after the second
    // time it can't, and every way then counts as changed unless the edition is the present one.
    mesh.ForgetChanges();
    CHECK_FALSE(mesh.HasChanged(before, far, false));
    mesh.ForgetChanges();
    CHECK(mesh.HasChanged(before, far, false));  // nobody knows any more
    CHECK_FALSE(mesh.HasChanged(mesh.Edition(), along, true));
    const auto work = mesh.Leave(pier);
    REQUIRE(work);
    mesh.Finish(*work);
    CHECK(reach() == 0);
    CHECK(mesh.Nearest({29, 0, 0}, 0.5f));
    CHECK_FALSE(mesh.Nearest({33, 0, 0}, 1));
}

TEST_CASE("who has room on a narrow pavement finds the mesh there") {
    NavGeometry geometry = Ground();
    // The pavement runs from x = -0.7 to the house wall at x = 1.5, with a thin post every 3 m
    // near its outer edge.
    geometry.boxes.push_back(Box({0.4f, 0.075f, 0}, {2.2f, 0.15f, 60}));
    geometry.boxes.push_back(Box({2.5f, 5, 0}, {2, 10, 60}));
    for (int i = 0; i < 20; ++i) geometry.boxes.push_back(Box({-0.4f, 1, -28.5f + 3 * i}, {0.2f, 2, 0.2f}));
    const NavMesh mesh({}, Share(geometry));
    int free = 0, missed = 0;
    for (float z = -25; z < 25; z += 0.23f) {
        // The last x is kept below 1.15, a radius from the house wall.
        for (float x = -0.3f; x < 1.15f; x += 0.19f) {
            // The distance along z to the nearest post, as posts stand at -28.5 and every 3 m from
            // there. The next line leaves out places less than a radius from a post's square of
            // 0.2 m: beside a post, x = -0.11 is 0.19 m away and left out, x = 0.08 is 0.38 m away
            // and counts.
            const float past = std::fabs(std::remainder(z + 28.5f, 3.0f));
            if (std::hypot(std::max(0.0f, std::fabs(x + 0.4f) - 0.1f), std::max(0.0f, past - 0.1f)) < 0.35f) continue;
            ++free;
            missed += !mesh.Nearest({x, 0.15f, z}, 0.4f);
        }
    }
    // Guards the next check, which would say little if nearly all places were left out.
    CHECK(free > 1000);
    CHECK(missed < free / 100);
}
