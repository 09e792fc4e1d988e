#include "engine/navigation/NavObstacle.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/StaticGeometry.h"
#include "engine/objects/Routine.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/physics/Collider.h"

namespace engine {

/// Lets people find their way over its scene, and whoever else it names: over everything there that collides and stands
/// still. It joins the ground of other scenes that are loaded. Stands in locations.
class NavSurface final : public Component {
    COMPONENT()

    LayerMask FIELD(layers, LayerMask::Visible());   ///< of what is ground or stands in the way
    std::vector<Asset<NavSettings>> FIELD(walkers);  ///< besides people

    NavMesh::Ground ground;
    std::vector<Ref<NavObstacle>> obstacles;  // until they have joined

    void OnStarted() override {
        if (GetWorld().Get<Navigation>().Mesh()) return Start(JoinInPieces());
        if (!StandOn(StaticGeometry(Owner().GetScene(), layers))) return;
        Join(Navigation::People, {});
        for (const Asset<NavSettings>& walker : walkers) Join(walker.Name(), *walker);
        JoinObstacles();
    }
    /// Somebody plays meanwhile.
    Routine JoinInPieces() {
        constexpr size_t AtOnce = 20000;  // points, which take some tenths of a millisecond
        co_await NextFrame();
        const std::vector<Ref<const Collider>> colliders = StaticColliders(Owner().GetScene(), layers);
        NavGeometry geometry;
        size_t pause = AtOnce;
        for (const Ref<const Collider>& each : colliders) {
            if (geometry.triangles.size() + geometry.boxes.size() >= pause) {
                pause += AtOnce;
                co_await NextFrame();
            }
            if (each) AddGeometry(*each, geometry);
        }
        if (!StandOn(std::move(geometry))) co_return;
        co_await NextFrame();
        Join(Navigation::People, {});
        for (const Asset<NavSettings>& walker : walkers) {
            co_await NextFrame();
            Join(walker.Name(), *walker);
        }
        JoinObstacles();
    }
    bool StandOn(NavGeometry geometry) {
        if (geometry.boxes.empty() && geometry.triangles.empty()) return false;
        for (const Object* root : Owner().GetScene().Roots()) {
            ForEachComponent<NavObstacle>(*root, Inactive::Included, [&](NavObstacle& each) {
                obstacles.emplace_back(&each);
                geometry.obstacles.push_back(each.Box());
            });
        }
        ground = std::make_shared<const NavGeometry>(std::move(geometry));
        return true;
    }
    void JoinObstacles() {
        for (size_t i = 0; i < obstacles.size(); ++i) {
            if (obstacles[i]) obstacles[i]->Join(ground, static_cast<int>(i));
        }
        obstacles.clear();
    }
    void OnDestroyed() override {
        if (ground) GetWorld().Get<Navigation>().Leave(ground);
    }

    void Join(const std::string& walker, const NavSettings& settings) {
        GetWorld().Get<Navigation>().Join(walker, settings, ground);
    }
};

}  // namespace engine
