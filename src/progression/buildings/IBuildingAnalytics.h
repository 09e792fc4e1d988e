#pragma once

#include "progression/buildings/IBuildings.h"

namespace Vontra::Zan::Global::Buildings {

/// Counts how players get on with their buildings.
class IBuildingAnalytics : public virtual IBean {
public:
    virtual void IncomeCollected(const Building& building) = 0;
    virtual void UpgradeStarted(const Building& building) = 0;
};

}  // namespace Vontra::Zan::Global::Buildings
