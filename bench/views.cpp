// What a picture costs where there is most to see, the whole screen at 1280x720, and what it looks like:
// bench/run views FOLDER [PICTURES]. Processor time of all threads, without what the game itself takes; pictures a
// second mean something on a quiet machine only.
#include <cstdio>
#include <cstdlib>
#include <ctime>

#include "bench/CitySession.h"
#include "engine/app/GameWindow.h"
#include "engine/base/Picture.h"
#include "engine/window/Photographer.h"

using namespace Vontra;

namespace {

struct Viewpoint {
    const char* name;
    Vec3 place;  ///< of the player
    float heading;
};
constexpr Viewpoint Views[] = {
    {"street", {15.1f, 0.3f, -91}, 0}, {"crossing", {15.5f, 0.3f, -58}, 10}, {"tower", {86, 102, -14}, 300}};

struct Cost {
    double all = 0, own = 0;  ///< ms of processor time, of all threads and of the main one
    double passed = 0;        ///< ms
};

double Worked(clockid_t clock) {
    timespec time{};
    clock_gettime(clock, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) * 1e-6;
}

Cost Measure(CitySession& city, int frames, bool isDrawn) {
    city.world.Get<GameWindow>().SetWatched(isDrawn);
    const double all = Worked(CLOCK_PROCESS_CPUTIME_ID), own = Worked(CLOCK_THREAD_CPUTIME_ID),
                 start = Worked(CLOCK_MONOTONIC);
    for (int i = 0; i < frames; ++i) city.world.RunFrame(1 / 60.0f);
    return {(Worked(CLOCK_PROCESS_CPUTIME_ID) - all) / frames, (Worked(CLOCK_THREAD_CPUTIME_ID) - own) / frames,
            (Worked(CLOCK_MONOTONIC) - start) / frames};
}

}  // namespace

int main(int count, char** arguments) {
    const std::string folder = count > 1 ? arguments[1] : "build";
    const int frames = count > 2 ? std::atoi(arguments[2]) : 60;
    // A script that takes pictures opens a window.
    CitySession city(folder, "wait 100000\npicture never", 1, 1280, 720);
    for (const Viewpoint& view : Views) {
        city.Stand(view.place, view.heading);
        city.Run(5);
        Measure(city, 5, true);
        const Cost drawn = Measure(city, frames, true), blind = Measure(city, frames, false);
        std::printf("%-10s %6.1f ms a picture, of which %.1f of the main thread; the game itself %.1f; %.1f a second\n",
                    view.name, drawn.all - blind.all, drawn.own - blind.own, blind.all, 1000 / drawn.passed);
        std::fflush(stdout);
        city.world.Get<Photographer>().TakePicture(
            [&](const Picture& picture) { picture.WritePng(folder + "/" + view.name + ".png"); });
        city.world.RunFrame(1 / 60.0f);
    }
}
