#include <filesystem>

#include "engine/navigation/Navigation.h"
#include "engine/objects/World.h"
#include "engine/physics/StaticGeometry.h"
#include "engine/platform/device/Device.h"

namespace engine {

/// Makes the ground of its scene walkable, out of everything there that collides and stands still. Stands in locations.
class NavSurface final : public Component {
    COMPONENT()

    NavSettings FIELD(walker);

    void OnStarted() override {
        NavGeometry geometry = StaticGeometry(Owner().GetScene());
        if (geometry.boxes.empty() && geometry.triangles.empty()) return;
        const std::filesystem::path folder =
            std::filesystem::path(GetWorld().Get<Device>().DataFolder()) / "navigation";
        std::filesystem::create_directories(folder);
        GetWorld().Get<Navigation>().SetMesh(
            NavMesh(std::move(geometry), walker, folder / (Owner().GetScene().Name() + ".mesh")));
    }
};

}  // namespace engine
