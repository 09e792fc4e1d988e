// Renders each scene that has a "View", an inactive object with a camera and a light: bench/run places FOLDER [SCENE]
#include <cstdio>
#include <filesystem>

#include "engine/data/Files.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/physics/Physics.h"
#include "engine/render/Graphics.h"
#include "engine/window/Window.h"

using namespace engine;

// Loads each matching scene into a new World, runs a single frame and saves what its "View" sees.
// Scenes without such an object are skipped silently.
int main(int count, char** arguments) {
    const std::string folder = count > 1 ? arguments[1] : "build", wanted = count > 2 ? arguments[2] : "";
    Files files("data");
    // Before the list of scenes is read, so that it can include those from the packs.
    for (const auto& pack : std::filesystem::directory_iterator("data/packs")) files.Mount(pack.path().string());
    Window window("places", {}, Window::Display::None);
    window.SetWatched(true);
    for (const std::string& name : files.List("scenes")) {
        // Any part of a name will do, so one SCENE can match several.
        if (name.find(wanted.empty() ? "SubScene" : wanted) == std::string::npos) continue;
        World world(files);
        world.AddSystem<Graphics>(files, world.GetTime(), &window);
        world.AddSystem<Physics>();
        Object* const view = world.GetScenes().LoadNow(name, LoadMode::Single).Find("View");
        if (!view) continue;
        // It is stored inactive; without this the frame would run without its camera and light.
        view->SetActive(true);
        world.RunFrame(0.02f);
        window.TakePicture().WritePng(folder + "/" + name + ".png");
        std::printf("%s/%s.png: %zu models\n", folder.c_str(), name.c_str(),
                    world.Get<Graphics>().GetStage().ModelsIn(nullptr).size());
    }
}
