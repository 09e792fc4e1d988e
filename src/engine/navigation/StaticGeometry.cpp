/*
 * Collects a scene's fixed colliders and turns them into boxes and triangles in world space for
 * the mesh builder. StaticColliders walks the object tree from its roots, and AddGeometry converts
 * one collider at a time, so it can also be used alone.
 */
#include "engine/navigation/StaticGeometry.h"

#include "engine/navigation/NavObstacle.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Search.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/MeshCollider.h"

namespace engine {

namespace {

void AddTree(const Object& object, LayerMask layers, std::vector<Ref<const Collider>>& found) {
    // Leaves out the whole branch, children included. A layer that isn't wanted only leaves out
    // the object's own colliders.
    if (!object.IsActive() || FindComponent<NavObstacle>(object)) return;
    if (layers.Has(object.Layer())) {
        for (Component* const component : object.Components()) {
            const auto* const collider = dynamic_cast<const Collider*>(component);
            if (collider && collider->IsRunning() && !collider->IsTrigger() && !collider->GetBody())
                found.emplace_back(collider);
        }
    }
    for (const Object* child : object.Children()) AddTree(*child, layers, found);
}

}  // namespace

std::vector<Ref<const Collider>> StaticColliders(const Scene& scene, LayerMask layers) {
    std::vector<Ref<const Collider>> found;
    for (const Object* root : scene.Roots()) AddTree(*root, layers, found);
    return found;
}

void AddGeometry(const Collider& collider, NavGeometry& geometry) {
    const Matrix& place = collider.Pose().ToWorld();
    const int layer = collider.Owner().Layer();
    if (const auto* box = dynamic_cast<const BoxCollider*>(&collider)) {
        // The scale goes into the half size and not into the matrix, so that margins in the box's
        // axes remain metres: a size of 1 with a scale of 2 gives a half of 1.
        const Vec3 scale(place.right.Length(), place.up.Length(), place.forward.Length());
        geometry.boxes.push_back(
            {Matrix::From(place.Point(box->Center()), collider.Pose().Rotation()), box->Size() * scale / 2, layer});
    } else if (const auto* mesh = dynamic_cast<const MeshCollider*>(&collider); mesh && mesh->HasTriangles()) {
        // Triangles carry no layer.
        for (const Vec3 corner : mesh->Corners()) geometry.triangles.push_back(place.Point(corner));
    } else {
        // Other shapes, and meshes without triangles, are replaced by the box around them along
        // the world's axes.
        const Bounds bounds = collider.WorldBounds();
        geometry.boxes.push_back({Matrix::From(bounds.center, {}), bounds.half, layer});
    }
}

NavGeometry StaticGeometry(const Scene& scene, LayerMask layers) {
    NavGeometry geometry;
    for (const Ref<const Collider>& collider : StaticColliders(scene, layers)) AddGeometry(*collider, geometry);
    return geometry;
}

}  // namespace engine
