#include "vehicles/car/CarInfo.h"

namespace Vontra::Zan::Mission::Vehicle {

DEFINE_RECORD(CarInfo)

}  // namespace Vontra::Zan::Mission::Vehicle
