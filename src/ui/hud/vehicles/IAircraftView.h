#pragma once

#include "services/panelmanager/IVehicleView.h"

namespace Vontra::Zan::Mission::Hud {

/// Of planes.
class IAircraftView : public virtual IVehicleView {};

}  // namespace Vontra::Zan::Mission::Hud

namespace Vontra {
using namespace Zan::Mission::Hud;
}
