// The walkable ground of a city of 3,000 boxes, 640 x 640 m.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "engine/math/Random.h"
#include "engine/navigation/NavMesh.h"
#include "engine/navigation/NavTileStore.h"

using namespace engine;

namespace {

NavGeometry City() {
    NavGeometry city{{{Matrix::From({0, -0.5f, 0}, {}), {320, 0.5f, 320}}}, {}};
    Random random(1);
    for (int x = -10; x < 10; ++x) {
        for (int z = -10; z < 10; ++z) {
            const Vec3 block(static_cast<float>(x) * 32 + 16, 0, static_cast<float>(z) * 32 + 16);
            city.boxes.push_back({Matrix::From(block + Vec3(0, 0.075f, 0), {}), {11, 0.075f, 11}});  // pavement
            city.boxes.push_back({Matrix::From(block + Vec3(0, 10, 0), {}), {8, 10, 8}});
            for (int i = 0; i < 6; ++i) {
                const Vec3 place = block + Vec3(random.Range(-15.0f, 15.0f), 0.5f, random.Range(-15.0f, 15.0f));
                city.boxes.push_back(
                    {Matrix::From(place, Quat::Euler(0, random.Range(0.0f, 360.0f), 0)), {0.5f, 0.5f, 1}});
            }
        }
    }
    return city;
}

NavMesh::Ground Share(NavGeometry city) { return std::make_shared<const NavGeometry>(std::move(city)); }

void Build(benchmark::State& state) {
    for (auto _ : state) NavMesh({}, Share(City()));
}
BENCHMARK(Build)->Unit(benchmark::kMillisecond)->UseRealTime();

void BuildFromCache(benchmark::State& state) {
    const std::string file = std::filesystem::temp_directory_path() / "zan-bench-nav";
    const NavMesh::Ground city = Share(City());
    const auto build = [&] { NavMesh({}, city, std::make_shared<NavTileStore>(file)); };
    build();
    for (auto _ : state) build();
    std::filesystem::remove(file);
}
BENCHMARK(BuildFromCache)->Unit(benchmark::kMillisecond)->UseRealTime();

void FindPath(benchmark::State& state) {
    const NavMesh mesh({}, Share(City()));
    const auto length = static_cast<float>(state.range(0));
    Random random(2);
    for (auto _ : state) {
        const Vec3 from(random.Range(-150.0f, 150.0f), 0, random.Range(-150.0f, 150.0f));
        benchmark::DoNotOptimize(
            mesh.FindPath(from, from + Quat::Euler(0, random.Range(0.0f, 360.0f), 0) * Vec3(0, 0, length)));
    }
}
BENCHMARK(FindPath)->Arg(40)->Arg(150)->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
