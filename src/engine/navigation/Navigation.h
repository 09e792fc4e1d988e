#pragma once

#include <deque>
#include <map>
#include <memory>
#include <string>

#include "engine/navigation/NavMesh.h"
#include "engine/navigation/NavTileStore.h"
#include "engine/objects/System.h"

namespace engine {

class Time;

/// Knows the ground of all loaded scenes that can be walked on, or driven on: there is a mesh for each kind of walkers,
/// by the names of their settings.
class Navigation final : public System {
public:
    static constexpr const char* People = "Person";

    /// Without a clock tiles come in the same frames each time, however slow the machine is. They are kept in that file
    /// for other runs.
    explicit Navigation(const Time* time = nullptr, std::string file = {})
        : time(time), store(std::make_shared<NavTileStore>(std::move(file))) {}

    /// Null where nobody of that kind can go.
    const NavMesh* Mesh(const std::string& walker = People) const;

    /// The first ground of a mesh is there at once. Further ones come a second later, a few tiles in each frame, since
    /// other threads make them while the game goes on.
    void Join(const std::string& walker, const NavSettings& settings, NavMesh::Ground ground);
    void Leave(const NavMesh::Ground& ground);
    /// See NavMesh::SetClosed; in all meshes that this ground is part of.
    void SetClosed(const NavGeometry& ground, int obstacle, bool closed);

private:
    struct Pending {
        NavMesh& mesh;
        std::shared_ptr<NavMesh::Work> work;
        int due;  // frame
    };

    void Frame() override;
    void FinishAll();
    void Begin(NavMesh& mesh, std::shared_ptr<NavMesh::Work> work);

    const Time* const time;
    const std::shared_ptr<NavTileStore> store;
    std::map<std::string, NavMesh> meshes;
    std::deque<Pending> pending;
    int frame = 0;
};

}  // namespace engine
