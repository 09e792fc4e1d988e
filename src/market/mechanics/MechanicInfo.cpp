#include "market/mechanics/MechanicInfo.h"

#include <algorithm>

#include "services/content/IDatabaseManager.h"

namespace Vontra::Zan::Global::Mechanics {

DEFINE_RECORD(MechanicInfo)

namespace {

using Steps = std::vector<BuildingUpgradeDependency>;

bool Contains(const Steps& steps, const BuildingUpgradeDependency& step) {
    return std::ranges::find(steps, step) != steps.end();
}

/// Adds all that has to be built before it: the lower levels of each mechanic that it opens.
void CollectNeeds(const BuildingUpgradeDependency& step, const std::vector<const MechanicInfo*>& mechanics,
                  Steps& needs) {
    for (const MechanicInfo* const mechanic : mechanics) {
        const Steps& order = mechanic->buildingUpgradeOrder;
        const auto openedLevel = order.rend() - std::find(order.rbegin(), order.rend(), step);
        for (int lower = 0; lower < openedLevel - 1; ++lower) {
            if (Contains(needs, order[lower])) continue;
            needs.push_back(order[lower]);
            CollectNeeds(order[lower], mechanics, needs);
        }
    }
}

}  // namespace

std::string MechanicInfo::Complaint(const IDatabaseManager& others) const {
    if (buildingUpgradeOrder.empty()) return "can never open: it has no buildingUpgradeOrder";
    const auto mechanics = others.GetAllInfoByType<MechanicInfo>();
    for (const BuildingUpgradeDependency& step : buildingUpgradeOrder) {
        if (step.BuildingName.empty() || step.BuildingName == "None") return "has a level that no building opens";
        Steps needs;
        CollectNeeds(step, mechanics, needs);
        if (Contains(needs, step)) {
            return step.BuildingName + " can't be raised to level " + std::to_string(step.BuildingLevel) +
                   " before it has that level: two mechanics wait for each other, or one for itself";
        }
    }
    return {};
}

}  // namespace Vontra::Zan::Global::Mechanics
