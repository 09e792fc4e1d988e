#pragma once

#include <string>
#include <vector>

#include "core/container/Bean.h"
#include "ui/map/AreaBuildingInfo.h"

namespace Vontra::Zan::Global::Buildings {

/// The houses that the player owns.
class IBuildingManager : public virtual IBean {
public:
    /// Places in garages of that name, from all buildings together.
    virtual int GetBuildingsGaragesSlotsCountByType(const std::string& garageSlotType) const = 0;
    /// Where he lives; empty before he has a home.
    virtual std::string GetCurrentHomeName() const = 0;

    virtual std::vector<Map::AreaBuildingInfo> GetBuildingsInfoForArea(const std::string& area) const = 0;
    /// What it has earned since the last time.
    virtual void CollectBuildingIncome(int id, bool needToCreateMessage) = 0;
};

}  // namespace Vontra::Zan::Global::Buildings

namespace Vontra {
using namespace Zan::Global::Buildings;
}
