#pragma once

#include <memory>

#include "engine/navigation/NavMesh.h"
#include "engine/objects/Component.h"

namespace engine {

/// Closes the ground under a box while it is switched on: {NavObstacle: {size: [0.6, 1, 0.6]}}, or under its object's
/// BoxCollider: {NavObstacle: {}}. Colliders at its object and below aren't taken for ground or walls. It must be in the
/// scene, active or not, when its NavSurface starts.
class NavObstacle final : public Component {
    COMPONENT()

    Vec3 FIELD(center, {}, "m");
    Vec3 FIELD(size, {}, "m");  ///< none: that of the collider, whose centre counts too

public:
    NavGeometry::Box Box() const;
    void Join(NavMesh::Ground ground, int index);

private:
    void OnEnabled() override { Tell(); }
    void OnDisabled() override { Tell(); }
    void Tell();

    NavMesh::Ground ground;  // that it is part of
    int index = 0;           // there
};

}  // namespace engine
