#pragma once

#include "core/container/Bean.h"

namespace Vontra::Zan::Common::FactManager {
struct HitNPCContainer;
}

namespace Vontra::Zan::Mission::Camp {

/// Where gangs live: they stand about, until the player comes too near or one of them is hurt. Then all of them fight.
class ICampManager : public virtual IBean {
public:
    /// Nobody minds that he shoots there.
    virtual bool IsPlayerFightInCamp() const = 0;

    // From whoever looks after those who fight.
    virtual void SendNPCHitFact(const Zan::Common::FactManager::HitNPCContainer& hit) = 0;
    virtual void NPCBecameSmart(int npcID) = 0;
};

}  // namespace Vontra::Zan::Mission::Camp

namespace Vontra {
using namespace Zan::Mission::Camp;
}
