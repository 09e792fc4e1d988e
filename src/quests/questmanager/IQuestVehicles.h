#pragma once

#include "core/container/Bean.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::QuestManager {

/// Those that the quest wants him to drive.
class IQuestVehicles : public virtual IBean {
public:
    /// One of them stands or lies so near to the place.
    virtual bool IsHisVehicleNear(Vec3 place, float distance) const = 0;
    /// With as little left of that one, in percent, the quest is lost; 0: it may be a wreck, or is none of them.
    virtual int GetLeastVehicleHealth(int id) const = 0;
};

}  // namespace Vontra::Zan::Mission::QuestManager

namespace Vontra {
using namespace Zan::Mission::QuestManager;
}
