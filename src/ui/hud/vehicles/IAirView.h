#pragma once

#include "services/panelmanager/IVehicleView.h"

namespace Vontra::Zan::Mission::Hud {

/// Of helicopters.
class IAirView : public virtual IVehicleView {};

}  // namespace Vontra::Zan::Mission::Hud

namespace Vontra {
using namespace Zan::Mission::Hud;
}
