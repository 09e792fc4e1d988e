#pragma once

#include "player/actors/IPlayerActor.h"

namespace Vontra::Zan::Mission::Actor::RagdollActor {

/// The player falls over, tumbles, and gets up again if he lives.
class IRagdollPlayerActor : public virtual IPlayerActor {
public:
    using IPlayerActor::Play;
    /// He is thrown with that speed, and goes on with the other mode once he stands.
    virtual void Play(IPlayerActor& actorAfterStandUp, Vec3 velocity) = 0;

    // His ragdoll controller asks and tells.
    virtual bool IsRagdollCanWakeUp() const = 0;
    virtual void RagdollEndStandUp() = 0;
    virtual void RagdollFailWakeupAttempt() = 0;  ///< there is no room above him
};

}  // namespace Vontra::Zan::Mission::Actor::RagdollActor

namespace Vontra {
using namespace Zan::Mission::Actor::RagdollActor;
}
