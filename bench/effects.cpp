// What running effects cost the main thread: moving their particles, and choosing those that a camera sees.
#include <benchmark/benchmark.h>

#include "core/pool/IPoolManager.h"
#include "engine/data/Value.h"
#include "engine/math/Scalar.h"
#include "engine/render/Graphics.h"
#include "engine/render/camera/View.h"
#include "engine/render/parts/PartLists.h"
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

    std::vector<const BaseVFX*> effects;
    for (const Value& name : *settings.Find("effects")->AsList()) {
        const BaseVFX* const effect = test.world.GetTemplates().Get(*name.AsText()).Find<BaseVFX>();
        if (effect->GetClass().Name() != "BaseUIVFX") effects.push_back(effect);  // those are seen in the menu
    }
    struct Show {
        const BaseVFX* effect;
        Object* place;
        int frames;  // from one to the next
    };
    std::vector<Show> shows;
    for (int i = 0; i < state.range(0); ++i) {
        const BaseVFX* const effect = effects[static_cast<size_t>(i) % effects.size()];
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
