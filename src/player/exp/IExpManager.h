#pragma once

#include "core/container/Bean.h"
#include "engine/data/Enum.h"
#include "player/manager/PlayerEvents.h"

namespace Vontra::Zan::Mission::Player::ExpManager {

ENUM(ExperienceGainEventType, KillNpc = 30, DestroyVehicle = 40)

/// What the player has learnt, and the level that it makes. Announces PlayerLevelUpEvent and PlayerAddExpEvent.
class IExpManager : public virtual IBean, public virtual IEventController<PlayerEvent, PlayerEventParametrs> {
public:
    virtual void AddExperience(float value) = 0;
    /// As much as that is worth at his level.
    virtual void AddExperience(ExperienceGainEventType expEventType) = 0;
    virtual float GetLevelProgress() const = 0;  ///< 0 to 1
    virtual int GetCurrentLevel() const = 0;
};

}  // namespace Vontra::Zan::Mission::Player::ExpManager

namespace Vontra {
using namespace Zan::Mission::Player::ExpManager;
}
