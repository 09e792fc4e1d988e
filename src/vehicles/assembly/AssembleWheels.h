#pragma once

#include "core/Names.h"

namespace engine {
struct Model;
}

namespace Vontra::Zan::Mission::Vehicle {

class CarVehicleParent;
struct CarPreset;

/// Gives a vehicle its engine, gears and assists, and a strut for each joint of its model that is called a wheel.
void AssembleWheels(CarVehicleParent& vehicle, const engine::Model& model, const CarPreset& preset);

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
