#pragma once

#include "vehicles/car/CarInfo.h"

namespace Vontra::Zan::Mission::Vehicle {

struct TankInfo : CarInfo {
    RECORD()
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
