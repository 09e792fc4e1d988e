#include "npc/people/NPCPaths.h"

#include "npc/people/NPCController.h"

namespace Vontra::Zan::Mission::NPC {

void NPCPaths::AsyncGetPathToTarget(NPCController& controller, Vec3 targetPoint) {
    Cancel(controller);
    pathRequests.push_back({&controller, targetPoint});
}

void NPCPaths::Cancel(const NPCController& controller) {
    std::erase_if(pathRequests, [&](const PathRequest& each) { return each.controller.Is(&controller); });
}

void NPCPaths::Process() {
    constexpr float Reach = 10;  // m, from him to where one can walk
    const NavMesh* const mesh = navigation->Mesh();
    if (pathRequests.empty() || !mesh) return;
    const PathRequest request = pathRequests.front();
    pathRequests.erase(pathRequests.begin());
    if (!request.controller || !request.controller->IsHavePresenter()) return;
    const auto start = mesh->Nearest(request.controller->GetNPCPosition(), Reach);
    if (!start) return;
    std::vector<Vec3> way = mesh->FindPath(*start, request.targetPoint);
    if (!way.empty()) request.controller->PathCalculated(std::move(way));
}

bool NPCPaths::IsWayFree(Vec3 from, Vec3 to) const {
    constexpr size_t StraightWay = 2;  // corners
    const NavMesh* const mesh = navigation->Mesh();
    return !mesh || mesh->FindPath(from, to).size() <= StraightWay;
}

}  // namespace Vontra::Zan::Mission::NPC
