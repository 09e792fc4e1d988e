// What six abilities at once, as many as the player can equip, cost in each frame of a busy street: a physics step and
// a frame of their manager, in microseconds. He stands, sprints, or holds somebody with his eyes.
#include <benchmark/benchmark.h>

#include "core/container/GlobalContext.h"
#include "core/container/SceneContext.h"
#include "engine/app/App.h"
#include "engine/objects/World.h"
#include "movement/ability/IAbilityManager.h"
#include "npc/INPCManager.h"
#include "player/input/IInputManager.h"
#include "player/manager/IPlayerManager.h"
#include "services/gamemode/IGameModeManager.h"
#include "services/storage/IStorageManager.h"
#include "tests/engine/platform/TestFolder.h"

using namespace Vontra;

namespace {

struct Street {
    // Goes the way of a player: the menu, the game mode, then the abilities, the place and the
    // crowd. The runs in between give the world time to carry out what was asked.
    Street() {
        world.GetScenes().Load("Menu", LoadMode::Single);
        Run(1);
        auto& global = GlobalContext::Instance(world);
        global.GetBean<IGameModeManager>().RunGameMode("GlobalGame");
        Run(2);
        for (const char* ability : {"Telekinesis", "Rope", "SuperKick", "WallClimbing", "HeavySprint", "Drone"}) {
            global.GetBean<IStorageManager>().GiveReward({std::string("Ability/") + ability, 1});
        }
        auto& mission = SceneContext::Instance(world);
        auto& player = mission.GetBean<IPlayerManager>();
        player.TeleportPlayer({18, 0.3f, -40}, {}, true);
        for (int i = 0; i < 30; ++i) {
            // Three columns 1 m apart and ten rows 2 m apart; i / 3 is meant to drop the rest. The
            // last, 29, stands at x 18.5 and z -16, the nearest row 6 m from the player.
            const Vec3 place(16.5f + static_cast<float>(i % 3), 0.3f, -34 + static_cast<float>(i / 3) * 2);
            mission.GetBean<INPCManager>().SpawnSmartNPC("NPC/Civilian_coward/Man_1", place, Quat(), 0);
        }
        // The interface doesn't offer the steps of a component. The cast throws if the manager
        // isn't one.
        abilities = &dynamic_cast<Component&>(mission.GetBean<IAbilityManager>());
        Run(3);
    }
    void Run(float seconds) {
        for (float time = 0; time < seconds; time += Time::Step) world.RunFrame(Time::Step);
    }
    // No release follows, and the second after it lets the ability get going.
    void Press(InputType type) {
        GlobalContext::Instance(world).GetBean<IInputManager>().RaiseInputEvent(type, 1);
        Run(1);
    }

    // Before the app, which gets its path, and so removed only after the app is gone.
    TestFolder saves;
    App app{{.headless = true, .seed = 1, .saves = saves.path}};
    World& world = app.GetWorld();
    Component* abilities = nullptr;
};

// The street is built and the keys are pressed outside the loop, so neither is timed.
void SixAbilities(benchmark::State& state, std::vector<InputType> pressed) {
    Street street;
    for (const InputType type : pressed) street.Press(type);
    for (auto _ : state) {
        // Called directly: RunFrame would time the whole world with it.
        street.abilities->OnStep();
        street.abilities->OnFrame();
    }
}
BENCHMARK_CAPTURE(SixAbilities, stands, {})->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(SixAbilities, sprints, {InputType::VerticalMove, InputType::Sprint})->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(SixAbilities, lifts, {InputType::Ability1})->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
