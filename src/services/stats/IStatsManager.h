#pragma once

#include <string>

#include "core/container/Bean.h"
#include "core/events/IEventController.h"
#include "services/stats/StatTypes.h"

namespace Vontra::Zan::Mission::Inventory {
class IInventoryManager;
}

namespace Vontra::Zan::Global::Stats {

struct StatsRecalculateEvent : BaseEvent {};
struct StatsRecalculateEventParametrs {};

/// What the player is good at, by what he wears and has in hand. Unknown stats throw.
class IStatsManager : public virtual IBean,
                      public virtual IEventController<StatsRecalculateEvent, StatsRecalculateEventParametrs> {
public:
    /// Of the mission that has begun.
    virtual void SetInventoryManager(Mission::Inventory::IInventoryManager& inventoryManager) = 0;

    virtual float GetStatValue(const std::string& statType) const = 0;
    /// 0 for "Stat/None", by which records say that no stat counts.
    float GetOptionalStatValue(const std::string& statType) const {
        return statType.empty() || statType == StatTypes::None ? 0 : GetStatValue(statType);
    }
    /// As it would be with that much more.
    virtual float GetStatValueWithAddModifier(const std::string& statType, float modifier) const = 0;
    /// The sum that its curve makes a value of. With a preview: as if he put that on, and took off what is in its way.
    virtual float GetStatModifiers(const std::string& statType, const std::string& itemIdForPreview = {}) const = 0;
    /// 0 for an unknown stat.
    virtual float GetStatMaxValue(const std::string& statType) const = 0;
};

}  // namespace Vontra::Zan::Global::Stats

namespace Vontra {
using namespace Zan::Global::Stats;
}
