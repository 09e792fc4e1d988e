/*
 * Rebuilds the dependencies of many managers as templates over one enum and checks the order in
 * which a container starts them. Manager injects its neighbours and by default waits for them;
 * After replaces that by a list of its own. Each PostResolved appends a name to startOrder, and
 * StartedInWaves compares that list with the expected waves. The global managers start first, and
 * then a mission's managers start on top of them.
 */
#include <algorithm>

#include "core/Manager.h"
#include "engine/data/Enum.h"
#include "tests/core/container/ContainerFixture.h"

using namespace Vontra;

namespace {

/// What the managers of the game look like to their container: whom they have injected, and whom they wait for instead.
ENUM(Service, Others, Catalogue, Cipher, ConsentStrings, TimeScale, AssetLoader, FactBus, SceneLoader, VersionManager,
     OutsideServices, Pools, MainThread, Bundles, Packs, Resources, Lights, Effects, Preferences, Worker, Analytics,
     Sound, Storage, Localization, Gating, Panels, Stats, LoadingView, RemoteValues, MenuCamera, Requests, GlobalCanvas,
     CanvasManager, ServerTime, GameModes, Tracking, Sectors, Player, Police)
using enum Service;

// Filled by PostResolved and sorted in place by StartedInWaves, so it must be cleared before
// another container is checked.
std::vector<std::string> startOrder;

// Gives each enum value an interface type of its own, by which the container can tell the managers
// apart.
template <Service service>
class Provides : public virtual IBean {};

// Can be injected but has no PostResolved, so it doesn't show up in startOrder. That is why Others
// is in no wave.
template <Service service>
class Passive final : public Component, public virtual Provides<service> {
    COMPONENT()
};

// Has one injected field for each neighbour, and these fields decide whom it waits for unless
// After says otherwise.
template <Service service, Service... neighbours>
class Manager : public Component, public virtual Provides<service>, public virtual IPostResolved {
    COMPONENT()

    std::tuple<Inject<Provides<neighbours>>...> injected;

    void PostResolved() override { startOrder.push_back(ToText(service)); }
};

// Keeps the injected fields of Base but waits for the listed services instead. This breaks loops:
// Analytics injects ServerTime, which needs Requests, which needs RemoteValues, which needs
// Analytics again. As Analytics waits for Preferences and OutsideServices alone, it can start in
// the fifth wave and ServerTime in the eighth.
template <class Base, Service... dependencies>
class After final : public Base {
    COMPONENT()

    const TypeList* PostResolveDependency() const override {
        return IPostResolved::Dependencies<Provides<dependencies>...>();
    }
};

/// Whether exactly these have startOrder, wave by wave; within a wave, any order will do.
bool StartedInWaves(const std::vector<std::vector<Service>>& waves) {
    std::vector<std::string> expected;
    auto next = startOrder.begin();
    for (const std::vector<Service>& wave : waves) {
        // If fewer have started than expected, the wave is cut at the end of the list, so the sort
        // stays within it.
        const auto end = next + std::min<std::ptrdiff_t>(wave.size(), startOrder.end() - next);
        // Sorting both sides within a wave makes the order inside it irrelevant. A manager that
        // started in another wave still lands in the wrong block and makes the lists differ, and
        // so does a missing or repeated one.
        std::sort(next, end);
        next = end;
        for (const Service service : wave) expected.push_back(ToText(service));
        std::sort(expected.end() - wave.size(), expected.end());
    }
    // Checks here so that a failure prints both lists; the result lets the caller's own check fail
    // at the place of the call.
    CHECK(startOrder == expected);
    return startOrder == expected;
}

}  // namespace

