// A frame with 5,000 hits to 300 things that ten managers hold, in microseconds: through the dialer, and by plain
// virtual calls of someone who knows each holder.
#include <benchmark/benchmark.h>

#include <deque>
#include <unordered_set>

#include "combat/universaldialing/IHitReceiverManager.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "engine/base/Tracked.h"
#include "tests/TestContext.h"

using namespace Vontra;

namespace {

// Compares two ways to find the holder of an id, under the same loop of hits. City builds ten
// holders and deals the ids out among them; Dialer and VirtualCall inherit it and differ only in
// Of, which HitAll calls before each hit. The harm that the holders add up shows at the end that
// hits arrived.
constexpr int Managers = 10, Things = 30, Hits = 5000;

struct Holder : engine::Tracked, virtual IHitReceiverManager {
    bool IsContainsID(int id) const override { return ids.contains(id); }
    void Hit(int, int, float damage, DamageType, Vec3, Vec3, BodyPartType) override { harm += damage; }
    bool IsHitTargetLivelyAndNotDead(int, Vec3, Vec3) override { return true; }

    std::unordered_set<int> ids;
    float harm = 0;
};

struct City {
    City() {
        // Holder 7 gets 7, 17, 27 and so on up to 297. VirtualCall::Of counts on this same rule.
        for (int id = 0; id < Managers * Things; ++id) holders[id % Managers].ids.insert(id);
    }
    float Harm() const {
        float harm = 0;
        for (const Holder& holder : holders) harm += holder.harm;
        return harm;
    }

    // Has to stand before test, which is built from references to the holders.
    std::array<Holder, Managers> holders;
    TestContext test{holders[0], holders[1], holders[2], holders[3], holders[4],
                     holders[5], holders[6], holders[7], holders[8], holders[9]};
};

struct Dialer : City {
    const IUniversalDialer& dialer = test.Start<IUniversalDialer>();
    IHitReceiverManager& Of(int id) const { return dialer.Dial<IHitReceiverManager>(id); }
};
struct VirtualCall : City {
    IHitReceiverManager& Of(int id) { return holders[id % Managers]; }
};

template <class Way>
void HitAll(benchmark::State& state) {
    Way way;
    for (auto _ : state) {
        for (int i = 0; i < Hits; ++i) {
            // 37 and 300 share no factor, so 300 hits in a row reach each id once, and neighbours
            // go to different holders: ids 0, 37, 74, 111 belong to holders 0, 7, 4, 1.
            const int id = i * 37 % (Managers * Things);
            way.Of(id).Hit(id, 1, 1, DamageType::Bullet, {}, {}, {});
        }
    }
    if (way.Harm() == 0) state.SkipWithError("nobody was hit");
}
BENCHMARK(HitAll<Dialer>)->Unit(benchmark::kMicrosecond);
BENCHMARK(HitAll<VirtualCall>)->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
