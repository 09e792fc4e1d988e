#pragma once

#include "core/container/Bean.h"
#include "progression/buildings/Building.h"

namespace Vontra::Zan::Mission::Buildings {

/// The vehicles that stand in his buildings. All garages of one kind show the same.
class IBuildingGarages : public virtual IBean {
public:
    /// Also while he drives about in it.
    virtual bool IsIDVehicleInGarage(int id) const = 0;
    /// Parks what he has equipped.
    virtual void Fill(const Global::Buildings::Building& building) = 0;
    /// From now on they may vanish where nobody is.
    virtual void Release(const Global::Buildings::Building& building) = 0;
};

}  // namespace Vontra::Zan::Mission::Buildings

namespace Vontra {
using Zan::Mission::Buildings::IBuildingGarages;
}
