#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"
#include "engine/objects/Component.h"
#include "engine/physics/Body.h"

namespace Vontra::Zan::Mission::Vehicle {

ENUM(VehicleEnvironment, None = 0, Water = 1)

/// Drives a vehicle by physics. It never steps itself: whoever owns the vehicle calls it once a physics step.
class VehicleParent : public Component {
public:
    Ref<Body> VehicleBody;
    VehicleEnvironment VehicleEnv = VehicleEnvironment::None;  ///< written by the driver

    /// From now on it drives that body, which stands still; null: none.
    virtual void SetupVehicle(Body* rigidBody);

    /// The one that is farther from 0.
    static float MaxAbs(float a, float b) { return std::abs(a) > std::abs(b) ? a : b; }
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
