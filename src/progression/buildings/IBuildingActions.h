#pragma once

#include <string>
#include <vector>

#include "core/container/Bean.h"

namespace Vontra::Zan::Global::Buildings {

/// What the player does about a building on the map, by the id of its mark. Without the server's time nothing happens.
class IBuildingActions : public virtual IBean {
public:
    virtual bool IsBuildingID(int id) const = 0;
    /// The next level, for its price, and with it all that has to grow first. One at its last level stays as it is.
    virtual void StartUpgradeBuilding(int id) = 0;
    /// Ends an upgrade, or the wait for income.
    virtual void SkipTimer(int id, bool useCurrency) = 0;
    virtual bool IsReduceForADSReady(int id) const = 0;  ///< once a day
    virtual void ReduceTimerForADS(int id) = 0;
    virtual bool IsReduceForVIPReady(int id) const = 0;  ///< once for each level
    /// False when there is no charge left, or nothing to shorten.
    virtual bool ReduceTimerForVIPCharge(int id) = 0;
    /// Who sells there once it has that level; nobody when it never will.
    virtual std::vector<std::string> GetMascotsNamesForLevel(int id, int level) const = 0;
    virtual int GetBuildingLevel(int id) const = 0;
};

}  // namespace Vontra::Zan::Global::Buildings

namespace Vontra {
using namespace Zan::Global::Buildings;
}
