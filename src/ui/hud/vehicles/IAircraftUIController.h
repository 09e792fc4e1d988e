#pragma once

#include "services/panelmanager/IVehicleView.h"

namespace Vontra::Zan::Mission::Hud {

/// Of planes.
class IAircraftUIController : public virtual IVehicleUIController {};

}  // namespace Vontra::Zan::Mission::Hud

namespace Vontra {
using namespace Zan::Mission::Hud;
}
