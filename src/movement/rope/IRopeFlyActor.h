#pragma once

#include "engine/base/Action.h"
#include "player/actors/IPlayerActor.h"

namespace Vontra::Zan::Mission::Ability::Rope {

/// The player flies along his rope. It needs a target: plain Play() throws.
class IRopeFlyActor : public virtual IPlayerActor {
public:
    using IPlayerActor::Play;
    virtual void Play(Vec3 target, Action<void()> endAction) = 0;
};

/// A mode out of which he can shoot his rope.
class IAvailableToRopeShootActor {
public:
    virtual ~IAvailableToRopeShootActor() = default;
    virtual void SetInRopeState(bool state) = 0;
    virtual bool IsCanStartRopeShoot() const = 0;
    /// `onEnd`: the rope isn't needed any more.
    virtual void StartRopeShoot(Vec3 target, Action<void()> onEnd) = 0;
};

}  // namespace Vontra::Zan::Mission::Ability::Rope

namespace Vontra {
using namespace Zan::Mission::Ability::Rope;
}
