#pragma once

#include "vehicles/vehicle/VehicleInfo.h"

namespace Vontra::Zan::Mission::Vehicle {

struct HelicopterInfo : VehicleInfo {
    RECORD()
    std::string FIELD(bladeSound, "", "SoundTypes");
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
