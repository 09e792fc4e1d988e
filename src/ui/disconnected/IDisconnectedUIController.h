#pragma once

#include "services/panelmanager/IUIController.h"

namespace Vontra::Zan::Global::Disconnected {

/// Tells him that there is no server, on whose time buildings, offers and daily things depend.
class IDisconnectedUIController : public virtual IUIController {
public:
    /// Asked before what needs the server: true when there is none, which he has been told now.
    virtual bool OpenViewIfDisconnected() = 0;
};

}  // namespace Vontra::Zan::Global::Disconnected

namespace Vontra {
using namespace Zan::Global::Disconnected;
}
