#pragma once

#include <string>

#include "core/container/Bean.h"
#include "core/events/IEventController.h"
#include "world/area/AreaNames.h"
#include "world/area/AreaReputationContainer.h"
#include "world/area/AreaState.h"

namespace Vontra::Zan::Global::Map {
struct AreaMapInfo;
}

namespace Vontra::Zan::Mission::Area {

struct AreaInfo;

struct AreaManagerEvent : BaseEvent {};
struct AreaStateChangedEvent : AreaManagerEvent {};
struct AreaReputationChangedEvent : AreaManagerEvent {};
struct AreaManagerEventParams {
    std::string Area;
    AreaState State{};
    int Reputation = 0;
};

/// Whose the city's areas are: a gang holds one, the player makes himself a name there, takes it over, and then it is
/// his. "None" is no area. Other names that there are not throw.
class IAreaManager : public virtual IBean, public virtual IEventController<AreaManagerEvent, AreaManagerEventParams> {
public:
    virtual AreaState GetAreaState(const std::string& area) const = 0;
    virtual const AreaInfo& GetAreaInfoByName(const std::string& areaName) const = 0;

    /// 0 for "None".
    virtual int GetAreaReputation(const std::string& area) const = 0;
    /// Whether his name counts there now and can still grow: by that much.
    virtual bool AreaReputationCanBeChanged(const std::string& area, int& maxAvailableRep) const = 0;
    /// It counts only while the gang can be driven out.
    virtual void ChangeAreaReputation(const std::string& area, int reputationValue) = 0;
    virtual void ChangeAreaReputation(const AreaReputationContainer& change, bool createInGameMessage) = 0;
    /// The gang has been driven out; the area is his after a while. Throws unless it could be.
    virtual void LightGreenAreaUnlock(const std::string& area) = 0;
    /// Whatever it was, and whatever happened there: a green one is his with all his name in it.
    virtual void SetAreaState(const std::string& area, AreaState state) = 0;

    // The map knows areas by ids.
    virtual int GetAreaID(const std::string& areaName) const = 0;
    virtual Global::Map::AreaMapInfo GetMapInfoForArea(int id) = 0;
    virtual void CollectAreaIncome(int id) = 0;
    virtual void SkipTimer(int id) = 0;
};

}  // namespace Vontra::Zan::Mission::Area

namespace Vontra {
using namespace Zan::Mission::Area;
}
