#include "engine/app/App.h"

#include <random>

#include "engine/animation/Animators.h"
#include "engine/app/ScriptPlayer.h"
#include "engine/app/WorldCommands.h"
#include "engine/audio/Audio.h"
#include "engine/base/Log.h"
#include "engine/data/Value.h"
#include "engine/objects/Bundles.h"
#include "engine/physics/Physics.h"
#include "engine/platform/Platform.h"
#include "engine/platform/PlatformCommands.h"
#include "engine/platform/device/DesktopDevice.h"
#include "engine/platform/gallery/FolderGallery.h"
#include "engine/render/Graphics.h"

namespace engine {

namespace {

PlatformFolders FoldersOf(const Options& options) {
    const bool scripted = options.headless || !options.script.empty();
    return {.saves = options.saves.empty() ? DesktopDevice::UsersDataFolder("zan") : options.saves,
            .packs = options.data + "/packs",
            .pictures = scripted ? options.pictures : FolderGallery::UsersPicturesFolder()};
}

}  // namespace

App::App(const Options& options) : options(options), files(options.data), world(files) {
    Class::RefuseDoubles();
    world.GetRandom().Seed(options.seed ? options.seed : std::random_device()());
    AddPlatform(world, files, FoldersOf(options), nullptr);
    world.AddSystem<Bundles>(files);
    world.AddSystem<Graphics>(files, world.GetTime(), nullptr);
    world.AddSystem<Physics>(*world.GetAssets().Get<PhysicsSettings>("Game"));
    world.AddSystem<Audio>(*world.GetAssets().Get<MixerSettings>("Game"), world.GetTime(),
                           options.headless ? nullptr : SoundDevice::Open());
    world.AddSystem<Animators>();
    if (!options.script.empty()) {
        script = &world.AddSystem<ScriptPlayer>(options.script);
        AddWorldCommands(*script, world);
        AddPlatformCommands(*script, world);
    }
}

App::~App() = default;

int App::Run() {
    const std::string file = "game.json5";
    GameSettings settings;
    Reader reader(file);
    TypeIo<GameSettings>::Read(files.Read(file), settings, reader);
    reader.ThrowMistakes();

    world.GetScenes().Load(settings.firstScene, LoadMode::Single);
    try {
        const auto& device = world.Get<Device>();
        while (!device.IsQuitting() && (!script || !script->IsOver())) world.RunFrame(simulatedFrame);
    } catch (const ScriptError& error) {
        LogError(error.what());
        return 1;
    }
    return 0;
}

}  // namespace engine
