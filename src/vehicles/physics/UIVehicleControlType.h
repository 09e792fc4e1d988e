#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"
#include "services/preferences/SavedAs.h"

namespace Vontra::Zan::Mission::Vehicle {

/// How the player steers cars on a screen that he touches.
ENUM(UIVehicleControlType, Joystick = 0, Buttons = 1)
SAVED_AS(UIVehicleControlType, "Vontra.Zan.Mission.Vehicle.UIVehicleControlType")

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
