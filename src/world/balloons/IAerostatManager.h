#pragma once

#include "combat/universaldialing/IHitReceiverManager.h"
#include "combat/universaldialing/IRopeDraggableManager.h"

namespace Vontra::Zan::Mission::Aerostat {

class Ballon;
class IAerostatMover;

/// Knows all balloons, and ties one of them to the player.
class IAerostatManager : public virtual IHitReceiverManager, public virtual IRopeDraggableManager {
public:
    /// A new balloon, or the one that the thing has already when it only changes its owner.
    virtual Ballon& RegisterAerostat(int attachedToId, IAerostatMover& mover) = 0;
    /// Bursts it.
    virtual void RemoveBallon(Ballon* ballon) = 0;
    /// Asks the owner of that thing to burst its balloon, if it has one.
    virtual void ForceBlow(int AttachedObjectId) = 0;
};

}  // namespace Vontra::Zan::Mission::Aerostat

namespace Vontra {
using namespace Zan::Mission::Aerostat;
}
