#pragma once

#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Global::Disconnected {

/// Says what waits for the server, and that the rest goes on.
class IDisconnectedView : public virtual IView {};

}  // namespace Vontra::Zan::Global::Disconnected

namespace Vontra {
using namespace Zan::Global::Disconnected;
}
