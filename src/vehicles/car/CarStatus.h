#pragma once

#include "vehicles/car/WheeledStatus.h"

namespace Vontra::Zan::Mission::Vehicle {

struct CarStatus : WheeledStatus {};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
