#pragma once

#include "core/container/Bean.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::LocationLimiter {

/// Loads the parts of the city that come near, and closes those that can't be loaded.
class ILocationLimiterManager : public virtual IBean {
public:
    /// All that belongs there has been loaded.
    virtual bool IsAvailablePointForPlayer(Vec3 point) const = 0;
    /// The ground there is loaded as soon as the player is near.
    virtual bool ComesWithPlayer(Vec3 point) const = 0;
    virtual void RecalculateSubLocations() = 0;
};

}  // namespace Vontra::Zan::Mission::LocationLimiter

namespace Vontra {
using namespace Zan::Mission::LocationLimiter;
}
