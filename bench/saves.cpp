// 200 saved values: most are numbers and flags, some lists, and one table of everything the player owns.
#include <benchmark/benchmark.h>

#include "core/collections/OrderedMapIo.h"
#include "engine/platform/preferences/Preferences.h"
#include "services/cryptography/ICryptographyManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/preferences/ISerializationKeyBuilder.h"
#include "tests/TestContext.h"

using namespace Vontra;

namespace {

struct Run {
    explicit Run(engine::Preferences& disk) : test(disk) {
        test.Start<ICryptographyManager>();
        test.Start<Zan::Global::Preferences::ISerializationKeyBuilder>("{Prefix: 'Zan.', Postfix: 'Keys'}");
        preferences = &test.Start<IPreferenceManager>();
        test.world.RunFrame(0.02f);  // the first save
    }
    void Change(int round) {
        for (int i = 0; i < 150; ++i) preferences->SaveValue("Number" + std::to_string(i), round + i);
        for (int i = 0; i < 49; ++i) preferences->SaveValue("List" + std::to_string(i), std::vector<float>(20, round + 0.1f));
        OrderedMap<std::string, ProtectedInt> belongings;
        for (int i = 0; i < 500; ++i) belongings["Weapon/Rifle/Number" + std::to_string(i)] = ProtectedInt(round + i);
        preferences->SaveValue("BoughtItems", belongings);
    }

    TestContext test;
    IPreferenceManager* preferences;
};

void ReadAll(benchmark::State& state) {
    engine::Preferences disk;
    Run first(disk);
    first.Change(0);
    first.preferences->EmergencySave();
    for (auto _ : state) {
        state.PauseTiming();
        auto context = std::make_unique<TestContext>(disk);
        context->Start<ICryptographyManager>();
        context->Start<Zan::Global::Preferences::ISerializationKeyBuilder>("{Prefix: 'Zan.', Postfix: 'Keys'}");
        state.ResumeTiming();
        context->Start<IPreferenceManager>();
        state.PauseTiming();
        context.reset();
        state.ResumeTiming();
    }
}
BENCHMARK(ReadAll)->Unit(benchmark::kMillisecond)->Iterations(20);

void SaveCycle(benchmark::State& state) {
    engine::Preferences disk;
    Run run(disk);
    int round = 0;
    for (auto _ : state) {
        state.PauseTiming();
        run.Change(++round);
        state.ResumeTiming();
        run.preferences->EmergencySave();
    }
}
BENCHMARK(SaveCycle)->Unit(benchmark::kMillisecond)->Iterations(100);

}  // namespace

BENCHMARK_MAIN();
