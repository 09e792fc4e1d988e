/*
 * Describes a box that closes ground, and passes on whether it is switched on; before Join has
 * given it a ground, Tell does nothing.
 */
#include "engine/navigation/NavObstacle.h"

#include "engine/navigation/Navigation.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/physics/BoxCollider.h"

namespace engine {

NavGeometry::Box NavObstacle::Box() const {
    const Matrix& place = Pose().ToWorld();
    // Scale goes into the size, as the box's matrix gets none: 2 m at scale 0.5 gives a half of
    // 0.5.
    const Vec3 scale(place.right.Length(), place.up.Length(), place.forward.Length());
    const auto* const solid = size == Vec3() ? FindComponent<BoxCollider>(Owner()) : nullptr;
    return {Matrix::From(place.Point(solid ? solid->Center() : center), Pose().Rotation()),
            (solid ? solid->Size() : size) * scale / 2};
}

void NavObstacle::Join(NavMesh::Ground newGround, int newIndex) {
    ground = std::move(newGround);
    index = newIndex;
    Tell();
}

void NavObstacle::Tell() {
    if (ground) GetWorld().Get<Navigation>().SetClosed(*ground, index, IsRunning());
}

}  // namespace engine
