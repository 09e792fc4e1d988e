#include <filesystem>

#include "engine/navigation/NavObstacle.h"
#include "engine/navigation/Navigation.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/physics/StaticGeometry.h"
#include "engine/platform/device/Device.h"

namespace engine {

/// Makes the ground of its scene walkable, out of everything there that collides and stands still. Stands in locations.
class NavSurface final : public Component {
    COMPONENT()

    NavSettings FIELD(walker);

    std::shared_ptr<NavMesh> mesh;

    void OnStarted() override {
        const Scene& scene = Owner().GetScene();
        NavGeometry geometry = StaticGeometry(scene);
        if (geometry.boxes.empty() && geometry.triangles.empty()) return;
        std::vector<NavObstacle*> obstacles;
        for (const Object* root : scene.Roots()) {
            ForEachComponent<NavObstacle>(*root, Inactive::Included, [&](NavObstacle& each) {
                obstacles.push_back(&each);
                geometry.obstacles.push_back(each.Box());
            });
        }
        mesh = GetWorld().Get<Navigation>().SetMesh(NavMesh(geometry, walker, CacheFile()));
        for (size_t i = 0; i < obstacles.size(); ++i) obstacles[i]->Join(mesh, static_cast<int>(i));
    }
    void OnDestroyed() override { GetWorld().Get<Navigation>().Forget(mesh); }

    std::string CacheFile() const {
        const std::filesystem::path folder =
            std::filesystem::path(GetWorld().Get<Device>().DataFolder()) / "navigation";
        std::filesystem::create_directories(folder);
        return folder / (Owner().GetScene().Name() + ".mesh");
    }
};

}  // namespace engine
