// From the program's start to its menu, as a player waits for it, with 200 saved values. The process itself adds some
// ms.
#include <benchmark/benchmark.h>

#include <cstdlib>

#include "core/container/GlobalContext.h"
#include "engine/app/App.h"
#include "engine/objects/FindShown.h"
#include "engine/platform/device/Device.h"
#include "engine/platform/preferences/Preferences.h"
#include "services/preferences/IPreferenceManager.h"
#include "tests/engine/platform/TestFolder.h"

using namespace Vontra;

namespace {

struct QuitInMenu final : System {
    explicit QuitInMenu(World& world) : world(world) {}
    void Draw() override {
        if (FindShown(world, "MainMenu")) world.Get<Device>().Quit();
    }
    World& world;
};

void Play(const Options& options) {
    App app(options);
    app.GetWorld().AddSystem<QuitInMenu>(app.GetWorld());
    app.Run();
}

void Save200Values(const TestFolder& folder) {
    App app({.headless = true, .saves = folder.path});
    app.GetWorld().Get<Preferences>().SetInt("PrivacyPolicyAcceptedKey", 1);
    app.GetWorld().GetScenes().LoadNow("Menu", LoadMode::Single);
    auto& preferences = GlobalContext::Instance(app.GetWorld()).GetBean<IPreferenceManager>();
    for (int i = 0; i < 150; ++i) preferences.SaveValue("Number" + std::to_string(i), i);
    for (int i = 0; i < 50; ++i) preferences.SaveValue("List" + std::to_string(i), std::vector(20, 0.1f));
    preferences.EmergencySave();
}

void ToTheMenu(benchmark::State& state, bool headless) {
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    const TestFolder folder;
    Save200Values(folder);
    for (auto _ : state) Play({.headless = headless, .saves = folder.path});
}
BENCHMARK_CAPTURE(ToTheMenu, headless, true)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(5);
BENCHMARK_CAPTURE(ToTheMenu, window, false)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(5);

}  // namespace

BENCHMARK_MAIN();
