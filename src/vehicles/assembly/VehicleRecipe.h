#pragma once

#include "engine/data/Assets.h"
#include "vehicles/preset/CarPreset.h"

namespace Vontra::Zan::Mission::Vehicle {

/// What makes a vehicle of a model: its member "game" in data/models. Places are in cm, seen from the model's origin.
struct VehicleRecipe {
    Asset<CarPreset> FIELD(drives);  ///< how it feels at the wheel
    float FIELD(clearance, 22, "cm", {0, 1000});  ///< of its body, while its wheels carry it
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
