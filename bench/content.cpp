// A catalogue of 5,000 records, made of text and asked for one by its key; and a fact that five managers hear.
#include <benchmark/benchmark.h>

#include <memory>

#include "combat/weapon/WeaponInfo.h"
#include "core/Manager.h"
#include "core/container/GlobalContext.h"
#include "services/content/IDatabaseManager.h"
#include "services/factmanager/IFactManager.h"
#include "tests/TestContext.h"
#include "tests/engine/platform/TestFolder.h"

using namespace Vontra;

namespace {

std::string NameOf(int number) { return "Weapon/Rifle/Number" + std::to_string(number); }

/// 50 files of 100 weapons.
struct Content : TestFolder {
    // File 3 holds the numbers 300 to 399, so every name exists once. Each record ends with a
    // comma, also the last before the closing brace, which JSON5 allows.
    Content() {
        std::filesystem::create_directories(*this / "content/weapons");
        for (int file = 0; file < 50; ++file) {
            std::string text = R"({
                // What all rifles have in common
                all: {type: "WeaponInfo", marketCategories: ["AllWeapons", "Rifles"], mascotOwner: "Mascot/Armory"},
            )";
            for (int i = 0; i < 100; ++i) text += "\"" + NameOf(file * 100 + i) + "\": " + Weapon;
            Write("content/weapons/Number" + std::to_string(file) + ".json5", text + "}");
        }
    }

    static constexpr const char* Weapon = R"({
                titleKey: "Rifle", descriptionKey: "Rifle description", icon: "items/rifle",
                currencyName: "Currency/Gems", currencyPrice: 1500, mascotOwnerMechanicLevelRequired: 2,
                statsUpgrade: [{statName: "Stat/PlayerPower", modifier: 2.5}],
            },
            )";
};

// Only Start is timed. Making the context, mounting the files and taking it all down again happen
// while the clock is paused, and the mount has to come before Start so that the records are there
// to be read.
void Index(benchmark::State& state) {
    const Content content;
    for (auto _ : state) {
        state.PauseTiming();
        auto test = std::make_unique<TestContext>();
        test->files.Mount(content.path);
        state.ResumeTiming();
        test->Start<IDatabaseManager>();
        state.PauseTiming();
        test.reset();
        state.ResumeTiming();
    }
}
// The pauses hide the set-up from the result but not from whoever waits, so the number of rounds
// is fixed.
BENCHMARK(Index)->Unit(benchmark::kMillisecond)->Iterations(20);

void Lookup(benchmark::State& state) {
    const Content content;
    TestContext test;
    test.files.Mount(content.path);
    const auto& database = test.Start<IDatabaseManager>();
    std::vector<std::string> names;
    // 1237 and 5000 have no common divisor, so each name comes up exactly once, but far from the
    // last one: 0, 1237, 2474, 3711, 4948, 1185. Asking in the order of the files could flatter
    // the caches.
    for (int i = 0; i < 5000; ++i) names.push_back(NameOf(i * 1237 % 5000));
    size_t next = 0;
    for (auto _ : state) {
        // Keeps the compiler from dropping a lookup whose result nobody uses.
        benchmark::DoNotOptimize(database.GetInfo<WeaponInfo>(names[next]));
        next = next + 1 < names.size() ? next + 1 : 0;
    }
}
BENCHMARK(Lookup);

// The number makes each of the five a class of its own, so that they can stand beside each other
// although each is a singleton.
template <int number>
class Counter final : public Component, public virtual IFactReceiver {
    COMPONENT()
    SINGLETON()

    void ReceiveEvent(const Fact& fact) override {
        // A Fact is a variant; with any other kind get_if gives null and nothing is counted.
        if (const auto* hit = std::get_if<HitNPCContainer>(&fact)) kills += hit->isPlayerKill;
    }

public:
    int kills = 0;
};

void SendFact(benchmark::State& state) {
    const engine::Files files("");
    engine::World world(files);
    engine::Object& beans = world.GetScenes().Permanent().Create("Managers");
    beans.Add(dynamic_cast<const engine::ComponentClass&>(*engine::Class::Find("FactManager")));
    beans.Add<Counter<0>>(), beans.Add<Counter<1>>(), beans.Add<Counter<2>>(), beans.Add<Counter<3>>();
    const auto& last = beans.Add<Counter<4>>();
    // Added last, when the fact manager and all its listeners are in place.
    world.GetScenes().Permanent().Create("Context").Add<GlobalContext>();
    auto& facts = GlobalContext::Instance(world).GetBean<IFactManager>();
    for (auto _ : state) {
        // SendEvent gets the fact by move, so each round needs a new one, and making its strings
        // is part of the time.
        HitNPCContainer hit{.ownerID = 1, .otherID = 2, .isPlayerKill = true, .areaName = "Ghetto"};
        hit.weaponName = "Weapon/Pistol/Pistol1";
        facts.SendEvent(std::move(hit));
    }
    // If not even the last listener counted a kill, the loop measured sending without hearing.
    if (last.kills == 0) state.SkipWithError("nobody heard it");
}
BENCHMARK(SendFact);

}  // namespace

BENCHMARK_MAIN();
