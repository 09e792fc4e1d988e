// Giving 250 managers 10 neighbours each, ordering them and starting them; their objects are there already.
#include <benchmark/benchmark.h>

#include <chrono>

#include "core/Manager.h"
#include "core/container/GlobalContext.h"
#include "engine/data/Files.h"
#include "engine/objects/World.h"

using namespace Vontra;

namespace {

constexpr int Managers = 250;

template <int index>
class IService : public virtual IBean {
public:
    virtual int Index() const = 0;
};

template <int index, class Neighbours>
class Service;

/// Its neighbours are scattered among those before it.
template <int index, int... neighbours>
class Service<index, std::integer_sequence<int, neighbours...>> final : public Component,
                                                                        public virtual IService<index>,
                                                                        public virtual IPostResolved {
    // Neighbour n of service i is (i * 31 + n * 17) % i, so service 100 gets 0, 17, 34 and so on
    // up to 153 % 100 = 53. The result is always below i, so there are no circles and an order can
    // be found; a small i gets the same neighbour more than once.
    COMPONENT()

    std::tuple<Inject<IService<(index * 31 + neighbours * 17) % (index > 0 ? index : 1)>>...> injected;
    int sum = 0;

    int Index() const override { return index; }
    // Calls every neighbour, so all of them must have been injected by now.
    void PostResolved() override {
        std::apply([&](const auto&... neighbour) { sum = (neighbour->Index() + ...); }, injected);
    }
};
// The first has nobody before it, so it injects nothing and isn't an IPostResolved either.
template <int... neighbours>
class Service<0, std::integer_sequence<int, neighbours...>> final : public Component, public virtual IService<0> {
    COMPONENT()
    int Index() const override { return 0; }
};

// The fold adds them from index 0 upwards, each with neighbours 0 to 9.
template <int... indices>
void AddServices(Object& object, std::integer_sequence<int, indices...>) {
    (object.Add<Service<indices, std::make_integer_sequence<int, 10>>>(), ...);
}

class Root final : public Component, public virtual IBean {
    COMPONENT()
    SINGLETON()
};

void Start(benchmark::State& state) {
    const Files files("");
    for (auto _ : state) {
        World world(files);
        Object& beans = world.GetScenes().Permanent().Create("Managers");
        beans.Add<Root>();
        AddServices(beans, std::make_integer_sequence<int, Managers>());
        Object& context = world.GetScenes().Permanent().Create("Context");
        // Only adding the context is timed; building the world and its objects before, and taking
        // them down after, is left out.
        const auto start = std::chrono::steady_clock::now();
        context.Add<GlobalContext>();
        state.SetIterationTime(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
        // All but service 0 have to be found, which makes 249; otherwise the time is thrown away
        // as an error.
        if (GlobalContext::Instance(world).GetBeans<IPostResolved>().size() != Managers - 1)
            state.SkipWithError("not started");
    }
}
BENCHMARK(Start)->Unit(benchmark::kMillisecond)->UseManualTime();

}  // namespace

BENCHMARK_MAIN();
