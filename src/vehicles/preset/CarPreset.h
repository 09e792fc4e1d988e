#pragma once

#include <optional>

#include "engine/data/Assets.h"
#include "vehicles/physics/CarVehicleParent.h"
#include "vehicles/physics/GasMotor.h"
#include "vehicles/physics/GearboxTransmission.h"
#include "vehicles/physics/SteeringControl.h"
#include "vehicles/physics/Suspension.h"
#include "vehicles/physics/VehicleAssist.h"
#include "vehicles/physics/VehicleBalance.h"
#include "vehicles/physics/Wheel.h"

namespace Vontra::Zan::Mission::Vehicle {

/// How a class of wheeled vehicles drives: data/carpresets/<name>.json5. Each member is named after the component that
/// it sets up; "like" names the preset that this one changes.
struct CarPreset {
    static constexpr const char* Folder = "carpresets";

    CarVehicleParentPreset carVehicleParent;
    VehicleAssistPreset vehicleAssist;
    // Front and rear, left and right. "Suspension" in data sets all four, "SuspensionFront" two of them; so do wheels.
    SuspensionPreset SuspensionFL, SuspensionFR, SuspensionRL, SuspensionRR;
    WheelPreset WheelFL, WheelFR, WheelRL, WheelRR;
    GasMotorPreset gasMotor;
    SteeringControlPreset steeringControl;
    GearboxTransmissionPreset gearboxTransmission;
    std::optional<VehicleBalancePreset> vehicleBalance;  ///< of two-wheelers
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}

namespace engine {
DECLARE_TYPE_READ(Vontra::CarPreset)
}  // namespace engine
