// 200 saved values: most are numbers, some are lists, and one is a table of all that the player owns.
#include <benchmark/benchmark.h>

#include <chrono>
#include <thread>

#include "core/collections/OrderedMapIo.h"
#include "core/numbers/Protected.h"
#include "engine/platform/preferences/SavedPreferences.h"
#include "services/cryptography/ICryptographyManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/preferences/ISerializationKeyBuilder.h"
#include "tests/TestContext.h"
#include "tests/engine/platform/TestFolder.h"

using namespace Vontra;

namespace {

struct Run {
    explicit Run(engine::Preferences& disk) : test(disk) {
        test.world.GetTime().SetSimulated(false);
        test.world.GetTime().SetScale(0);
        test.Start<ICryptographyManager>();
        test.Start<Zan::Global::Preferences::ISerializationKeyBuilder>("{Prefix: 'Zan.', Postfix: 'Keys'}");
    }
    TestContext test;
};

void ChangeAll(IPreferenceManager& preferences, int round) {
    for (int i = 0; i < 150; ++i) preferences.SaveValue("Number" + std::to_string(i), round + i);
    for (int i = 0; i < 49; ++i) preferences.SaveValue("List" + std::to_string(i), std::vector(20, round + 0.1f));
    OrderedMap<std::string, ProtectedInt> belongings;
    for (int i = 0; i < 500; ++i) belongings["Weapon/Rifle/Number" + std::to_string(i)] = ProtectedInt(round + i);
    preferences.SaveValue("BoughtItems", belongings);
}

void ReadAll(benchmark::State& state) {
    const TestFolder folder;
    {
        SavedPreferences disk(folder.path);
        Run run(disk);
        ChangeAll(run.test.Start<IPreferenceManager>(), 0);
    }
    for (auto _ : state) {
        std::optional<SavedPreferences> disk(folder.path);
        state.PauseTiming();
        std::optional<Run> run(*disk);
        state.ResumeTiming();
        run->test.Start<IPreferenceManager>();
        state.PauseTiming();
        run.reset();
        disk.reset();
        state.ResumeTiming();
    }
}
BENCHMARK(ReadAll)->Unit(benchmark::kMillisecond)->Iterations(20);

/// Only what the main thread does: all values have changed.
void SaveCycle(benchmark::State& state) {
    const TestFolder folder;
    SavedPreferences disk(folder.path);
    Run run(disk);
    auto& preferences = run.test.Start<IPreferenceManager>();
    int round = 0;
    for (auto _ : state) {
        state.PauseTiming();
        ChangeAll(preferences, ++round);
        state.ResumeTiming();
        run.test.world.RunFrame(3);
        state.PauseTiming();
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
        state.ResumeTiming();
        run.test.world.RunFrame(0);
    }
}
BENCHMARK(SaveCycle)->Unit(benchmark::kMillisecond)->Iterations(50);

}  // namespace

BENCHMARK_MAIN();
