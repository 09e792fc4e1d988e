/*
 * Keeps one mesh for each kind of walker and spreads the arrival of new tiles over frames. Join
 * and Leave queue the work that a mesh hands back, and Frame finishes it from the front, in the
 * order in which it began. Queue entries refer to meshes in the map, whose addresses hold as long
 * as none is erased.
 */
#include "engine/navigation/Navigation.h"

#include "engine/objects/Time.h"

namespace engine {

namespace {

// The same in each run, however fast the machine is.
constexpr int FramesForWork = 40;
constexpr size_t TilesInFrame = 8;

}  // namespace

const NavMesh* Navigation::Mesh(const std::string& walker) const {
    const auto found = meshes.find(walker);
    return found == meshes.end() || found->second.IsEmpty() ? nullptr : &found->second;
}

void Navigation::Join(const std::string& walker, const NavSettings& settings, NavMesh::Ground ground) {
    // Settings count only for the first ground of a walker; later calls get the mesh that exists.
    NavMesh& mesh = meshes.try_emplace(walker, settings, nullptr, store).first->second;
    const bool isFirst = mesh.IsEmpty();
    Begin(mesh, mesh.Join(std::move(ground)));
    // Finishes the work of all other meshes too, whether due or not.
    if (isFirst) FinishAll();
}

void Navigation::Leave(const NavMesh::Ground& ground) {
    for (auto& [name, mesh] : meshes) Begin(mesh, mesh.Leave(ground));
}

void Navigation::SetClosed(const NavGeometry& ground, int obstacle, bool closed) {
    for (auto& [name, mesh] : meshes) mesh.SetClosed(ground, obstacle, closed);
}

void Navigation::Begin(NavMesh& mesh, std::shared_ptr<NavMesh::Work> work) {
    if (work) pending.push_back({mesh, std::move(work), frame + FramesForWork});
}

void Navigation::Frame() {
    ++frame;
    // Comes before Finish, so that changes made in this frame can be seen until the next one.
    for (auto& [name, mesh] : meshes) mesh.ForgetChanges();
    if (pending.empty() || pending.front().due > frame) return;
    // Only a real clock lets late tiles wait; otherwise they arrive in the same frame in each run.
    if (time && !time->IsSimulated() && !NavMesh::IsReady(*pending.front().work)) return;
    if (pending.front().mesh.Finish(*pending.front().work, TilesInFrame)) pending.pop_front();
}

void Navigation::FinishAll() {
    for (const Pending& each : pending) each.mesh.Finish(*each.work);
    pending.clear();
}

}  // namespace engine
