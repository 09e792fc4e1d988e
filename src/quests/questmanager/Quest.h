#pragma once

#include <string>
#include <vector>

#include "core/Names.h"
#include "engine/base/Tracked.h"
#include "services/items/MarketCategoryType.h"

namespace Vontra::Zan::Global::Map {
struct QuestAllowedItemViewInfo;
}

namespace Vontra::Zan::Mission::QuestManager {

/// A quest, or the levels of one. It is kept as a Ref: it may go with its mission.
class BaseQuest : public Tracked {
public:
    virtual ~BaseQuest() = default;
    virtual const std::string& GetQuestId() const = 0;
    /// It can begin now.
    virtual bool IsAllDependenciesAreEliminated() const = 0;
};

/// One that can be played.
class Quest : public BaseQuest {
public:
    // What he needs for it: a thing of that kind and tier. Values up to 0 mean nothing.
    virtual MarketCategoryType ItemCategoryDependency() const = 0;
    virtual int ItemTierDependency() const = 0;
    virtual bool IsWeaponQuest() const = 0;
    virtual bool IsVehicleQuest() const = 0;
    /// That is cheaper because of it; empty: none.
    virtual const std::string& GetOfferedWeapon() const = 0;
    /// Those that he has, the strongest first.
    virtual std::vector<Global::Map::QuestAllowedItemViewInfo> GetAllowedItemsInfos() const = 0;
};

}  // namespace Vontra::Zan::Mission::QuestManager

namespace Vontra {
using namespace Zan::Mission::QuestManager;
}
