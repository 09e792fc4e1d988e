// What sounds cost the main thread each frame; their mixing happens elsewhere.

#include "engine/audio/Audio.h"

#include <benchmark/benchmark.h>

#include "engine/audio/AudioListener.h"
#include "engine/audio/AudioSource.h"
#include "engine/data/Files.h"
#include "engine/objects/World.h"

using namespace engine;

static void MovingSounds(benchmark::State& state) {
    const Files files("data");
    World world(files);
    Audio& audio = world.AddSystem<Audio>(*world.GetAssets().Get<MixerSettings>("Game"), world.GetTime(),
                                          SoundDevice::OpenInMemory());
    Scene& scene = world.GetScenes().Permanent();
    scene.Create("Ears").Add<AudioListener>();
    std::vector<Object*> cars;
    for (int i = 0; i < state.range(0); ++i) {
        cars.push_back(&scene.Create("Car"));
        AudioSource& engine = cars.back()->Add<AudioSource>();
        engine.group = "Effect";
        engine.loop = true;
        engine.SetClip(world.GetAssets().Get<SoundClip>("Vehicle/EngineCity"));
        engine.Play();
    }
    world.RunFrame(0.016f);
    System& system = audio;
    float way = 0;
    for (auto _ : state) {
        state.PauseTiming();
        way += 0.1f;
        for (size_t i = 0; i < cars.size(); ++i) {
            cars[i]->Pose().SetPosition({static_cast<float>(i % 8) * 5 - 20, 0, static_cast<float>(i / 8) * 5 - way});
        }
        if (way > 30) way = 0;
        state.ResumeTiming();
        system.Frame();
        system.Draw();
    }
}
BENCHMARK(MovingSounds)->Arg(64)->Arg(250)->Unit(benchmark::kMicrosecond);

BENCHMARK_MAIN();
