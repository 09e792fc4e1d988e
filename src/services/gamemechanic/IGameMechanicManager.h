#pragma once

#include "core/container/Bean.h"
#include "engine/data/Enum.h"
#include "services/preferences/SavedAs.h"

namespace Vontra::Zan::Global::GameMechanic {

ENUM(GameMechanicType, Notifications, Achievements, Collections, DailyRewards, DailyTasks, VipSubscription, RateUs,
     BuyOffer)

/// A new player has a smaller game at first.
ENUM(GameMechanicStageType, LimitedGame, FullGame)
SAVED_AS(GameMechanicStageType, "Vontra.Zan.Global.GameMechanic.GameMechanicStageType")

/// A feature that can be switched off.
class IGameMechanicRelated {
public:
    virtual ~IGameMechanicRelated() = default;
    virtual void SetMechanicActive(GameMechanicType type, bool active) = 0;
};

/// Says which features the player has already.
class IGameMechanicManager : public virtual IBean {
public:
    virtual void ChangeGameStage(GameMechanicStageType type) = 0;
    /// It learns at once whether it is active, and from then on whenever that is set.
    virtual void RegisterGameMechanic(GameMechanicType type, IGameMechanicRelated& mechanicRelated) = 0;
    virtual void DeregisterGameMechanic(GameMechanicType type, IGameMechanicRelated& mechanicRelated) = 0;
    virtual bool GetMechanicState(GameMechanicType type) const = 0;
};

}  // namespace Vontra::Zan::Global::GameMechanic

namespace Vontra {
using namespace Zan::Global::GameMechanic;
}
