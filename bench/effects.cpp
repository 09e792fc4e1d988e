// What running effects cost the main thread: moving their particles, and choosing those that a camera sees.
#include <benchmark/benchmark.h>

#include "core/pool/IPoolManager.h"
#include "engine/data/Value.h"
#include "engine/math/Scalar.h"
#include "engine/render/Graphics.h"
#include "engine/render/PartLists.h"
#include "engine/render/View.h"
#include "tests/TestContext.h"
#include "tests/services/vfx/ShowEffect.h"

using namespace Vontra;

namespace {

/// Frames with so many effects of all kinds before the camera; those that end begin anew.
void Effects(benchmark::State& state) {
    TestContext test;
    const Stage& stage = test.world.AddSystem<Graphics>(test.files, test.world.GetTime(), nullptr).GetStage();
    test.Start<IPoolManager>();
    const Value settings = *test.files.Read("templates/Mission/Effects.json5").Find("VFXManager");
    auto& vfx = test.Start<IVFXManager>(settings.Write().c_str());
    const Value::List& all = *settings.Find("effects")->AsList();

    struct Show {
        const BaseVFX* effect;
        Object* place;
        int frames;  // from one to the next
    };
    std::vector<Show> shows;
    for (int i = 0; i < state.range(0); ++i) {
        const std::string& name = *all[static_cast<size_t>(i) % all.size()].AsText();
        const BaseVFX* const effect = test.world.GetTemplates().Get(name).Find<BaseVFX>();
        shows.push_back({effect, &test.scene.Create("Place"), 60 * static_cast<int>(Max(1, effect->lifeTime))});
        shows.back().place->Pose().SetPosition(
            {static_cast<float>(i % 10) * 4 - 18, 0, static_cast<float>(i / 10) * 5});
    }
    View view;
    view.position = {0, 6, -22};
    PartLists lists;
    int frame = 0;
    const auto run = [&] {
        for (size_t i = 0; i < shows.size(); ++i) {
            if (frame % shows[i].frames == static_cast<int>(i)) ShowEffect(vfx, *shows[i].effect, *shows[i].place);
        }
        ++frame;
        test.world.RunFrame(1.0f / 60);
        lists.Collect(stage, view, ~0u);
    };
    while (frame < 120) run();
    for (auto _ : state) run();
    size_t parts = 0;
    for (const PartCloud* cloud : stage.clouds) parts += cloud->parts.size();
    state.counters["parts"] = static_cast<double>(parts);
}
BENCHMARK(Effects)->Arg(0)->Arg(50)->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
