/*
 * Copies a mesh that belongs to someone else into a surface in the world, tinted and textured by
 * the material. The view keeps just a pointer, so changes to the mesh are seen after the next
 * refresh, which rebuilds all corners and triangles.
 */
#include "engine/render/surfaces/MeshView.h"

#include "engine/render/Stage.h"

namespace engine {

DEFINE_COMPONENT(MeshView)

Bounds MeshData::GetBounds() const {
    if (vertices.empty()) return {};
    Bounds bounds{vertices[0], {}};
    for (const Vec3 vertex : vertices) bounds = bounds.Including({vertex, {}});
    return bounds;
}

void MeshView::SetMesh(const MeshData* value) {
    mesh = value;
    RefreshLater();
}

// Goes through all vertices at each call, as the box isn't kept.
Bounds MeshView::WorldBounds() const { return (mesh ? mesh->GetBounds() : Bounds()).Moved(Pose().ToWorld()); }

void MeshView::Refresh() {
    TakeLookChange();
    surface->layer = Owner().Layer();
    surface->lit = lit;
    surface->order = sortingOrder;
    // Emptied before the check for a mesh, so that setting null makes the former one vanish.
    surface->Clear();
    if (!mesh) return;
    const Matrix place = SeenPlace();
    const Color tint = ColorProperty("_Color");
    const Material::Value* const texture = FindProperty("_MainTex");
    // Set even when there is none, or a former texture would stay on the surface.
    surface->texture = texture ? texture->texture : nullptr;
    for (size_t i = 0; i < mesh->vertices.size(); ++i) {
        const Color own = mesh->colors.empty() ? Color() : mesh->colors[i];
        surface->corners.push_back(
            Surface::At(place.Point(mesh->vertices[i]), mesh->uv.empty() ? Vec2() : mesh->uv[i], own * tint));
    }
    surface->triangles.assign(mesh->triangles.begin(), mesh->triangles.end());
}

}  // namespace engine
