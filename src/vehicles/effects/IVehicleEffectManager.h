#pragma once

#include "core/container/Bean.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Mission::Vehicle {

class ICarPresenter;

ENUM(EffectPriority, Player = 0, NPC = 1)

/// Smoke from tyres that slip and, behind the player's car, their marks on the ground.
class IVehicleEffectManager : public virtual IBean {
public:
    /// Who is not the player goes without while all others smoke already.
    virtual void AddEffectCreator(ICarPresenter* carPresenter, EffectPriority effectPriority) = 0;
    virtual void RemoveEffectCreator(ICarPresenter* carPresenter) = 0;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
