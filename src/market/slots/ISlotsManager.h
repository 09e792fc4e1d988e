#pragma once

#include <string>
#include <vector>

#include "core/container/Bean.h"
#include "core/events/IEventController.h"

namespace Vontra::Zan::Global::Content {
class IInfo;
}

namespace Vontra::Zan::Global::Slots {

struct SlotsEquipmentEvent : BaseEvent {};
struct SlotsEquipmentEventParametrs {
    std::string ItemName;
    bool IsEquipped = false;
};

/// What the player wears and carries.
class ISlotsManager : public virtual IBean,
                      public virtual IEventController<SlotsEquipmentEvent, SlotsEquipmentEventParametrs> {
public:
    /// Throws for what can't be equipped, or is already.
    virtual void EquipItem(const std::string& itemID) = 0;
    virtual bool IsItemEquipped(const std::string& itemID) const = 0;
    /// In the order of the catalogue.
    virtual std::vector<const Content::IInfo*> GetAllEquippedItems() const = 0;
};

}  // namespace Vontra::Zan::Global::Slots

namespace Vontra {
using namespace Zan::Global::Slots;
}
