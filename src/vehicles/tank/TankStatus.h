#pragma once

#include "vehicles/vehicle/VehicleStatus.h"

namespace Vontra::Zan::Mission::Vehicle {

struct TankStatus : VehicleStatus {};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
