// Somebody plays at random for two hours, every quarter of a minute in another quarter of the city. Prints what the
// program occupies every ten minutes, which should stay the same after the first ten: bench/run memory [MINUTES]
#include <malloc.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <fstream>

#include "bench/CitySession.h"
#include "engine/script/ScriptPlayer.h"

namespace {

constexpr float Stay = 15;  // s
constexpr const char* Places[] = {"25 0.3 -60",   "202.5 0.3 346", "-281 0.3 320", "320 10.3 250",
                                  "-222 0.3 -45", "-430 0.3 -214", "-185 0.3 384", "-100 0.3 -372",
                                  "25 0.3 -468",  "300 0.3 -300",  "160 0.3 -60",  "-60 0.3 100"};

std::string Journey(float minutes) {
    std::string script = "network off\nwait for StreetControls\nwait gone Loading\nunhurt\n";
    const int visits = static_cast<int>(minutes * 60 / Stay);
    for (int i = 0; i < visits; ++i) {
        script += std::string("insist Escape GameBar 0.5\nstand ") + Places[i % std::size(Places)] + " 0\nrandom " +
                  std::to_string(Stay) + " " + std::to_string(i + 1) + " Exit\n";
    }
    return script;
}

void Print(int minute) {
    constexpr double Megabyte = 1 << 20;
    double all = 0, resident = 0;  // pages
    std::ifstream("/proc/self/statm") >> all >> resident;
    const struct mallinfo2 heap = mallinfo2();
    std::printf("%8d %10.0f %10.0f %10.0f\n", minute, resident * static_cast<double>(sysconf(_SC_PAGESIZE)) / Megabyte,
                static_cast<double>(heap.uordblks + heap.hblkhd) / Megabyte,
                static_cast<double>(heap.fordblks) / Megabyte);
    std::fflush(stdout);
}

}  // namespace

int main(int count, char** arguments) {
    const float minutes = count > 1 ? static_cast<float>(std::atof(arguments[1])) : 120;
    CitySession city("", Journey(minutes));
    const auto& script = city.world.Get<engine::ScriptPlayer>();
    std::printf("%8s %10s %10s %10s\n", "minute", "MB in all", "in use", "kept free");
    for (int minute = 0; !script.IsOver(); ++minute) {
        if (minute % 10 == 0) Print(minute);
        for (int frame = 0; frame < 3000 && !script.IsOver(); ++frame) city.world.RunFrame(engine::Time::Step);
    }
}
