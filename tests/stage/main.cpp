// Plays scripts as the game does, on its data, but with scenes and actors that no player ever meets.
#include <cstdio>

#include "engine/app/App.h"
#include "engine/script/ScriptPlayer.h"
#include "engine/objects/Bundles.h"
#include "engine/objects/FindShown.h"
#include "tests/stage/PlayerList.h"
#include "tests/stage/Racer.h"
#include "tests/stage/Strider.h"
#include "tests/stage/Stuntman.h"
#include "tests/stage/Wanderer.h"
#include "tests/stage/Watcher.h"

using namespace engine;

namespace {

template <class T>
T& TakeActor(const World& world, ScriptWords& words) {
    const std::string name = words.Text();
    Object* const object = FindShown(world, name);
    T* const actor = object ? FindComponent<T>(*object) : nullptr;
    if (!actor) throw ScriptError(name + " can't do that");
    return *actor;
}

/// stage Street | hide MenuCanvas | watch Man 4 1 -3 | walk Man 3 0 5 | drive Car | lies Man | stands Man | hashes 60
void AddStageCommands(World& world) {
    auto& script = world.Get<ScriptPlayer>();
    script.Add("stage", [&world](ScriptWords words) {
        world.GetScenes().Load(words.Text(), LoadMode::Single);
        return CommandState::Done;
    });
    script.Add("hide", [&world](ScriptWords words) {
        TakeActor<Component>(world, words).Owner().SetActive(false);
        return CommandState::Done;
    });
    script.Add("watch", [&world](ScriptWords words) {
        Object& watched = TakeActor<Component>(world, words).Owner();
        FindComponent<Watcher>(*FindShown(world, "Camera"))->Watch(watched, words.Place());
        return CommandState::Done;
    });
    script.Add("walk", [&world](ScriptWords words) {
        Strider& strider = TakeActor<Strider>(world, words);
        strider.GoTo(words.Place());
        return CommandState::Done;
    });
    script.Add("drive", [&world](ScriptWords words) {
        TakeActor<Racer>(world, words).drives = true;
        return CommandState::Done;
    });
    for (const auto& [name, state] : {std::pair("lies", Ragdoll::State::Limp), {"stands", Ragdoll::State::Animated}}) {
        script.Add(name, [&world, state](ScriptWords words) {
            if (TakeActor<Ragdoll>(world, words).GetState() != state) throw ScriptError("he doesn't");
            return CommandState::Done;
        });
    }
    // One each second
    script.Add("hashes", [&world, due = 0.0, left = -1](ScriptWords words) mutable {
        if (left < 0) {
            left = RoundToInt(words.Number());
            due = world.GetTime().Now();
        }
        if (world.GetTime().Now() < due) return CommandState::Waiting;
        std::printf("%016lx\n", static_cast<unsigned long>(world.Hash()));
        due += 1;
        return left-- > 0 ? CommandState::Waiting : CommandState::Done;
    });
}

}  // namespace

int main(int count, char** arguments) {
    try {
        App app(Options::Parse({arguments + 1, arguments + count}));
        const auto scenes = app.GetWorld().Get<Bundles>().Open(STAGE_DATA);
        AddStageCommands(app.GetWorld());
        return app.Run();
    } catch (const std::exception& error) {
        std::fprintf(stderr, "stage: %s\n", error.what());
        return 2;
    }
}
