#pragma once

#include "vehicles/car/CarModelHelper.h"

namespace Vontra::Zan::Mission::Vehicle {

class TankModelHelper final : public CarModelHelper {
    COMPONENT()
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
