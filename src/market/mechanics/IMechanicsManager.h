#pragma once

#include <string>
#include <vector>

#include "core/container/Bean.h"
#include "core/events/IEventController.h"

namespace Vontra::Zan::Global::Mechanics {

struct BuildingUpgradeDependency;
struct MechanicInfo;

struct MechanicIncreasedEvent : BaseEvent {};
struct MechanicEventParametrs {
    std::string MechanicName;
    int CurrentLevel = 0;  ///< the new one
};

/// A level of a mechanic that a building opens.
struct UpgradedMechanic {
    std::string MechanicName;
    int MechanicLevel = 0;
};

/// How far the player has got with each kind of shop; 0: it is closed. Levels of buildings begin at 0, too, but that
/// one is built.
class IMechanicsManager : public virtual IBean,
                          public virtual IEventController<MechanicIncreasedEvent, MechanicEventParametrs> {
public:
    virtual const MechanicInfo* GetMechanicInfoByName(const std::string& mechanicName) const = 0;  ///< or null
    virtual int GetMechanicLevel(const std::string& mechanicName) const = 0;
    virtual void IncreaseMechanicLevel(const std::string& mechanicName) = 0;

    /// What that level of the building opens; with those below it, each mechanic once, as it was first opened.
    virtual std::vector<UpgradedMechanic> GetBuildingUpgradedMechanics(const std::string& buildingName,
                                                                       int buildingLevel,
                                                                       bool includePrevLevels) const = 0;
    /// All buildings that have to be raised for it, that one last.
    virtual std::vector<BuildingUpgradeDependency> GetBuildingUpgradeDependencies(const std::string& buildingName,
                                                                                  int buildingLevel) const = 0;
    /// Whose next level opens that level of the mechanic.
    virtual std::string GetBuildingForUpgradeMechanicToLevel(const std::string& mechanicName,
                                                             int mechanicLevel) const = 0;
};

}  // namespace Vontra::Zan::Global::Mechanics

namespace Vontra {
using namespace Zan::Global::Mechanics;
}
