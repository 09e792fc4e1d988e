#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Mission::Vehicle {

ENUM(VehiclePrototype, Car = 0, Moto, Tank, Heli, Aircraft, Bicycle)

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
