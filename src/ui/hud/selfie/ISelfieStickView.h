#pragma once

#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Mission::Hud {

class ISelfieStickView : public virtual IView {};

}  // namespace Vontra::Zan::Mission::Hud

namespace Vontra {
using namespace Zan::Mission::Hud;
}
