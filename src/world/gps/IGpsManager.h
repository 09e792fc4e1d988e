#pragma once

#include "core/container/Bean.h"
#include "engine/data/Enum.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::GPS {

/// Whom a route is for. Those that are free serve whoever asks first, and then stay his.
ENUM(GpsLineType, Free = 0, QuestMark = 1, PlayerMark = 2)

/// Shows the player his way along the streets, one route for each kind of destination.
class IGpsManager : public virtual IBean {
public:
    /// Nothing happens when all routes are somebody else's.
    virtual void SetNewDestination(Vec3 position, GpsLineType type) = 0;
    virtual void DeleteDestination(GpsLineType type) = 0;
    virtual void SetActiveGps(bool status) = 0;
};

}  // namespace Vontra::Zan::Mission::GPS

namespace Vontra {
using namespace Zan::Mission::GPS;
}
