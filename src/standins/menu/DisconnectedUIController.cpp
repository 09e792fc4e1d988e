#include "services/panelmanager/BaseUIController.h"
#include "ui/disconnected/IDisconnectedUIController.h"

namespace Vontra::StandIns {

/// Nothing tells him yet that there is no server.
class DisconnectedUIController final : public BaseUIController, public virtual IDisconnectedUIController {
    COMPONENT()

    bool OpenViewIfDisconnected() override { return false; }
};

}  // namespace Vontra::StandIns
