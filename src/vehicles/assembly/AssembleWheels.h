#pragma once

#include "core/Names.h"

namespace Vontra::Zan::Mission::Vehicle {

class CarVehicleParent;
class VehicleAssembly;

/// Gives a vehicle its engine, gears and assists, and a strut for each joint of its model that is called a wheel.
void AssembleWheels(CarVehicleParent& vehicle, VehicleAssembly& assembly);

}  // namespace Vontra::Zan::Mission::Vehicle
