#pragma once

#include "ui/map/AreaBuildingInfo.h"

namespace Vontra::Zan::Global::Map {

/// What the buildings of an area give together.
struct AreaBuildingSummary {
    explicit AreaBuildingSummary(const std::vector<AreaBuildingInfo>& buildings);

    int TotalIncome = 0;
    int AvailableIncome = 0;  ///< that can be collected now
    std::vector<AreaBuildingInfo> Properties;
    std::vector<GarageSlotInfo> GarageSlots;  ///< one for each picture
};

}  // namespace Vontra::Zan::Global::Map
