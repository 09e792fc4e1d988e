/*
 * Checks the city's ground with the physics and navigation of a running game: a path along the
 * main street, the height of the street at two points, and the height of each place's view above
 * what lies below it.
 */
#include <doctest/doctest.h>

#include "core/container/SceneContext.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "player/manager/IPlayerManager.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "tests/Game.h"

using namespace Vontra;
using doctest::Approx;

namespace {

/// m, of what somebody at that place stands on.
float GroundBelow(engine::World& world, Vec3 place) {
    // Looks 10 m down. A miss gives -100, far from any height expected here, so that the check
    // fails with a number to read.
    const auto hit = world.Get<engine::Physics>().Raycast({place, {0, -1, 0}}, 10, {});
    return hit ? hit->point.y : -100;
}

}  // namespace

TEST_CASE("one can walk all along the main street, on what one sees") {
    Game game("Mission0");
    const Vec3 start(14, 0.15f, -215), goal(36, 0.15f, 215);
    const std::vector<Vec3> way = game.world.Get<engine::Navigation>().Mesh()->FindPath(start, goal);
    REQUIRE(way.size() > 1);
    CHECK(Distance(way.back(), goal) < 0.5f);
    float length = 0;
    for (size_t i = 1; i < way.size(); ++i) length += Distance(way[i - 1], way[i]);
    // Start and goal are about 430.6 m apart, so a way of up to about 473.6 m passes; a longer
    // detour fails.
    CHECK(length < 1.1f * Distance(start, goal));

    CHECK(GroundBelow(game.world, {14, 3, -102}) == Approx(0.15f));  // pavement
    CHECK(GroundBelow(game.world, {25, 3, -102}) == Approx(0).epsilon(1e-3));
    game.Run(1);
    const auto& player = SceneContext::Instance(game.world).GetBean<IPlayerManager>();
    CHECK(player.GetPlayerPosition().y == Approx(0.15f).epsilon(0.1));
}

TEST_CASE("each place of the city has ground where it is seen from") {
    Game game("Mission0");
    for (const char* name :
         {"BeachSubScene", "CasinoSubScene", "DesertSubScene", "DocksSubScene", "EliteSubScene", "GhettoSubScene"}) {
        CAPTURE(name);
        const engine::Object* const view = game.LoadPlace(name).Find("View");
        REQUIRE(view);
        const Vec3 eye = view->Pose().Position();
        // Approx allows epsilon * (1 + the larger value), so about 0.3 m here.
        CHECK(eye.y - GroundBelow(game.world, eye) == Approx(2.2f).epsilon(0.1));
        game.UnloadPlace(name);
    }
}
