#pragma once

#include "services/panelmanager/IVehicleView.h"

namespace Vontra::Zan::Mission::Hud {

/// Of helicopters.
class IAirUIController : public virtual IVehicleUIController {};

}  // namespace Vontra::Zan::Mission::Hud

namespace Vontra {
using namespace Zan::Mission::Hud;
}
