#include <algorithm>
#include <map>
#include <stdexcept>

#include "core/Manager.h"
#include "market/mechanics/IMechanicsManager.h"
#include "market/mechanics/MechanicInfo.h"
#include "progression/buildings/IBuildingManager.h"
#include "services/achievements/IAchievementManager.h"
#include "services/content/IDatabaseManager.h"

namespace Vontra::Zan::Global::Mechanics {

class MechanicsManager final : public Component, public virtual IMechanicsManager, public virtual IPostResolved {
    COMPONENT()

    Inject<IDatabaseManager> databaseManager;
    Inject<IBuildingManager> buildingManager;
    Inject<IAchievementManager> achievementManager;

    std::vector<const MechanicInfo*> mechanicsInfos;
    std::map<std::string, int> levels;  // follow from the buildings, so nobody saves them

    void PostResolved() override {
        mechanicsInfos = databaseManager->GetAllInfoByType<MechanicInfo>();
        for (const MechanicInfo* const info : mechanicsInfos) levels[info->GetName()] = 0;
        RecalculateMechanicsLevel(false);
        buildingManager->AddListener<BuildingUpgradedEvent>(On<&MechanicsManager::OnBuildingUpgrade>(this));
    }
    void OnBuildingUpgrade(const BuildingEventParametrs& building) {
        if (building.BuildingType == BuildingType::Mechanic) RecalculateMechanicsLevel(true);
    }

    void RecalculateMechanicsLevel(bool callEvents) {
        for (const MechanicInfo* const info : mechanicsInfos) RecalculateMechanicLevel(*info, callEvents);
    }
    void RecalculateMechanicLevel(const MechanicInfo& info, bool callEvents) {
        const int newLevel = LevelByBuildings(info);
        int& level = levels[info.GetName()];
        if (newLevel <= level) return;
        const bool isOpened = level == 0 && info.achievementTypeForOpenMechanic != AchievementType::None;
        if (isOpened) achievementManager->SendEvent(info.achievementTypeForOpenMechanic, 1);
        level = newLevel;
        if (callEvents) RaiseEvent<MechanicIncreasedEvent>({info.GetName(), newLevel});
    }
    int LevelByBuildings(const MechanicInfo& info) const {
        const auto& order = info.buildingUpgradeOrder;
        const auto missing = std::ranges::find_if_not(order, [this](const auto& step) { return IsBuilt(step); });
        return static_cast<int>(missing - order.begin());
    }
    bool IsBuilt(const BuildingUpgradeDependency& step) const {
        return buildingManager->GetBuildingLevel(step.BuildingName) >= step.BuildingLevel;
    }

    const MechanicInfo* GetMechanicInfoByName(const std::string& mechanicName) const override {
        return databaseManager->FindInfo<MechanicInfo>(mechanicName);
    }
    int GetMechanicLevel(const std::string& mechanicName) const override {
        const auto found = levels.find(mechanicName);
        if (found == levels.end()) throw std::out_of_range("There is no mechanic '" + mechanicName + "'");
        return found->second;
    }
    void IncreaseMechanicLevel(const std::string& mechanicName) override {
        const int level = GetMechanicLevel(mechanicName) + 1;
        levels[mechanicName] = level;
        RaiseEvent<MechanicIncreasedEvent>({mechanicName, level});
    }

    std::vector<UpgradedMechanic> OpenedBy(const BuildingUpgradeDependency& step) const {
        std::vector<UpgradedMechanic> opened;
        for (const MechanicInfo* const info : mechanicsInfos) {
            for (int level = 1; const BuildingUpgradeDependency& each : info->buildingUpgradeOrder) {
                if (each == step) opened.push_back({info->GetName(), level});
                ++level;
            }
        }
        return opened;
    }
    std::vector<UpgradedMechanic> GetBuildingUpgradedMechanics(const std::string& buildingName, int buildingLevel,
                                                               bool includePrevLevels) const override {
        std::vector<UpgradedMechanic> all;
        for (int level = includePrevLevels ? 0 : buildingLevel; level <= buildingLevel; ++level) {
            for (const UpgradedMechanic& each : OpenedBy({buildingName, level})) {
                const auto same = std::ranges::find(all, each.MechanicName, &UpgradedMechanic::MechanicName);
                if (same == all.end()) all.push_back(each);
            }
        }
        return all;
    }

    std::vector<BuildingUpgradeDependency> GetBuildingUpgradeDependencies(const std::string& buildingName,
                                                                          int buildingLevel) const override {
        std::vector<BuildingUpgradeDependency> upgrades;
        AddUpgradeWithNeeds({buildingName, buildingLevel}, upgrades);
        return upgrades;
    }
    void AddUpgradeWithNeeds(const BuildingUpgradeDependency& step,
                             std::vector<BuildingUpgradeDependency>& upgrades) const {
        for (const UpgradedMechanic& opened : OpenedBy(step)) {
            const auto& order = GetMechanicInfoByName(opened.MechanicName)->buildingUpgradeOrder;
            for (int lower = 0; lower < opened.MechanicLevel - 1; ++lower) {
                if (!IsBuilt(order[lower])) AddUpgradeWithNeeds(order[lower], upgrades);
            }
        }
        const auto same = std::ranges::find(upgrades, step.BuildingName, &BuildingUpgradeDependency::BuildingName);
        if (same == upgrades.end()) {
            upgrades.push_back(step);
        } else {
            same->BuildingLevel = std::max(same->BuildingLevel, step.BuildingLevel);
        }
    }

    std::string GetBuildingForUpgradeMechanicToLevel(const std::string& mechanicName,
                                                     int mechanicLevel) const override {
        const auto& info = databaseManager->GetInfo<MechanicInfo>(mechanicName);
        return info.buildingUpgradeOrder.at(mechanicLevel - 1).BuildingName;
    }
};

}  // namespace Vontra::Zan::Global::Mechanics
