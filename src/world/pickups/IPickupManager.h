#pragma once

#include <string>
#include <vector>

#include "core/container/Bean.h"
#include "core/runtimeid/RuntimeID.h"
#include "engine/base/Action.h"
#include "engine/math/Quat.h"

namespace engine {
class Collider;
}

namespace Vontra::Zan::Mission::Loot {
struct Drop;
}

namespace Vontra::Zan::Mission::Pickups {

struct PickupInfo;

/// Told when a pickup is taken.
using PickupCallback = Action<void(const PickupInfo& info, int id)>;

/// What lies about in the city. `destroyIfOutVisibleRange`: it is gone once the player has left its part of the city.
class IPickupManager : public virtual IBean, public virtual ICheckID {
public:
    // These return the pickup's id, or -1 when there is none: the player has enough of that collection.
    virtual int CreatePickupNonConsumable(const std::string& pickupName, int amount, Vec3 pos, Quat rot,
                                          bool destroyIfOutVisibleRange, PickupCallback callback = {}) = 0;
    virtual int CreatePickupConsumable(const std::string& pickupName, int amount, Vec3 pos, Quat rot,
                                       float respawnTime, bool destroyIfOutVisibleRange,
                                       PickupCallback callback = {}) = 0;
    /// It flies, and lies where it lands. What it is thrown from can be ignored.
    virtual int CreatePickupFlyOut(const std::string& pickupName, int amount, Vec3 pos, bool destroyIfOutVisibleRange,
                                   Vec3 velocity, Collider* ignoredCollider, PickupCallback callback = {}) = 0;
    /// Somewhere up and away.
    virtual int CreatePickupFlyOut(const std::string& pickupName, int amount, Vec3 pos) = 0;
    /// False when there is none of that id.
    virtual bool RemovePickup(int id) = 0;
    virtual void FlyOutLanded(int id, Vec3 pos) = 0;
    /// One lies there; several fly out from above.
    virtual void DropLoot(const std::vector<Loot::Drop>& drops, Vec3 position, Vec3 flyOutOffset) = 0;
};

}  // namespace Vontra::Zan::Mission::Pickups

namespace Vontra {
using namespace Zan::Mission::Pickups;
}
