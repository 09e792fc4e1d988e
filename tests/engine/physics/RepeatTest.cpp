/*
 * Runs the same physics more than once and compares world hashes, so that hidden state, such as a
 * dependence on addresses or leftovers of an earlier scene, shows as a difference. One case steps
 * two equal worlds in turn; the other loads a scene three times into a single world.
 */
#include <doctest/doctest.h>

#include "tests/engine/physics/BodyChassis.h"
#include "tests/engine/physics/PhysicsWorld.h"
#include "tests/engine/physics/StrutCar.h"

using namespace engine;

namespace {

/// Cars among heaps of boxes, a limp figure and a walker that pushes whatever is in its way.
struct Turmoil : PhysicsWorld {
    // The 60 boxes stand in six columns and ten layers: number 13 gets x = 13 % 6 * 2 = 2 and y =
    // 0.6 + 2 * 1.1 = 2.8.
    Turmoil() {
        AddBox({0, -0.5f, 0}, {400, 1, 400});
        walker = &AddBox({0, 0.9f, -20}, {0.5f, 1.8f, 0.5f}).Owner();
        for (int i = 0; i < 60; ++i)
            AddLooseBox({static_cast<float>(i % 6) * 2, 0.6f + static_cast<float>(i / 6) * 1.1f, 0}).SetMass(20);
        for (int i = 0; i < 4; ++i) {
            Body& body = AddLooseBox({static_cast<float>(i) * 3, 1, -30}, StrutCar<BodyChassis>::Size);
            body.SetMass(StrutCar<BodyChassis>::Mass);
            cars.push_back(StrutCar<BodyChassis>({body, queries}));
        }
        Copy("Ragdoll", {2, 0, -5});
    }
    void Advance() {
        // Steering is drawn from the world's own generator, so the runs match only while both
        // worlds draw equally often.
        for (auto& car : cars) car.Step(world.GetRandom().Range(-5.0f, 25.0f), 10);
        walker->Pose().SetPosition(walker->Pose().Position() + Vec3(0, 0, 0.03f));
        Step();
    }

    Object* walker;
    std::vector<StrutCar<BodyChassis>> cars;
};

}  // namespace

TEST_CASE("two runs of a minute are the same, bit for bit") {
    Turmoil first, second;
    for (int seconds = 0; seconds < 60; ++seconds) {
        for (int step = 0; step < 50; ++step) {
            first.Advance();
            second.Advance();
        }
        // Compared after 50 steps at a time; the first difference ends the test, as later ones
        // would only follow from it.
        REQUIRE(first.world.Hash() == second.world.Hash());
    }
}

TEST_CASE("a scene that is loaded again repeats its run, and permanent objects stay") {
    PhysicsWorld world;
    Body& permanent = world.AddLooseBall({100, 1000, 0});
    std::vector<uint64_t> hashes;
    for (int round = 0; round < 3; ++round) {
        world.world.GetScenes().LoadNow("Heap", LoadMode::Single);
        // The ball outlives the load and keeps its fall, so it must be put back, or the rounds
        // would begin differently.
        permanent.Pose().SetPose({100, 1000, 0}, {});
        permanent.SetVelocity({});
        world.Run(3);
        hashes.push_back(world.world.Hash());
        // Three seconds of free fall are about 44 m, so passing 40 shows that the ball is still
        // simulated.
        CHECK(permanent.Pose().Position().y < 1000 - 40);
    }
    CHECK(hashes[0] == hashes[1]);
    CHECK(hashes[1] == hashes[2]);
}
