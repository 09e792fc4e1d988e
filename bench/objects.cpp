// What objects cost: 10,000 of them with 3 components each.
#include <benchmark/benchmark.h>

#include <filesystem>
#include <fstream>

#include "engine/data/Files.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"

using namespace engine;

namespace {

struct IPainted {
    virtual ~IPainted() = default;
    virtual int Coats() const = 0;
};

class Wheel final : public Component {
    COMPONENT()
    float FIELD(radius, 0.3f, "m");
};
class Engine final : public Component {
    COMPONENT()
    float FIELD(power, 100, "kW");
    std::string FIELD(label, "petrol");
};
class Paint final : public Component, public virtual IPainted {
    COMPONENT()
    int Coats() const override { return 3; }
};
class Clockwork final : public Component {
    COMPONENT()
    int frames = 0;
    void OnFrame() override { ++frames; }
};

/// A data folder with a template of one object and 10 children, and a scene of 10,000 objects.
struct Data {
    const std::string folder = std::filesystem::temp_directory_path() / "zan-bench-objects";
    Files files{folder};

    Data() {
        std::filesystem::create_directories(folder + "/templates");
        std::filesystem::create_directories(folder + "/scenes");
        const std::string parts =
            "components: [{type: 'Wheel', radius: 0.4}, {type: 'Engine', power: 90}, {type: 'Paint'}]";
        std::ofstream car(folder + "/templates/Car.json5");
        car << "{" << parts << ", children: [";
        for (int i = 0; i < 10; ++i) car << "{name: 'Part', position: [0, 1, 0], " << parts << "},";
        car << "]}";
        std::ofstream city(folder + "/scenes/City.json5");
        city << "{objects: [";
        for (int i = 0; i < 10000; ++i) city << "{name: 'House', position: [" << i << ", 0, 0], " << parts << "},\n";
        city << "]}";
    }
    ~Data() { std::filesystem::remove_all(folder); }
};

void IdleFrame(benchmark::State& state) {
    const Data data;
    World world(data.files);
    world.GetScenes().LoadNow("City", LoadMode::Single);
    for (int i = 0; i < state.range(0); ++i) world.GetScenes().Active().Create("Clock").Add<Clockwork>();
    for (auto _ : state) world.RunFrame(1.0f / 60);
}
BENCHMARK(IdleFrame)->Arg(0)->Arg(10000);

void CopyTemplate(benchmark::State& state) {  // 11 objects, 33 components
    const Data data;
    World world(data.files);
    const Template car = world.GetTemplates().Get("Car");
    for (auto _ : state) {
        car.Copy(world.GetScenes().Permanent(), {}).Destroy();
        state.PauseTiming();
        world.RunFrame(0);
        state.ResumeTiming();
    }
}
BENCHMARK(CopyTemplate);

void LoadScene(benchmark::State& state) {  // 10,000 objects, 30,000 components, read from the file
    const Data data;
    World world(data.files);
    for (auto _ : state) {
        world.GetScenes().LoadNow("City", LoadMode::Single);
        world.RunFrame(0);
    }
}
BENCHMARK(LoadScene)->Unit(benchmark::kMillisecond);

template <class T>
void ReachComponent(benchmark::State& state) {
    const Data data;
    World world(data.files);
    const Object& car = world.GetTemplates().Get("Car").Copy(world.GetScenes().Permanent(), {});
    for (auto _ : state) benchmark::DoNotOptimize(FindComponent<T>(car));
}
BENCHMARK(ReachComponent<Paint>)->Name("ReachByClass");
BENCHMARK(ReachComponent<IPainted>)->Name("ReachByInterface");

}  // namespace

BENCHMARK_MAIN();
