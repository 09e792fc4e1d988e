#pragma once

#include <string>
#include <vector>

#include "engine/math/Color.h"
#include "ui/map/BuildingType.h"

namespace Vontra::Zan::Global::Map {

/// Places in a garage that a building gives.
struct GarageSlotInfo {
    std::string SlotName;
    std::string SlotIcon;
    int SlotNumber = 0;
};

/// A building as the panels of its district show it.
struct AreaBuildingInfo {
    int ID = 0;
    std::string Icon;
    Buildings::BuildingType BuildingType{};
    int CurrentLevel = 0;  ///< 0: not built
    int MaxLevel = 0;

    // Of those that pay income.
    bool IncomeReady = false;
    int Income = 0;

    // Of the others.
    std::vector<GarageSlotInfo> GarageSlotInfos;
    Color BuildingBackColor;
    bool IsHomeBuilding = false;
};

}  // namespace Vontra::Zan::Global::Map

namespace Vontra {
using namespace Zan::Global::Map;
}
