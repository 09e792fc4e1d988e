#pragma once

#include <optional>

#include "engine/navigation/NavMesh.h"
#include "engine/objects/System.h"

namespace engine {

/// Holds the walkable ground of the location that is loaded.
class Navigation final : public System {
public:
    const NavMesh* Mesh() const { return mesh ? &*mesh : nullptr; }
    NavMesh* Mesh() { return mesh ? &*mesh : nullptr; }
    void SetMesh(NavMesh value) {
        mesh.emplace(std::move(value));
        ++version;
    }
    void WorldEmptied() override { mesh.reset(); }
    /// Another number for each mesh: paths over an old one are void.
    int Version() const { return version; }

private:
    std::optional<NavMesh> mesh;
    int version = 0;
};

}  // namespace engine
