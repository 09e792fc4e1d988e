#pragma once

#include "core/container/Contexts.h"
#include "engine/data/Files.h"
#include "engine/objects/World.h"

/// Sets the fields of a component as its data file would. References are paths from the roots of its scene.
void ReadSettings(engine::Component& component, const char* settings);

/// Starts real managers between fakes:
/// ```
/// FakePlayer player;                                   // implements IPlayerManager
/// TestContext test(player);
/// auto& police = test.Start<IPoliceManager>("{searchPlayerRadius: 100, station: 'Station'}");
/// test.Run(2);
/// ```
/// A neighbour that was left out fails by name when it is used. Fakes may stand in for parts of the engine too.
class TestContext {
public:
    template <class... Fakes>
    explicit TestContext(Fakes&... fakes) : TestContext(Nobody()) {
        (Vontra::Bindora::Core::Contexts::Of(world).mocks.Add(fakes), ...);
    }

    /// The one manager of that type, with settings as its data file would say them; `type: "TankManager"` chooses among
    /// several. It finds those that were started before it, and they find it.
    template <class T>
    T& Start(const char* settings = "{}") {
        return *static_cast<T*>(Start(typeid(T), settings));
    }

    /// Game time, in frames of one physics step each.
    void Run(float seconds);

    engine::Files files;
    engine::World world;
    engine::Scene& scene;  ///< settings can name its objects

private:
    class Container;
    struct Nobody {};
    explicit TestContext(Nobody);
    void* Start(const std::type_info& type, const char* settings);

    Container& container;
};
