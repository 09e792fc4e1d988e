#include "engine/navigation/Navigation.h"

namespace engine {

namespace {

constexpr int framesForWork = 30;  // the same in each run, however fast the machine is

}  // namespace

const NavMesh* Navigation::Mesh(const std::string& walker) const {
    const auto found = meshes.find(walker);
    return found == meshes.end() || found->second.IsEmpty() ? nullptr : &found->second;
}

void Navigation::Join(const std::string& walker, const NavSettings& settings, NavMesh::Ground ground,
                      std::string cacheFile) {
    NavMesh& mesh = meshes.try_emplace(walker, settings).first->second;
    const bool isFirst = mesh.IsEmpty();
    Begin(mesh, mesh.Join(std::move(ground), std::move(cacheFile)));
    if (isFirst) Finish(pending.size());
}

void Navigation::Leave(const NavMesh::Ground& ground) {
    Finish(pending.size());
    for (auto& [name, mesh] : meshes) Begin(mesh, mesh.Leave(ground));
}

void Navigation::SetClosed(const NavGeometry& ground, int obstacle, bool closed) {
    for (auto& [name, mesh] : meshes) mesh.SetClosed(ground, obstacle, closed);
}

void Navigation::Begin(NavMesh& mesh, std::shared_ptr<NavMesh::Work> work) {
    if (work) pending.push_back({mesh, std::move(work), frame + framesForWork});
}

void Navigation::Frame() {
    ++frame;
    while (!pending.empty() && pending.front().due <= frame) Finish(1);
}

void Navigation::Finish(size_t count) {
    for (; count > 0; --count) {
        pending.front().mesh.Finish(*pending.front().work);
        pending.pop_front();
    }
}

}  // namespace engine
