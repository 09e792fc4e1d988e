// What sounds cost: the main thread each frame, and the sound card's thread, which mixes them.

#include "engine/audio/Audio.h"

#include <benchmark/benchmark.h>

#include "engine/audio/AudioListener.h"
#include "engine/audio/AudioSource.h"
#include "engine/data/Files.h"
#include "engine/objects/World.h"

using namespace engine;

namespace {

/// Cars that pass by, all with their engines on.
struct Street {
    const Files files{"data"};
    World world{files};
    // The device is in memory, so no sound card takes part and Mixing can ask for the sound
    // itself.
    Audio& audio = world.AddSystem<Audio>(*world.GetAssets().Get<MixerSettings>("Game"), world.GetTime(),
                                          SoundDevice::OpenInMemory());
    std::vector<Object*> cars;
    // How far the cars have come, in m.
    float way = 0;

    explicit Street(int64_t count) {
        Scene& scene = world.GetScenes().Permanent();
        scene.Create("Ears").Add<AudioListener>();
        for (int64_t i = 0; i < count; ++i) {
            cars.push_back(&scene.Create("Car"));
            AudioSource& engine = cars.back()->Add<AudioSource>();
            engine.group = "Effect";
            engine.loop = true;
            engine.SetClip(world.GetAssets().Get<SoundClip>("Vehicle/EngineCity"));
            engine.Play();
        }
        audio.SetWalls({.volume = 0.35f, .decay = 1.3f, .delay = 0.05f});
        // One frame before the measuring, so that the start of the sounds isn't part of it.
        world.RunFrame(0.016f);
    }
    void Move() {
        // Grows by 0.1 m a call until it is past 30, then starts over, so the cars stay near the
        // listener.
        way = way > 30 ? 0 : way + 0.1f;
        for (size_t i = 0; i < cars.size(); ++i) {
            // Rows of eight, 5 m apart, from x = -20 to 15. i / 8 drops the rest and gives the
            // row.
            cars[i]->Pose().SetPosition({static_cast<float>(i % 8) * 5 - 20, 0, static_cast<float>(i / 8) * 5 - way});
        }
    }
    void Frame() {
        // Both calls go through the base class and straight to the audio, so the rest of the world
        // isn't timed.
        System& system = audio;
        system.Frame();
        system.Draw();
    }
};

}  // namespace

static void MovingSounds(benchmark::State& state) {
    Street street(state.range(0));
    for (auto _ : state) {
        // Moving the cars is the bench's work and not the audio's, so the clock stands still for
        // it.
        state.PauseTiming();
        street.Move();
        state.ResumeTiming();
        street.Frame();
    }
}
BENCHMARK(MovingSounds)->Arg(64)->Arg(250)->Unit(benchmark::kMicrosecond);

/// What the sound card's thread does for 10 ms: 100 us are 1 % of a core.
static void Mixing(benchmark::State& state) {
    Street street(state.range(0));
    for (auto _ : state) {
        state.PauseTiming();
        street.Move();
        // Not timed here, but needed: it lets the audio take in the new places before the mixing.
        street.Frame();
        state.ResumeTiming();
        // 480 samples in 10 ms are 48000 a second.
        street.audio.Device()->Render(480);
    }
}
BENCHMARK(Mixing)->Arg(64)->Unit(benchmark::kMicrosecond);

BENCHMARK_MAIN();
