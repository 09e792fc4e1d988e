#include "ui/map/AreaBuildingSummary.h"

#include <algorithm>

namespace Vontra::Zan::Global::Map {

AreaBuildingSummary::AreaBuildingSummary(const std::vector<AreaBuildingInfo>& buildings) {
    for (const AreaBuildingInfo& building : buildings) {
        if (building.BuildingType == Buildings::BuildingType::Property) {
            TotalIncome += building.Income;
            if (building.IncomeReady) AvailableIncome += building.Income;
            Properties.push_back(building);
        }
        for (const GarageSlotInfo& slot : building.GarageSlotInfos) {
            const auto same = std::ranges::find(GarageSlots, slot.SlotIcon, &GarageSlotInfo::SlotIcon);
            if (same == GarageSlots.end()) {
                GarageSlots.push_back(slot);
            } else {
                *same = {"", slot.SlotIcon, same->SlotNumber + slot.SlotNumber};
            }
        }
    }
}

}  // namespace Vontra::Zan::Global::Map
