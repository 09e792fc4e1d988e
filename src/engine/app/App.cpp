#include "engine/app/App.h"

#include <malloc.h>

#include <chrono>
#include <filesystem>
#include <fstream>
#include <random>

#include "engine/animation/Animators.h"
#include "engine/app/EndSignals.h"
#include "engine/app/GameWindow.h"
#include "engine/app/PictureCommands.h"
#include "engine/app/WorldCommands.h"
#include "engine/audio/Audio.h"
#include "engine/base/Log.h"
#include "engine/base/LogFilter.h"
#include "engine/data/Value.h"
#include "engine/input/Input.h"
#include "engine/navigation/Navigation.h"
#include "engine/objects/Bundles.h"
#include "engine/physics/Physics.h"
#include "engine/platform/Platform.h"
#include "engine/platform/PlatformCommands.h"
#include "engine/platform/device/DesktopDevice.h"
#include "engine/platform/gallery/FolderGallery.h"
#include "engine/platform/preferences/Preferences.h"
#include "engine/render/Graphics.h"
#include "engine/render/PictureQuality.h"
#include "engine/script/ScriptPlayer.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/testing/WidgetCommands.h"
#include "engine/window/DisplayLoss.h"
#include "engine/window/FramePacer.h"
#include "engine/window/Notice.h"
#include "engine/window/WindowPhotographer.h"

