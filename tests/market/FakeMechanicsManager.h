#pragma once

#include <map>

#include "engine/base/Tracked.h"
#include "market/mechanics/IMechanicsManager.h"
#include "market/mechanics/MechanicInfo.h"

namespace Vontra {

/// All mechanics are at level 10 unless a test says otherwise.
struct FakeMechanicsManager : Tracked, virtual IMechanicsManager {
    std::map<std::string, int> levels;

    const MechanicInfo* GetMechanicInfoByName(const std::string&) const override { return nullptr; }
    int GetMechanicLevel(const std::string& name) const override {
        const auto found = levels.find(name);
        return found == levels.end() ? 10 : found->second;
    }
    void IncreaseMechanicLevel(const std::string& name) override {
        const int level = levels[name] = GetMechanicLevel(name) + 1;
        RaiseEvent<MechanicIncreasedEvent>({name, level});
    }
    std::vector<UpgradedMechanic> GetBuildingUpgradedMechanics(const std::string&, int, bool) const override {
        return {};
    }
    std::vector<BuildingUpgradeDependency> GetBuildingUpgradeDependencies(const std::string& building,
                                                                          int level) const override {
        return {{building, level}};
    }
    std::string GetBuildingForUpgradeMechanicToLevel(const std::string&, int) const override { return {}; }
};

}  // namespace Vontra
