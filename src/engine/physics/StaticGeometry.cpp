#include "engine/physics/StaticGeometry.h"

#include "engine/navigation/NavObstacle.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Search.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/MeshCollider.h"

namespace engine {

namespace {

void Add(const Collider& collider, NavGeometry& geometry) {
    const Matrix& place = collider.Pose().ToWorld();
    const int layer = collider.Owner().Layer();
    if (const auto* box = dynamic_cast<const BoxCollider*>(&collider)) {
        const Vec3 scale(place.right.Length(), place.up.Length(), place.forward.Length());
        geometry.boxes.push_back(
            {Matrix::From(place.Point(box->Center()), collider.Pose().Rotation()), box->Size() * scale / 2, layer});
    } else if (const auto* mesh = dynamic_cast<const MeshCollider*>(&collider); mesh && mesh->HasTriangles()) {
        for (const Vec3 corner : mesh->Corners()) geometry.triangles.push_back(place.Point(corner));
    } else {
        const Bounds bounds = collider.WorldBounds();
        geometry.boxes.push_back({Matrix::From(bounds.center, {}), bounds.half, layer});
    }
}

}  // namespace

NavGeometry StaticGeometry(const Scene& scene, LayerMask layers) {
    NavGeometry geometry;
    for (const Object* root : scene.Roots()) {
        ForEachComponent<Collider>(*root, Inactive::Skipped, [&](const Collider& each) {
            const bool isStatic = each.IsRunning() && layers.Has(each.Owner().Layer()) && !each.IsTrigger() &&
                                  !each.GetBody() && !FindComponentAbove<NavObstacle>(each.Owner());
            if (isStatic) Add(each, geometry);
        });
    }
    return geometry;
}

}  // namespace engine