namespace engine {

namespace {

constexpr auto Logged = [](auto call) { RunLogged("a listener to the device failed", call); };

template <class T>
T ReadSettingsFile(const Value& value, const std::string& name) {
    T settings;
    Reader reader(name);
    TypeIo<T>::Read(value, settings, reader);
    reader.ThrowMistakes();
    return settings;
}

WindowSettings ReadWindowSettings(const std::string& file) {
    try {
        if (std::filesystem::exists(file)) return ReadSettingsFile<WindowSettings>(Value::ParseFile(file), file);
    } catch (const DataError& error) {
        LogWarning(error.what());
    }
    return {};
}

void WriteWindowSettings(const WindowSettings& settings, const std::string& file) {
    Value value;
    TypeIo<WindowSettings>::Write(settings, value);
    std::ofstream(file) << value.WritePretty();
}

/// Each thread that allocates for the first time would get a region of its own, and threads come and go: they would
/// keep twice the memory that the game needs. Large blocks, such as a piece of music, would stay with the program once
/// they are free. What each picture needs for a moment does stay: to get it anew takes a third of the main thread's
/// time where pictures are drawn without a graphics card; and the driver's thread, whose memory lies in pieces, would
/// give back and ask for the same piece thousands of times a picture if it happened to need just a little of it.
void KeepLittleMemory() {
    constexpr int LargeBlock = 4 << 20, OfPictures = 16 << 20;  // bytes
    mallopt(M_ARENA_MAX, 2);
    mallopt(M_MMAP_THRESHOLD, LargeBlock);
    mallopt(M_TRIM_THRESHOLD, OfPictures);
    mallopt(M_TOP_PAD, OfPictures);
}

}  // namespace

App::App(const Options& options)
    : options(options),
      saves(options.saves.empty() ? DesktopDevice::UsersDataFolder("zan") : options.saves),
      files(options.data),
      settings(ReadSettingsFile<GameSettings>(files.Read("game.json5"), "game.json5")),
      world(files) {
    KeepLittleMemory();
    Class::RefuseDoubles();
    world.GetRandom().Seed(options.seed ? options.seed : std::random_device()());
    world.GetTime().SetSimulated(options.headless || !options.script.empty());
    if (!options.script.empty()) script = &world.AddSystem<ScriptPlayer>(options.script);
    OpenWindow();
    AddSystems();
    if (script) AddScript();
}

App::~App() {
    if (window && !options.headless) WriteWindowSettings(window->Settings(), saves + "/window.json5");
}

void App::OpenWindow() {
    if (options.headless && !(script && TakesPictures(*script))) return;
    WindowSettings look;
    if (!options.headless) {
        std::filesystem::create_directories(saves);
        look = ReadWindowSettings(saves + "/window.json5");
    }
    if (options.width > 0) {
        look.width = options.width;
        look.height = options.height;
        look.fullScreen = false;
    }
    const Window::Display display = options.headless ? Window::Display::None : Window::Display::Screen;
    window = std::make_unique<Window>(settings.title, look, display);
}

void App::AddSystems() {
    const bool scripted = world.GetTime().IsSimulated();
    AddPlatform(world, files,
                {.saves = saves,
                 .packs = options.data + "/packs",
                 .pictures = scripted ? options.pictures : FolderGallery::UsersPicturesFolder()},
                window.get());
    world.Get<Device>().isForDevelopers = options.cheats;
    world.AddSystem<Bundles>(files);
    Input& input = world.AddSystem<Input>(world.GetTime());
    Widgets& widgets = world.AddSystem<Widgets>(world.GetTime(), input, files);
    AddPlatformWithCards(world, cards);
    const auto& quality = world.AddSystem<PictureQuality>(world.Get<Device>(), window.get());
    auto& graphics = world.AddSystem<Graphics>(files, world.GetTime(), window.get(), &quality);
    if (!window) graphics.SetSeen(false);
    world.AddSystem<Physics>(*world.GetAssets().Get<PhysicsSettings>("Game"));
    world.AddSystem<Navigation>(&world.GetTime(),
                                (options.cache.empty() ? saves : options.cache) + "/navigation.tiles");
    world.AddSystem<Audio>(*world.GetAssets().Get<MixerSettings>("Game"), world.GetTime(),
                           options.listens    ? SoundDevice::OpenInMemory()
                           : options.headless ? nullptr
                                              : SoundDevice::Open());
    world.AddSystem<Animators>();
    auto& photographer = world.AddSystem<WindowPhotographer>(window.get());
    if (window) screen = &world.AddSystem<GameWindow>(*window, widgets, input, photographer);
}

void App::AddScript() {
    AddWorldCommands(*script, world, simulatedFrame);
    AddPlatformCommands(*script, world);
    AddWidgetCommands(*script, world);
    AddPictureCommands(*script, world, options.pictures);
}

int App::Run() {
    const std::string loss = world.Get<Preferences>().Loss();
    if (IsWatched() && !loss.empty()) ShowNotice(settings.title, loss);
    world.GetScenes().Load(settings.firstScene, LoadMode::Single);
    const EndSignals endSignals;
    try {
        world.GetTime().IsSimulated() ? RunSimulated(endSignals) : RunForPlayer(endSignals);
    } catch (const ScriptError& error) {
        LogError(error.what());
        return 1;
    }
    return End();
}

bool App::SaveAll() {
    world.Get<Device>().savingSignal.Raise(Logged);
    return world.Get<Preferences>().Save();
}

bool App::IsWatched() { return window && !world.GetTime().IsSimulated(); }

/// The answer is the program's exit code. Nobody leaves without knowing what went wrong.
int App::End() {
    const auto& device = world.Get<Device>();
    if (IsWatched() && !device.QuitReason().empty()) ShowNotice(settings.title, device.QuitReason());
    if (SaveAll()) return device.ExitCode();
    const std::string failure = world.Get<Preferences>().Failure();
    if (IsWatched()) ShowNotice(settings.title, failure + "\n\nOnce this window is closed, it is tried a last time.");
    if (SaveAll()) return device.ExitCode();
    LogError("the game ends, and what was reached is lost: " + failure);
    return 1;
}

/// As fast as frames can be computed, until the script is over or the game ends itself.
void App::RunSimulated(const EndSignals& endSignals) {
    const auto& device = world.Get<Device>();
    while (!(script && script->IsOver()) && !device.IsQuitting() && !endSignals.HaveCome()) {
        if (screen) screen->HandleEvents();
        world.RunFrame(simulatedFrame);
    }
    if (!script) return;
    if (!script->IsOver()) script->Frame();  // its last command may have ended the game
    if (!script->IsOver()) throw ScriptError("the game ended before its script");
}

void App::RunForPlayer(const EndSignals& endSignals) {
    using Clock = std::chrono::steady_clock;
    constexpr float LongestFrame = 0.1f;  // s: after a hitch the game goes on where it was
    if (!options.cheats) HideInfos();
    const auto& device = world.Get<Device>();
    const auto& quality = world.Get<PictureQuality>();
    const DisplayLoss displayLoss([this] { SaveAll(); });
    FramePacer pacer(quality.FrameLimit());
    Clock::time_point last = Clock::now();
    while (!device.IsQuitting() && !window->IsClosing() && !endSignals.HaveCome()) {
        screen->HandleEvents();
        if (!window->HasFocus()) WaitForFocus(pacer, endSignals);
        const Clock::time_point now = Clock::now();
        const float delta = std::chrono::duration<float>(now - last).count();
        last = now;
        world.RunFrame(std::min(delta, LongestFrame));
        pacer.SetLimit(quality.FrameLimit());
        pacer.Wait();
    }
}

/// Shows the world once more as it stands, at the window's size.
void App::Repaint() {
    for (System* const each : std::initializer_list<System*>{&world.Get<Widgets>(), &world.Get<Graphics>(), screen}) {
        each->Draw();
    }
    window->FinishPicture();
}

/// The player is elsewhere: nothing happens until he is back.
void App::WaitForFocus(FramePacer& pacer, const EndSignals& endSignals) {
    auto& device = world.Get<Device>();
    SoundDevice* const sound = world.Get<Audio>().Device();
    device.leftSignal.Raise(Logged);
    SaveAll();
    if (sound) sound->SetPaused(true);
    while (!window->HasFocus() && !window->IsClosing() && !endSignals.HaveCome()) {
        screen->HandleEvents();
        if (window->IsOutdated()) Repaint();
        pacer.Wait();
    }
    if (sound) sound->SetPaused(false);
    device.returnedSignal.Raise(Logged);
}

}  // namespace engine
