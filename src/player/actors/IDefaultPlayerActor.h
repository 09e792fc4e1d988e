#pragma once

#include "player/actors/IPlayerActor.h"

namespace Vontra::Zan::Mission::Player {

/// On foot: what every other mode returns to.
class IDefaultPlayerActor : public virtual IPlayerActor {
public:
    using IPlayerActor::Play;
    /// `interpolate`: the camera glides to him.
    virtual void Play(bool interpolate) = 0;
    /// Puts him into a car at once.
    virtual void ForceSitInCar(int id) = 0;
    virtual bool IsSprinting() const = 0;
    /// On the ground with a weapon raised, or in a fist fight.
    virtual bool IsAttacking() const = 0;
    /// While set, nothing that he bumps into knocks him down.
    virtual void SetRagdollImmune(bool immune) = 0;
};

}  // namespace Vontra::Zan::Mission::Player

namespace Vontra {
using namespace Zan::Mission::Player;
}
