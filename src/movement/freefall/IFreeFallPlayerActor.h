#pragma once

#include "player/actors/IPlayerActor.h"

namespace Vontra::Zan::Mission::Actor::FreeFallActor {

class IFreeFallPlayerActor : public virtual IPlayerActor {
public:
    /// The ground is near: he goes on as fast, and lands on it as a bomb does.
    virtual void StartImpactLanding() = 0;
};

}  // namespace Vontra::Zan::Mission::Actor::FreeFallActor

namespace Vontra {
using namespace Zan::Mission::Actor::FreeFallActor;
}
