#pragma once

#include <memory>

#include "core/Names.h"

namespace Vontra::Zan::Common::PanelManager {

/// What a screen needs to look again as the player left it: the open tab, how far a list was scrolled ...
struct ReturnablePanelStatus {
    virtual ~ReturnablePanelStatus() = default;
};

/// A content view that the back button returns to.
class IReturnablePanel {
public:
    virtual ~IReturnablePanel() = default;
    /// As another screen takes its place. Null when there is nothing to remember.
    virtual std::unique_ptr<ReturnablePanelStatus> GetPanelStatus() { return {}; }
    /// In place of Open, with what was remembered: the view does here what its opening does.
    virtual void SetPanelStatus(const ReturnablePanelStatus* status) = 0;
};

}  // namespace Vontra::Zan::Common::PanelManager

namespace Vontra {
using namespace Zan::Common::PanelManager;
}
