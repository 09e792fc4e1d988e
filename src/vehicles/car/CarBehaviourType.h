#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Mission::SmartCars {

/// What a car with a will of its own is about. Aerostat: it hangs in the air.
ENUM(CarBehaviourType, None = -1, CowardCar = 0, PoliceCar = 1, QuestCar = 2, QuestChaseCar = 3, QuestWayPointsCar = 4,
     Aerostat = 5, PoliceTank = 6, PoliceSwat = 7)

}  // namespace Vontra::Zan::Mission::SmartCars

namespace Vontra {
using namespace Zan::Mission::SmartCars;
}
