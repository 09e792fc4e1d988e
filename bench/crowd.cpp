// What a crowd costs: bodies with controllers, animation and feet that find kerbs run up and down the main street. Game
// only, nothing is drawn: bench/run crowd
#include <algorithm>
#include <chrono>
#include <cstdio>
#include <memory>

#include "core/container/SceneContext.h"
#include "engine/animation/Animator.h"
#include "engine/objects/Search.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "player/humanoid/HumanoidMovementController.h"
#include "player/manager/IPlayerManager.h"
#include "services/gamemode/IGameModeManager.h"
#include "services/sound/ISoundManager.h"
#include "tests/Game.h"

using namespace Vontra;

namespace {

// Measures the same loop twice, first on the street as the game mode leaves it and then with a
// hundred runners, so that the difference is their price. Crowd starts the mode and lets it settle
// before anything is timed. Each Runner feeds its own controller one input a frame, ahead of the
// world's frame, and both count in the time. Nothing takes runners away again, so the empty street
// has to be measured first.
struct Runner {
    Body& body;
    std::unique_ptr<HumanoidMovementController> controller;
    float way = 1;  // along the street

    void Step() {
        // One test serves both ends: with way 1 it turns beyond z = 60, with way -1 beyond z =
        // -60. After the turn the product is negative, so it doesn't turn again until the other
        // end.
        if (body.Pose().Position().z * way > 60) way = -way;
        HumanoidMovementInput input;
        input.ForwardInput = 1;
        input.LookDirection = Vec3(0, 0, way);
        controller->MoveProcess(input);
    }
};

struct Crowd : Game {
    std::vector<Runner> runners;

    Crowd() {
        Get<IGameModeManager>().RunGameMode("GlobalGame");
        Run(3);
    }
    // Four to a row, rows 4 m apart, two on each side. Index 7 gets x = 18 - 1 = 17 and z = 1 * 4
    // - 50 = -46.
    void Add(int index) {
        const float side = index % 2 ? 18.0f : 32.0f;
        const Vec3 place(side - static_cast<float>(index / 2 % 2), 0.3f, static_cast<float>(index / 4) * 4 - 50);
        Object& person = world.GetTemplates().Get("Person/Walker").Copy(world.GetScenes().Active(), place, {});
        auto& player = SceneContext::Instance(world).GetBean<IPlayerManager>();
        auto& sounds = Get<ISoundManager>();
        Assets& assets = world.GetAssets();
        // The reference holds only until the next emplace_back, which may move the runners.
        Runner& runner = runners.emplace_back(Runner{*FindComponent<Body>(person)});
        runner.controller = std::make_unique<HumanoidMovementController>(HumanoidMovementController::Surroundings{
            world, sounds, player.GetGroundedLayerMask(), assets.Get<PhysicsMaterial>("HighFriction"),
            assets.Get<PhysicsMaterial>("ZeroFriction")});
        runner.controller->Init(runner.body, *FindComponent<Collider>(person), *FindComponent<Animator>(person));
    }
    /// ms a frame, the median of many.
    double Measure() {
        using Clock = std::chrono::steady_clock;
        std::vector<double> times;
        for (int i = 0; i < 600; ++i) {
            const auto start = Clock::now();
            for (Runner& runner : runners) runner.Step();
            world.RunFrame(Time::Step);
            times.push_back(std::chrono::duration<double, std::milli>(Clock::now() - start).count());
        }
        std::ranges::nth_element(times, times.begin() + 300);
        return times[300];
    }
};

}  // namespace

int main() {
    Crowd crowd;
    const double alone = crowd.Measure();
    for (int i = 0; i < 100; ++i) crowd.Add(i);
    const double together = crowd.Measure();
    std::printf("the street alone                %8.2f ms a frame\n", alone);
    std::printf("with 100 who run there          %8.2f ms a frame\n", together);
    // ms for 100 runners into us for one: * 1000 / 100. 2 ms more a frame are 20 us each.
    std::printf("each of them                    %8.1f us\n", (together - alone) * 10);
}
