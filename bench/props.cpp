// What 500 things that can be knocked over cost when their sector wakes, and while nobody touches them: bench/run props
#include <time.h>

#include <algorithm>
#include <cstdio>
#include <vector>

#include "bench/CitySession.h"
#include "world/pdo/IPDOManager.h"
#include "world/pdo/PseudoDynamicObject.h"

using namespace Vontra;

namespace {

constexpr int Count = 500;
constexpr const char* Kinds[] = {"Lamp", "Bin",    "Bench", "Hydrant",           "Crate",          "Fence",
                                 "Cone", "Barrel", "Chest", "Light:marketStall", "Heavy:dumpster", "Rubbish"};

/// Processor time of that many frames, in ms.
std::vector<double> Measure(CitySession& city, int frames) {
    const auto now = [] {
        timespec time{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) * 1e-6;
    };
    std::vector<double> times;
    for (int i = 0; i < frames; ++i) {
        const double start = now();
        city.world.RunFrame(engine::Time::Step);
        times.push_back(now() - start);
    }
    return times;
}
double Median(std::vector<double> times) {
    std::ranges::nth_element(times, times.begin() + static_cast<long>(times.size() / 2));
    return times[times.size() / 2];
}

}  // namespace

int main() {
    CitySession city;
    city.Stand({-382, 0.2f, -335});  // a quiet corner
    city.Run(10);
    auto& manager = city.Bean<IPDOManager>();
    for (int round = 0; round < 5; ++round) {
        const double before = Median(Measure(city, 400));
        std::vector<Ref<PseudoDynamicObject>> props;
        for (int i = 0; i < Count; ++i) {
            const Vec3 place(-445 + static_cast<float>(i % 25) * 5, 0, -430 + static_cast<float>(i / 25) * 4);
            const auto prop = city.world.GetTemplates().Get("Prop/" + std::string(Kinds[i % std::size(Kinds)]));
            props.emplace_back(
                FindComponent<PseudoDynamicObject>(prop.Copy(city.world.GetScenes().Active(), place, {})));
        }
        manager.AddPDOs(props);  // asleep: their sector is shown a few in each step, as when he comes near
        const std::vector<double> waking = Measure(city, 40);
        const double idle = Median(Measure(city, 400));
        std::printf("%d things wake: the worst frame takes %.2f ms, the middle one %.2f; before %.2f, idle %.2f ms\n",
                    Count, *std::ranges::max_element(waking), Median(waking), before, idle);
        manager.RemoveDPOs(props);
        city.Run(1);
    }
}
