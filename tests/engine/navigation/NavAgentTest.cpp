/*
 * Lets agents walk through whole world frames and checks where they go, how fast and how far. The
 * first case joins a ground of boxes by hand; the second takes its ground from a scene that is
 * loaded, changed and unloaded while the same agent lives on.
 */
#include <doctest/doctest.h>

#include "engine/navigation/NavAgent.h"
#include "engine/navigation/Navigation.h"
#include "engine/platform/device/SimulatedDevice.h"
#include "tests/engine/physics/PhysicsWorld.h"
#include "tests/engine/platform/TestFolder.h"

using namespace engine;

TEST_CASE("an agent walks round a wall, turns the way it walks and stands at its goal") {
    const Files files(TEST_DATA);
    World world(files);
    const auto box = [](Vec3 center, Vec3 size) { return NavGeometry::Box{Matrix::From(center, {}), size / 2}; };
    // The ground's top lies at 0. The wall covers x from -15 to 5, so the shorter way from x = 0
    // leads past its end at x = 5.
    NavGeometry ground{{box({0, -0.5f, 0}, {40, 1, 40}), box({-5, 1, 0}, {20, 2, 1})}, {}};
    world.AddSystem<Navigation>().Join(Navigation::People, {}, std::make_shared<const NavGeometry>(std::move(ground)));
    Object& walker = world.GetScenes().Permanent().Create("walker");
    walker.Pose().SetPosition({0, 0.5f, -5});
    NavAgent& agent = walker.Add<NavAgent>();
    CHECK(agent.IsOnMesh());
    REQUIRE(agent.SetDestination({0, 0, 5}));
    const float length = agent.RemainingDistance();
    // Straight through the wall it would be 10 m; past its bare corners it is 2 * hypot(5, 4.5) +
    // 1, about 14.5 m.
    CHECK(length > 13);
    float fastest = 0, time = 0;
    // The limit of 60 s makes an agent that never arrives fail the checks below instead of hanging
    // the test.
    for (; agent.HasPath() && time < 60; time += 1.0f / 60) {
        world.RunFrame(1.0f / 60);
        fastest = std::max(fastest, agent.Velocity().Length());
        const Vec3 at = walker.Pose().Position();
        CHECK_FALSE((at.x < 5 && std::fabs(at.z) < 0.5f));
    }
    CHECK((walker.Pose().Position() - Vec3(0, 0, 5)).Flat().Length() < 0.2f);
    CHECK(fastest == doctest::Approx(3.5).epsilon(0.05));
    CHECK(time == doctest::Approx(length / 3.5f + 0.45f).epsilon(0.15));  // and some time to speed up and brake
    CHECK(walker.Pose().Forward().z > 0);
    agent.SetDestination({0, 0, -5});
    agent.stopped = true;
    for (int i = 0; i < 60; ++i) world.RunFrame(1.0f / 60);
    CHECK(agent.Velocity().Length() == 0);
    CHECK_FALSE(agent.Warp({500, 0, 0}));
}

TEST_CASE("the ground of a scene comes and goes with it, and a barrier on it sends agents another way") {
    const TestFolder folder;
    PhysicsWorld world;
    world.world.AddSystem<SimulatedDevice>(ApplicationInfo(), folder.path);
    world.world.AddSystem<Navigation>();
    NavAgent& agent = world.Add({-5, 0, -10}).Add<NavAgent>();
    CHECK_FALSE(agent.IsOnMesh());
    Scenes& scenes = world.world.GetScenes();
    Scene& yard = scenes.LoadNow("Yard", LoadMode::Additive);
    world.Step(2);
    CHECK(agent.IsOnMesh());

    REQUIRE(agent.SetDestination({-5, 0, 10}));
    const float shortWay = agent.RemainingDistance();
    world.Run(1);
    FindByPath(yard.Roots(), "Barrier")->SetActive(true);
    world.Step();
    // The agent has walked for a second and yet has farther to go than at the start: its way is
    // planned anew without another SetDestination.
    CHECK(agent.RemainingDistance() > shortWay + 5);
    for (int seconds = 0; agent.HasPath() && seconds < 30; ++seconds) world.Run(1);
    CHECK(Distance(agent.Pose().Position().Flat(), {-5, 0, 10}) < 0.2f);

    agent.moves = false;
    agent.Pose().SetPosition({3, 0.4f, 12});
    world.Step();
    // The object was put at a height of 0.4, but the agent's own position lies on the ground.
    // Around 0 this Approx allows about 0.2, so 0.4 would fail.
    CHECK(agent.Position().y == doctest::Approx(0).epsilon(0.2));
    scenes.Unload(yard);
    world.Step(2);
    CHECK_FALSE(agent.IsOnMesh());
}
