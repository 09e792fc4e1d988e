#include "core/Manager.h"
#include "core/container/GlobalContext.h"
#include "services/factmanager/IFactManager.h"

namespace Vontra::Zan::Common::FactManager {

/// There is a global one and one in each mission.
class FactManager final : public Component, public virtual IFactManager, public virtual IPostResolved {
    COMPONENT()

    InjectAll<IFactReceiver> receivers;  // of a mission's: its own, then the global ones

    Ref<FactManager> mission;  // of the global one

    void PostResolved() override {
        IFactManager& global = GlobalContext::Instance(GetWorld()).GetBean<IFactManager>();
        if (&global != this) dynamic_cast<FactManager&>(global).mission = this;
    }

    void SendEvent(const Fact& fact) override {
        if (mission) return mission->SendEvent(fact);
        for (IFactReceiver& receiver : receivers) receiver.ReceiveEvent(fact);
    }
};

}  // namespace Vontra::Zan::Common::FactManager
