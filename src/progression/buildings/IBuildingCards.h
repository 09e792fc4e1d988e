#pragma once

#include "engine/math/Color.h"
#include "progression/buildings/Building.h"
#include "ui/map/AreaBuildingInfo.h"
#include "world/map/IBaseMapInfo.h"

namespace Vontra::Zan::Global::Buildings {

/// What the map tells of buildings.
class IBuildingCards : public virtual IBean {
public:
    virtual std::unique_ptr<Map::IBaseMapInfo> GetBuildingMapInfo(Building& building) const = 0;
    virtual std::vector<Map::AreaBuildingInfo> GetBuildingsInfoForArea(const std::string& area) const = 0;

    /// Who sells there once it has that level.
    virtual std::vector<std::string> GetMascotsNamesForLevel(const Building& building, int level) const = 0;
    /// Whose shop it is, by its mark; empty: nobody's.
    virtual std::string GetMascotByMapIconType(MapIconType type) const = 0;
    /// Of that seller.
    virtual Color GetBackColor(const Building& building) const = 0;
};

}  // namespace Vontra::Zan::Global::Buildings
