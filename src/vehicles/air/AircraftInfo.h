#pragma once

#include "vehicles/vehicle/VehicleInfo.h"

namespace Vontra::Zan::Mission::Vehicle {

/// A plane.
struct AircraftInfo : VehicleInfo {
    RECORD()
    std::string FIELD(engineSound, "", "SoundTypes");
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
