#include <doctest/doctest.h>

#include "engine/data/Files.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/Navigation.h"
#include "engine/objects/World.h"

using namespace engine;

TEST_CASE("an agent walks round a wall, turns the way it walks and stands at its goal") {
    const Files files(TEST_DATA);
    World world(files);
    const auto box = [](Vec3 center, Vec3 size) { return NavGeometry::Box{Matrix::From(center, {}), size / 2}; };
    world.AddSystem<Navigation>().SetMesh(
        NavMesh({{box({0, -0.5f, 0}, {40, 1, 40}), box({-5, 1, 0}, {20, 2, 1})}, {}}, {}));
    Object& walker = world.GetScenes().Permanent().Create("walker");
    walker.Pose().SetPosition({0, 0.5f, -5});
    NavAgent& agent = walker.Add<NavAgent>();
    CHECK(agent.IsOnMesh());
    REQUIRE(agent.SetDestination({0, 0, 5}));
    const float length = agent.RemainingDistance();
    CHECK(length > 13);
    float fastest = 0, time = 0;
    for (; agent.HasPath() && time < 60; time += 1.0f / 60) {
        world.RunFrame(1.0f / 60);
        fastest = std::max(fastest, agent.Velocity().Length());
        const Vec3 at = walker.Pose().Position();
        CHECK_FALSE((at.x < 5 && std::fabs(at.z) < 0.5f));
    }
    CHECK((walker.Pose().Position() - Vec3(0, 0, 5)).Flat().Length() < 0.2f);
    CHECK(fastest == doctest::Approx(3.5).epsilon(0.02));
    CHECK(time == doctest::Approx(length / 3.5f + 0.45f).epsilon(0.15));  // and some time to speed up and brake
    CHECK(walker.Pose().Forward().z > 0);
    agent.SetDestination({0, 0, -5});
    agent.stopped = true;
    for (int i = 0; i < 60; ++i) world.RunFrame(1.0f / 60);
    CHECK(agent.Velocity().Length() == 0);
    CHECK_FALSE(agent.Warp({500, 0, 0}));
}
