/*
 * Reports each mechanic as being at one fixed level, and keeps no record of upgrades.
 */
#include "core/Manager.h"
#include "market/mechanics/IMechanicsManager.h"
#include "market/mechanics/MechanicInfo.h"

namespace Vontra::StandIns {

/// Everything is open already, whatever has been built.
class MechanicsManager final : public Component, public virtual IMechanicsManager {
    COMPONENT()

    const MechanicInfo* GetMechanicInfoByName(const std::string&) const override { return nullptr; }
    // The name isn't looked at: an unknown one also gets 10, and IncreaseMechanicLevel doesn't
    // raise it.
    int GetMechanicLevel(const std::string&) const override { return 10; }
    void IncreaseMechanicLevel(const std::string&) override {}
    std::vector<UpgradedMechanic> GetBuildingUpgradedMechanics(const std::string&, int, bool) const override {
        return {};
    }
    std::vector<BuildingUpgradeDependency> GetBuildingUpgradeDependencies(const std::string& buildingName,
                                                                          int buildingLevel) const override {
        // The building asked about is its own single dependency: "Bank" at level 3 gives one
        // entry, "Bank" with 3.
        return {{buildingName, buildingLevel}};
    }
    std::string GetBuildingForUpgradeMechanicToLevel(const std::string&, int) const override { return {}; }
};

}  // namespace Vontra::StandIns
