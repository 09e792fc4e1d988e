/*
 * Describes a player without property: garage slots are zero, the home name and area lists are
 * empty whatever is asked for, and collecting income does nothing.
 */
#include "core/Manager.h"
#include "progression/buildings/IBuildingManager.h"

namespace Vontra::StandIns {

/// The player owns no buildings yet.
class BuildingManager final : public Component, public virtual IBuildingManager {
    COMPONENT()

    int GetBuildingsGaragesSlotsCountByType(const std::string&) const override { return 0; }
    std::string GetCurrentHomeName() const override { return {}; }
    std::vector<AreaBuildingInfo> GetBuildingsInfoForArea(const std::string&) const override { return {}; }
    void CollectBuildingIncome(int, bool) override {}
};

}  // namespace Vontra::StandIns
