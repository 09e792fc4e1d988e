// A drive along every street of the city, and what its slowest frames are busy with, without drawing:
// bench/run tour [METRES A SECOND [FIRST PART [LAST PART]]]
#include "SlowFrames.h"
#include "engine/app/App.h"
#include "engine/objects/FindShown.h"
#include "engine/objects/Scene.h"
#include "engine/render/Graphics.h"
#include "engine/script/ScriptPlayer.h"
#include "tests/NewcomerFolder.h"

using namespace engine;

int main(int count, char** arguments) {
    const std::string speed = count > 1 ? arguments[1] : "60";
    const int parts = std::max(16, 960 / std::max(1, std::atoi(speed.c_str())));  // none takes longer than a minute
    const int first = count > 2 ? std::atoi(arguments[2]) : 1, last = count > 3 ? std::atoi(arguments[3]) : parts;
    const NewcomerFolder folder;
    std::string script =
        "wait for GlobalContext\nmode GlobalGame\nwait for Street\nwait 2\n"
        "park Vehicle/CarMedium/1 17.2 0.05 -90 180\nstand 15.1 0.3 -91 90\nwait 1\n"
        "hold E\nwait 0.1\nlet go E\nwait for CarControls\nwait 1\n"
        "unhurt\nget Item/RepairKit 500\n";  // he meets the traffic at that speed
    for (int part = first; part <= last; ++part)
        script += "tour " + speed + " " + std::to_string(part) + " " + std::to_string(parts) + "\n";
    folder.Write("tour.play", script);
    App app(
        {.headless = true, .seed = 1, .script = folder / "tour.play", .saves = folder.path, .cache = "build/cache"});
    app.GetWorld().Get<Graphics>().SetSeen(true);  // what a window costs the game belongs to it
    World& world = app.GetWorld();
    world.GetScenes().Load("Menu", LoadMode::Single);
    const auto& player = world.Get<ScriptPlayer>();
    SlowFrames frames(8);
    bool drives = false;
    try {
        while (!player.IsOver()) {
            drives = drives || FindShown(world, "CarControls");
            const auto run = [&] { world.RunFrame(1 / 60.0f); };
            const auto describe = [&] {
                std::string scenes;
                for (const Scene* each : world.GetScenes().All())
                    scenes += " " + each->Name() + (each->IsLoaded() ? "" : "?");
                return "at " + std::to_string(world.GetTime().Now()) + " s with" + scenes;
            };
            drives ? frames.Measure(run, describe) : run();
        }
    } catch (const ScriptError& error) {
        std::printf("%s\n", error.what());
    }
    frames.Print();
}
