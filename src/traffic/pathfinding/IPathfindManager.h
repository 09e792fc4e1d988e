#pragma once

#include <vector>

#include "core/container/Bean.h"
#include "engine/data/Enum.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::Pathfinding {

ENUM(RequestAgent, Car = 0)

/// Works out ways for vehicles that drive themselves, a little in each frame. Each vehicle has one request at most,
/// under its id.
class IPathfindManager : public virtual IBean {
public:
    /// False when there was one: then it is cancelled, and nothing is asked for until the next call.
    virtual bool CreatePathRequest(int id, Vec3 from, Vec3 toPoint, RequestAgent agent) = 0;
    /// False as long as the way isn't ready; asking keeps the request alive. The list is filled with its corners, the
    /// start first.
    virtual bool GetPointsFromPathRequest(int id, std::vector<Vec3>& points) = 0;
    virtual bool RemovePathRequest(int id) = 0;
};

}  // namespace Vontra::Zan::Mission::Pathfinding

namespace Vontra {
using namespace Zan::Mission::Pathfinding;
}
