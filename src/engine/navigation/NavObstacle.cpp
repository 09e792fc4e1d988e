#include "engine/navigation/NavObstacle.h"

#include "engine/navigation/Navigation.h"
#include "engine/objects/World.h"

namespace engine {

NavGeometry::Box NavObstacle::Box() const {
    const Matrix& place = Pose().ToWorld();
    const Vec3 scale(place.right.Length(), place.up.Length(), place.forward.Length());
    return {Matrix::From(place.Point(center), Pose().Rotation()), size * scale / 2};
}

void NavObstacle::Join(std::shared_ptr<NavMesh> newMesh, int newIndex) {
    mesh = std::move(newMesh);
    index = newIndex;
    Tell();
}

void NavObstacle::Tell() {
    if (!mesh) return;
    mesh->SetClosed(index, IsRunning());
    GetWorld().Get<Navigation>().MeshChanged();
}

}  // namespace engine
