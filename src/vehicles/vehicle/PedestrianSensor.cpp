#include "vehicles/vehicle/PedestrianSensor.h"

#include "engine/objects/Search.h"

namespace Vontra::Zan::Mission::Vehicle {

BoxCollider& PedestrianSensor::Trigger() const { return *FindComponent<BoxCollider>(Owner()); }

}  // namespace Vontra::Zan::Mission::Vehicle
