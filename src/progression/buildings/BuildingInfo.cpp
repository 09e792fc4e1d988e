#include "progression/buildings/BuildingInfo.h"

#include "services/content/IDatabaseManager.h"
#include "services/resourceloader/IResourceLoadManager.h"
#include "services/resourceloader/ResourceInfo.h"

namespace Vontra::Zan::Global::Buildings {

DEFINE_RECORD(BuildingInfo)
DEFINE_RECORD(PropertyBuildingInfo)
DEFINE_RECORD(MechanicBuildingInfo)

std::string BuildingInfo::Complaint(const IDatabaseManager& others) const {
    if (MaxLevel() < 0) return "can never be built: it has no levelsInfo";
    if (startLevel > MaxLevel()) return "begins at a level that it doesn't have";
    if (mapIconType == MapIconType::None) return "has no mapIconType, so the map can't show it";
    for (int level = 0; level <= MaxLevel(); ++level) {
        const std::string& room = LevelInfo(level).interiorResourceName;
        if (IResourceLoadManager::ResourceIsNone(room) || others.FindInfo<Common::ResourceLoader::ResourceInfo>(room))
            continue;
        return "has a room that isn't there: " + room;
    }
    return {};
}

}  // namespace Vontra::Zan::Global::Buildings
