#include "progression/buildings/BuildingInfo.h"

namespace Vontra::Zan::Global::Buildings {

DEFINE_RECORD(BuildingInfo)
DEFINE_RECORD(PropertyBuildingInfo)
DEFINE_RECORD(MechanicBuildingInfo)

std::string BuildingInfo::Complaint(const IDatabaseManager&) const {
    if (MaxLevel() < 0) return "can never be built: it has no levelsInfo";
    if (startLevel > MaxLevel()) return "begins at a level that it doesn't have";
    if (mapIconType == MapIconType::None) return "has no mapIconType, so the map can't show it";
    return {};
}

}  // namespace Vontra::Zan::Global::Buildings
