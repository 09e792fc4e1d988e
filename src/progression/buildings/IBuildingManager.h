#pragma once

#include <string>
#include <vector>

#include "core/container/Bean.h"
#include "core/events/IEventController.h"
#include "ui/map/AreaBuildingInfo.h"
#include "ui/map/BuildingState.h"
#include "ui/map/BuildingType.h"

namespace Vontra::Zan::Global::Buildings {

/// A level of -1 is a building that isn't built, 0 the first one that is.
struct BuildingUpgradedEvent : BaseEvent {};
struct BuildingEventParametrs {
    std::string BuildingName;
    int BuildingLevel = 0;  ///< the new one
    Buildings::BuildingType BuildingType{};
};

/// The houses that the player owns, or can own. Each name has to be that of a building.
class IBuildingManager : public virtual IBean,
                         public virtual IEventController<BuildingUpgradedEvent, BuildingEventParametrs> {
public:
    virtual int GetBuildingID(const std::string& buildingName) const = 0;  ///< of its mark on the map
    virtual int GetBuildingLevel(const std::string& buildingName) const = 0;
    virtual BuildingState GetBuildingState(const std::string& buildingName) const = 0;
    virtual bool IsIncomeReady(const std::string& buildingName) const = 0;
    /// At once, for nothing, up or down.
    virtual void SetBuildingLevel(const std::string& buildingName, int level) = 0;
    /// Ends what it is being upgraded to.
    virtual void SkipTimer(const std::string& buildingName, bool useCurrency) = 0;
    virtual void UnlockBuilding(const std::string& buildingName) = 0;
    /// Hides it, and shows it again.
    virtual void ToggleBuilding(const std::string& buildingName, bool state) = 0;

    /// Places in garages of that name, from all buildings together.
    virtual int GetBuildingsGaragesSlotsCountByType(const std::string& garageSlotType) const = 0;
    /// Where he lives; empty before he has a home.
    virtual std::string GetCurrentHomeName() const = 0;

    virtual std::vector<Map::AreaBuildingInfo> GetBuildingsInfoForArea(const std::string& area) const = 0;
    /// What it has earned since the last time. Throws for one that earns nothing.
    virtual void CollectBuildingIncome(int id, bool needToCreateMessage) = 0;
};

}  // namespace Vontra::Zan::Global::Buildings

namespace Vontra {
using namespace Zan::Global::Buildings;
}
