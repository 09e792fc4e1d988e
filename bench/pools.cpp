// What objects from pools and many sounds cost the main thread; mixing, which has a thread of its own, is left out.
#include <benchmark/benchmark.h>

#include <filesystem>
#include <fstream>

#include "core/loadassetmanager/ILoadAssetManager.h"
#include "core/pool/IInitable.h"
#include "core/pool/IPoolManager.h"
#include "engine/audio/Audio.h"
#include "engine/audio/AudioListener.h"
#include "engine/audio/AudioSource.h"
#include "services/content/IDatabaseManager.h"
#include "services/sound/IChannelManager.h"
#include "services/sound/ISoundManager.h"
#include "tests/TestContext.h"
#include "tests/services/FakeLoadSceneManager.h"

using namespace Vontra;

namespace {

class Wheel final : public Component {
    COMPONENT()
    float FIELD(radius, 0.3f, "m");
};
class Car final : public Component, public virtual IInitable {
    COMPONENT()
    int uses = 0;
    void Init() override { ++uses; }
    void DeInit() override {}
};

void TakeAndReturn(benchmark::State& state) {  // an object with 10 children and a component on each
    const std::string folder = std::filesystem::temp_directory_path() / "zan-bench-pools";
    std::filesystem::create_directories(folder + "/templates");
    std::ofstream car(folder + "/templates/BenchCar.json5");
    car << "{Car: {}, children: [";
    for (int i = 0; i < 10; ++i) car << "{name: 'Wheel', position: [0, 1, 0], Wheel: {radius: 0.4}},";
    car << "]}";
    car.close();
    TestContext test;
    test.files.Mount(folder);
    auto& pools = test.Start<IPoolManager>();
    const Template prefab = test.world.GetTemplates().Get("BenchCar");
    std::vector<Object*> others;  // that are in use meanwhile
    for (int i = 0; i < 50; ++i) others.push_back(&pools.GetFromPool(prefab));
    for (auto _ : state) pools.ReturnToPool(&pools.GetFromPool(prefab, {1, 2, 3}));
    std::filesystem::remove_all(folder);
}
BENCHMARK(TakeAndReturn)->Unit(benchmark::kMicrosecond);

/// Frames with so many sounds that follow moving objects, without what an empty world costs.
void Sounds(benchmark::State& state) {
    FakeLoadSceneManager scenes;
    TestContext test(scenes);
    test.world.AddSystem<Audio>(*test.world.GetAssets().Get<MixerSettings>("Game"), test.world.GetTime(),
                                SoundDevice::OpenInMemory());
    test.scene.Create("Ears").Add<AudioListener>();
    test.Start<IDatabaseManager>();
    test.Start<IPoolManager>();
    auto& sounds = test.Start<ISoundManager>();
    test.Start<Zan::Global::Sound::IChannelManager>("{defaultQuantityLimit: 100}");
    std::vector<Object*> cars;
    for (int i = 0; i < state.range(0); ++i) {
        cars.push_back(&test.scene.Create("Car"));
        cars.back()->Pose().SetPosition({static_cast<float>(i % 8) * 3, 0, static_cast<float>(i / 8) * 3});
        const int id = sounds.Play("Car/Engine/Variant1/Traffic", *cars.back());
        if (!sounds.IsPlaying(id)) return state.SkipWithError("a sound was refused");
    }
    for (auto _ : state) {
        for (Object* car : cars) car->Pose().SetPosition(car->Pose().Position() + Vec3(0.001f, 0, 0));
        test.world.RunFrame(1.0f / 60);
    }
}
BENCHMARK(Sounds)->Arg(0)->Arg(64)->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
