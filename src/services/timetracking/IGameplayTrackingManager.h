#pragma once

#include "core/container/Bean.h"
#include "engine/math/Vec3.h"
#include "services/timetracking/TrackingId.h"

namespace Vontra::Zan::Mission::Player {
class IPlayerActor;
}

namespace Vontra::Zan::Global::TimeTracking {

/// Learns how the game is played. It counts from the first mission after the tutorial on.
class IGameplayTrackingManager : public virtual IBean {
public:
    /// What the player does, each step: he walks, drives, swims ...
    virtual void ActiveActor(const Mission::Player::IPlayerActor* actor) = 0;
    virtual void PlayerPosition(Vec3 position) = 0;
    virtual void TrackEvent(TrackingId id, int eventCount) = 0;
};

}  // namespace Vontra::Zan::Global::TimeTracking

namespace Vontra {
using namespace Zan::Global::TimeTracking;
}