TEST_CASE_FIXTURE(ContainerFixture, "the managers of the game start in waves, each after those that it depends on") {
    // They are listed in no useful order, so the waves can't come from the list. A wave number is
    // one more than the latest of those waited for: SceneLoader is in 2, MainThread in 3,
    // Preferences in 4, Localization in 5 and LoadingView in 6. SceneLoader has an empty waiting
    // list, but as it has neighbours it still comes after the first wave.
    StartWith<GlobalContext,
              Manager<Tracking, Preferences, Analytics, SceneLoader, GameModes, RemoteValues>,
              Manager<GameModes, SceneLoader, Preferences, Others, Localization, CanvasManager>,
              Manager<ServerTime, Requests, SceneLoader>,
              After<Manager<CanvasManager, SceneLoader, GlobalCanvas, MenuCamera, TimeScale, Lights, GameModes>,
                    SceneLoader, GlobalCanvas, MenuCamera, TimeScale, Lights>,
              Manager<GlobalCanvas, Panels, Others, Preferences>,
              Manager<Requests, MainThread, Worker, Others, RemoteValues>,
              Manager<MenuCamera, Sound>,
              Manager<RemoteValues, Analytics, SceneLoader, MainThread, OutsideServices>,
              Manager<LoadingView, Localization>,
              After<Manager<Stats, SceneLoader, Catalogue, Others>, Storage, SceneLoader, Catalogue>,
              After<Manager<Panels, CanvasManager, Others, Sound>, Sound>,
              Manager<Gating, Preferences, SceneLoader>,
              Manager<Localization, Preferences, SceneLoader>,
              After<Manager<Storage, Catalogue, Preferences, SceneLoader, Others, Tracking, CanvasManager>,
                    SceneLoader, Preferences, Others>,
              After<Manager<Sound, Pools, Preferences, SceneLoader, Catalogue, Others>,
                    Pools, Preferences, SceneLoader, Catalogue>,
              After<Manager<Analytics, Preferences, ServerTime, OutsideServices>, Preferences, OutsideServices>,
              Manager<Worker, MainThread, SceneLoader>,
              After<Manager<Preferences, Others, MainThread, Cipher>, MainThread, Others, VersionManager>,
              Manager<Effects, Pools>,
              Manager<Lights, SceneLoader>,
              Manager<Resources, Catalogue, SceneLoader>,
              Manager<Packs, SceneLoader>,
              Manager<Bundles, SceneLoader>,
              Manager<MainThread, SceneLoader>,
              Manager<Pools, AssetLoader, Others>,
              Manager<OutsideServices, ConsentStrings>,
              After<Manager<VersionManager, Others>, Others>,
              After<Manager<SceneLoader, Bundles, LoadingView, Packs>>,
              Manager<FactBus>, Manager<AssetLoader>, Manager<TimeScale>, Manager<ConsentStrings>, Manager<Cipher>,
              Manager<Catalogue>, Passive<Others>>();
    // A loop or a missing neighbour would have left a line here.
    CHECK(log.Take().empty());

    CHECK(StartedInWaves({{Catalogue, Cipher, ConsentStrings, TimeScale, AssetLoader, FactBus},
                          {SceneLoader, VersionManager, OutsideServices, Pools},
                          {MainThread, Bundles, Packs, Resources, Lights, Effects},
                          {Preferences, Worker},
                          {Analytics, Sound, Storage, Localization, Gating},
                          {Panels, Stats, LoadingView, RemoteValues, MenuCamera},
                          {Requests, GlobalCanvas},
                          {CanvasManager, ServerTime},
                          {GameModes},
                          {Tracking}}));

    // Those of a mission have the global ones, but wait for each other only.
    startOrder.clear();
    StartWith<SceneContext,
              Manager<Police, Player, Tracking>, Manager<Player, Tracking, GameModes>, Manager<Sectors>>();
    CHECK(log.Take().empty());
    // Tracking and GameModes run already, so Player waits for nobody in its mission, yet having
    // neighbours puts it behind Sectors. Police needs Player and comes last.
    CHECK(StartedInWaves({{Sectors}, {Player}, {Police}}));
}
