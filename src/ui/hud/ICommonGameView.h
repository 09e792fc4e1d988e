#pragma once

#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Mission::Hud {

/// What lies over the game whatever the player does in it.
class ICommonGameView : public virtual IView {};

}  // namespace Vontra::Zan::Mission::Hud

namespace Vontra {
using namespace Zan::Mission::Hud;
}
