// What a frame of moving people costs: states, root motion and the poses of 16 bones each.
#include "engine/animation/Animators.h"

#include <benchmark/benchmark.h>

#include "engine/animation/Animator.h"
#include "engine/data/Files.h"
#include "engine/objects/World.h"

using namespace engine;

namespace {

struct Crowd {
    // Before the world, which is built on it.
    Files files{"data"};
    World world{files};

    Crowd(int64_t count, bool hasModels) {
        world.AddSystem<Animators>();
        Scene& scene = world.GetScenes().Permanent();
        for (int i = 0; i < count; ++i) {
            Object& person = scene.Create("Person");
            Animator& animator = person.Add<Animator>();
            animator.SetController(AnimatorController(world.GetAssets(), "OnFoot"));
            // Without models they get neither avatar nor bones, so the difference between the two
            // cases is what these cost.
            if (hasModels) {
                animator.SetAvatar(world.GetAssets().Get<Avatar>("Human"));
                HumanFigure::AddBones(person, *animator.GetAvatar());
            }
            // From 0 to 1.1 in steps of 0.1, then again from 0, so the crowd doesn't all move
            // alike.
            animator.SetFloat("Forward", static_cast<float>(i % 12) / 10);
        }
    }
};

void Frame(benchmark::State& state) {
    // The second argument, 0 or 1, says whether they have models. Building the crowd isn't timed.
    Crowd crowd(state.range(0), state.range(1));
    for (auto _ : state) crowd.world.RunFrame(1.0f / 60);
}
BENCHMARK(Frame)->ArgNames({"people", "models"})->Args({100, 1})->Args({100, 0})->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
