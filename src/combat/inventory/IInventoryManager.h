#pragma once

#include "combat/weapon/WeaponInfo.h"
#include "core/container/Bean.h"
#include "core/events/IEventController.h"

namespace Vontra::Zan::Mission::Inventory {

struct InventoryEvent : BaseEvent {};
struct ChangeCurrentWeaponEvent : InventoryEvent {};
struct InventoryEventParametrs {};

/// What the player has at hand during a mission.
class IInventoryManager : public virtual IBean,
                          public virtual IEventController<InventoryEvent, InventoryEventParametrs> {
public:
    /// The one in his hand, or null.
    virtual const WeaponInfo* GetCurrentWeaponInfo() const = 0;
};

}  // namespace Vontra::Zan::Mission::Inventory

namespace Vontra {
using namespace Zan::Mission::Inventory;
}
