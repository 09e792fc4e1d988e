#pragma once

#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Common::LoadingPanel {

/// Says that something is on its way while the player goes on.
class IAsyncLoadingView : public virtual IView {};

}  // namespace Vontra::Zan::Common::LoadingPanel

namespace Vontra {
using namespace Zan::Common::LoadingPanel;
}
