#include "core/Manager.h"
#include "services/factmanager/IFactManager.h"

namespace Vontra::Zan::Common::FactManager {

/// There is a global one and one in each mission.
class FactManager final : public Component, public virtual IFactManager {
    COMPONENT()

    InjectAll<IFactReceiver> receivers;  // of a mission's: its own, then the global ones
    InjectMission<IFactManager> mission;

    void SendEvent(const Fact& fact) override {
        if (mission) return mission->SendEvent(fact);
        for (IFactReceiver& receiver : receivers) receiver.ReceiveEvent(fact);
    }
};

}  // namespace Vontra::Zan::Common::FactManager
