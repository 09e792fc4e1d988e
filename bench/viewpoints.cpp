// Pictures of the city from anywhere: bench/run viewpoints FOLDER SCENE ... < VIEWPOINTS
// The first scene is the location, the others join it. Each line of VIEWPOINTS is "name x y z heading pitch [sky]".
#include <time.h>

#include <chrono>
#include <cstdio>
#include <filesystem>
#include <iostream>
#include <sstream>

#include "engine/data/Files.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/physics/Physics.h"
#include "engine/render/Graphics.h"
#include "engine/window/Window.h"

using namespace engine;

namespace {

double Now() {
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now().time_since_epoch()).count();
}
/// What this thread, or all of the program, has computed; other programs don't count.
double Worked(clockid_t clock) {
    timespec time{};
    clock_gettime(clock, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) * 1e-6;
}

}  // namespace

int main(int count, char** arguments) {
    const std::string folder = count > 1 ? arguments[1] : "build";
    Files files("data");
    for (const auto& pack : std::filesystem::directory_iterator("data/packs")) files.Mount(pack.path().string());
    Window window("viewpoints", {}, Window::Display::None);
    window.SetWatched(true);
    World world(files);
    auto& graphics = world.AddSystem<Graphics>(files, world.GetTime(), &window);
    world.AddSystem<Physics>();
    for (int i = 2; i < count; ++i) {
        const double start = Now();
        world.GetScenes().LoadNow(arguments[i], i == 2 ? LoadMode::Single : LoadMode::Additive);
        std::printf("%s: loaded in %.0f ms\n", arguments[i], Now() - start);
    }
    for (const char* each : {"SubLocations"}) {  // what is loaded hides its plain copy
        for (int i = 3; i < count; ++i) {
            Object* const copy = world.GetScenes().Active().Find(std::string(each) + "/" + arguments[i]);
            if (copy) copy->SetActive(false);
        }
    }
    StageCamera camera(graphics.GetStage());
    camera.view.farPlane = 2500;
    camera.view.fieldOfView = 62;
    for (std::string line; std::getline(std::cin, line);) {
        std::istringstream words(line);
        std::string name, skyName;
        Vec3 at;
        float heading = 0, pitch = 0;
        if (!(words >> name >> at.x >> at.y >> at.z >> heading >> pitch)) continue;
        if (words >> skyName) {
            Sky sky = *world.GetAssets().Get<Sky>(skyName);
            sky.sunHeading = 205;
            graphics.GetStage().SetSky(&window, sky);
        }
        camera.view.position = at;
        camera.view.rotation = Quat::Euler(-pitch, heading, 0);
        world.RunFrame(0.02f);
        const double start = Now(), own = Worked(CLOCK_THREAD_CPUTIME_ID), all = Worked(CLOCK_PROCESS_CPUTIME_ID);
        constexpr int Frames = 6;
        for (int i = 0; i < Frames; ++i) world.RunFrame(0.02f);
        std::printf("%s: %.1f ms a frame; processor time %.1f ms, of which %.1f in one thread\n", name.c_str(),
                    (Now() - start) / Frames, (Worked(CLOCK_PROCESS_CPUTIME_ID) - all) / Frames,
                    (Worked(CLOCK_THREAD_CPUTIME_ID) - own) / Frames);
        window.TakePicture().WritePng(folder + "/" + name + ".png");
    }
}
