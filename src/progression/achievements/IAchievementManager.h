#pragma once

#include "core/container/Bean.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Global::Achievements {

/// What achievements are given for.
ENUM(AchievementType, SpendMoney = 700, SpendGems = 701, SpendSP = 708)

class IAchievementManager : public virtual IBean {
public:
    virtual void SendEvent(AchievementType type, int count) = 0;
};

}  // namespace Vontra::Zan::Global::Achievements

namespace Vontra {
using namespace Zan::Global::Achievements;
}
