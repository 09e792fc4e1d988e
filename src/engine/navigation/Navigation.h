#pragma once

#include <memory>

#include "engine/navigation/NavMesh.h"
#include "engine/objects/System.h"

namespace engine {

/// Knows the walkable ground of the location that is loaded.
class Navigation final : public System {
public:
    /// Null where nobody can walk.
    const NavMesh* Mesh() const { return mesh.get(); }
    std::shared_ptr<NavMesh> SetMesh(NavMesh value) {
        ++edition;
        return mesh = std::make_shared<NavMesh>(std::move(value));
    }
    /// Nothing happens when there is another one by now.
    void Forget(const std::shared_ptr<NavMesh>& gone) {
        if (mesh != gone) return;
        mesh.reset();
        ++edition;
    }
    void MeshChanged() { ++edition; }
    /// Another number after each change: ways that were found before may be closed.
    int Edition() const { return edition; }

private:
    std::shared_ptr<NavMesh> mesh;
    int edition = 0;
};

}  // namespace engine
