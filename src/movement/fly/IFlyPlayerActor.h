#pragma once

#include "player/actors/IPlayerActor.h"

namespace Vontra::Zan::Mission::Actor::FlyActor {

/// The player flies with his jetpack.
class IFlyPlayerActor : public virtual IPlayerActor {
public:
    /// Back to his feet.
    virtual void StopFly() = 0;
};

/// A mode out of which he can take off.
class IAvailableToFlyActor {
public:
    virtual ~IAvailableToFlyActor() = default;
    virtual bool IsCanStartFly() const = 0;
    virtual void StartFly() = 0;
};

}  // namespace Vontra::Zan::Mission::Actor::FlyActor

namespace Vontra {
using namespace Zan::Mission::Actor::FlyActor;
}
