#include <algorithm>
#include <deque>
#include <map>
#include <memory>

#include "core/Manager.h"
#include "engine/navigation/Navigation.h"
#include "traffic/pathfinding/IPathfindManager.h"

namespace Vontra::Zan::Mission::Pathfinding {

namespace {

struct PathRequest {
    enum Status { Waits, IsRunning, IsComplete, IsBroken, WasDelete };

    Vec3 from, TargetPoint;
    std::vector<Vec3> Points;
    double RemoveTime = 0;  // s of game time
    Status status = Waits;
};

}  // namespace

/// A few can be worked out at a time. One begins and one ends in each pass, so that ways never cost a whole frame.
class PathfindManager final : public Component, public virtual IPathfindManager {
    COMPONENT()

    int FIELD(updateRequestAveryoneFrame, 3, "frames", {1, 100});
    float FIELD(requestLifetime, 5, "s");
    int FIELD(agents, 3, nullptr, {1, 100});  // requests in work at a time

    Inject<Navigation> navigation;

    std::map<int, std::shared_ptr<PathRequest>> pathRequests;
    std::deque<std::shared_ptr<PathRequest>> pathRequestsQueue;
    std::vector<std::shared_ptr<PathRequest>> pathRequestsInWork;
    int frame = 0;

    bool CreatePathRequest(int id, Vec3 from, Vec3 toPoint, RequestAgent) override {
        if (RemovePathRequest(id)) return false;
        const auto request = std::make_shared<PathRequest>(PathRequest{from, toPoint});
        request->RemoveTime = GetTime().Now() + requestLifetime;
        pathRequests[id] = request;
        pathRequestsQueue.push_back(request);
        return true;
    }
    bool GetPointsFromPathRequest(int id, std::vector<Vec3>& points) override {
        const auto found = pathRequests.find(id);
        if (found == pathRequests.end()) return false;
        PathRequest& request = *found->second;
        if (request.status != PathRequest::IsComplete) {
            request.RemoveTime = GetTime().Now() + requestLifetime;
            return false;
        }
        points = request.Points;
        return true;
    }
    bool RemovePathRequest(int id) override {
        const auto found = pathRequests.find(id);
        if (found == pathRequests.end()) return false;
        found->second->status = PathRequest::WasDelete;
        pathRequests.erase(found);
        return true;
    }

    void OnFrame() override {
        if (++frame % updateRequestAveryoneFrame == 0) ProcessPathRequests();
    }
    void ProcessPathRequests() {
        EndOne();
        BeginOne();
        const auto old = std::ranges::find_if(pathRequests, [&](const auto& each) {
            return each.second->status != PathRequest::IsRunning && each.second->RemoveTime < GetTime().Now();
        });
        if (old != pathRequests.end()) RemovePathRequest(old->first);
    }
    /// What has been worked out is ready in the next pass, and leaves in the one after it.
    void EndOne() {
        for (size_t i = 0; i < pathRequestsInWork.size(); ++i) {
            PathRequest& request = *pathRequestsInWork[i];
            if (request.status != PathRequest::IsRunning) {
                pathRequestsInWork.erase(pathRequestsInWork.begin() + static_cast<std::ptrdiff_t>(i));
                return;
            }
            request.status = PathRequest::IsComplete;
        }
    }
    void BeginOne() {
        constexpr float Reach = 10, ReachOfTarget = 25;  // m, from either end to where one can drive
        if (pathRequestsQueue.empty() || std::cmp_greater_equal(pathRequestsInWork.size(), agents)) return;
        const std::shared_ptr<PathRequest> request = pathRequestsQueue.front();
        pathRequestsQueue.pop_front();
        if (request->status == PathRequest::WasDelete) return;
        const NavMesh* const mesh = navigation->Mesh("Car");
        const std::optional<Vec3> start = mesh ? mesh->Nearest(request->from, Reach) : std::nullopt;
        request->status = start ? PathRequest::IsRunning : PathRequest::IsBroken;
        if (!start) return;
        request->Points = mesh->FindPath(*start, mesh->Nearest(request->TargetPoint, ReachOfTarget).value_or(*start));
        pathRequestsInWork.push_back(request);
    }
};

}  // namespace Vontra::Zan::Mission::Pathfinding
