#include <map>

#include "core/Manager.h"
#include "progression/buildings/IBuildingManager.h"

namespace Vontra::StandIns {

/// All buildings stand, but the player earns nothing with them, and none is his home.
class BuildingManager final : public Component, public virtual IBuildingManager {
    COMPONENT()

    static constexpr int usualLevel = 5;
    std::map<std::string, int> levels;  // that someone has set

    int GetBuildingID(const std::string&) const override { return -1; }
    int GetBuildingLevel(const std::string& buildingName) const override {
        const auto found = levels.find(buildingName);
        return found == levels.end() ? usualLevel : found->second;
    }
    BuildingState GetBuildingState(const std::string&) const override { return BuildingState::Idle; }
    void SetBuildingLevel(const std::string& buildingName, int level) override {
        levels[buildingName] = level;
        const bool isProperty = buildingName.starts_with("Property/");
        RaiseEvent<BuildingUpgradedEvent>(
            {buildingName, level, isProperty ? BuildingType::Property : BuildingType::Mechanic});
    }
    void SkipTimer(const std::string&, bool) override {}
    void UnlockBuilding(const std::string&) override {}
    void ToggleBuilding(const std::string&, bool) override {}

    int GetBuildingsGaragesSlotsCountByType(const std::string&) const override { return 0; }
    std::string GetCurrentHomeName() const override { return {}; }
    std::vector<AreaBuildingInfo> GetBuildingsInfoForArea(const std::string&) const override { return {}; }
    void CollectBuildingIncome(int, bool) override {}
};

}  // namespace Vontra::StandIns
