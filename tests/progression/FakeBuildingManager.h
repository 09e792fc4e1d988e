#pragma once

#include <map>

#include "engine/base/Tracked.h"
#include "progression/buildings/IBuildingManager.h"

namespace Vontra {

/// Nothing is built but what tests set.
struct FakeBuildingManager : Tracked, virtual IBuildingManager {
    std::map<std::string, int> levels;

    int GetBuildingID(const std::string&) const override { return -1; }
    int GetBuildingLevel(const std::string& building) const override {
        const auto found = levels.find(building);
        return found == levels.end() ? -1 : found->second;
    }
    BuildingState GetBuildingState(const std::string&) const override { return BuildingState::Idle; }
    bool IsIncomeReady(const std::string&) const override { return false; }
    void SetBuildingLevel(const std::string& building, int level) override {
        levels[building] = level;
        RaiseEvent<BuildingUpgradedEvent>({building, level, BuildingType::Mechanic});
    }
    void SkipTimer(const std::string&, bool) override {}
    void UnlockBuilding(const std::string&) override {}
    void ToggleBuilding(const std::string&, bool) override {}
    int GetBuildingsGaragesSlotsCountByType(const std::string&) const override { return 0; }
    std::string GetCurrentHomeName() const override { return {}; }
    std::vector<AreaBuildingInfo> GetBuildingsInfoForArea(const std::string&) const override { return {}; }
    void CollectBuildingIncome(int, bool) override {}
};

}  // namespace Vontra
