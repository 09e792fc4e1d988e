#include "engine/navigation/NavObstacle.h"
#include "engine/navigation/Navigation.h"
#include "engine/objects/Routine.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/physics/StaticGeometry.h"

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
        if (!Collect()) return;
        Join(Navigation::people, {});
        for (const Asset<NavSettings>& walker : walkers) Join(walker.Name(), *walker);
        JoinObstacles();
    }
    /// Somebody plays meanwhile.
    Routine JoinInPieces() {
        co_await NextFrame();
        if (!Collect()) co_return;
        co_await NextFrame();
        Join(Navigation::people, {});
        for (const Asset<NavSettings>& walker : walkers) {
            co_await NextFrame();
            Join(walker.Name(), *walker);
        }
        JoinObstacles();
    }
    bool Collect() {
        const Scene& scene = Owner().GetScene();
        auto geometry = std::make_shared<NavGeometry>(StaticGeometry(scene, layers));
        if (geometry->boxes.empty() && geometry->triangles.empty()) return false;
        for (const Object* root : scene.Roots()) {
            ForEachComponent<NavObstacle>(*root, Inactive::Included, [&](NavObstacle& each) {
                obstacles.emplace_back(&each);
                geometry->obstacles.push_back(each.Box());
            });
        }
        ground = std::move(geometry);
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
