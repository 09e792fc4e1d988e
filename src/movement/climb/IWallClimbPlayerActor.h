#pragma once

#include "player/actors/IPlayerActor.h"

namespace Vontra::Zan::Mission::Ability::WallClimb {

struct WallClimbAbilityParametrs;

/// The player climbs a wall. It needs its parameters: plain Play() throws.
class IWallClimbPlayerActor : public virtual IPlayerActor {
public:
    using IPlayerActor::Play;
    virtual void Play(const WallClimbAbilityParametrs& parametrs) = 0;
    virtual void StopClimbing() = 0;
    virtual void WallInfo(Vec3 normal, float distanceToWall) = 0;
    virtual void JumpOnRoof() = 0;
};

/// A mode out of which he can begin to climb.
class IAvailableToClimbActor {
public:
    virtual ~IAvailableToClimbActor() = default;
    virtual bool IsCanStartClimb() const = 0;
    virtual void StartClimb(const WallClimbAbilityParametrs& parametrs) = 0;
};

}  // namespace Vontra::Zan::Mission::Ability::WallClimb

namespace Vontra {
using namespace Zan::Mission::Ability::WallClimb;
}
