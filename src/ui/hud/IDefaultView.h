#pragma once

#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Mission::Hud {

/// What the player has at hand while he is on foot.
class IDefaultView : public virtual IView {};

}  // namespace Vontra::Zan::Mission::Hud

namespace Vontra {
using namespace Zan::Mission::Hud;
}
