#pragma once

#include "vehicles/car/CarBehaviourType.h"
#include "vehicles/car/GearEngineSoundSettings.h"
#include "vehicles/vehicle/VehicleInfo.h"

namespace Vontra::Zan::Mission::Vehicle {

/// A car, motorbike, bicycle or, as its heir, a tank.
struct CarInfo : VehicleInfo {
    DECLARE_RECORD()

    // How it drives in road traffic:
    RangedFloat FIELD(afterBumpWaitingTime, {2, 5}, "s");
    float FIELD(Compression, 0.7f, nullptr, {0, 1});  ///< of its springs while nobody simulates them
    float FIELD(RotationSpeed, 3.5f);
    float FIELD(VelocityTrafficMin, 4, "m/s");
    float FIELD(VelocityTrafficMax, 10, "m/s");
    float FIELD(AccelerationRate, 5, "m/s²");
    float FIELD(DecelerationRate, 10, "m/s²");
    float FIELD(RearOffset, 2.5f, "m");  ///< of the axle that it turns about; also the height at which it sees walkers
    float FIELD(CheckPointDetectionRadius, 2.5f, "m");

    std::vector<GearEngineSoundSettings> FIELD(GearSoundSettings);  ///< the player's, by gear
    std::string FIELD(BrakeSound, "", "SoundTypes");
    std::string FIELD(TrafficEngineSound, "", "SoundTypes");                     ///< of everybody else's
    CarBehaviourType FIELD(preferedBehaviourType, CarBehaviourType::CowardCar);  ///< once it is no longer mere traffic
    float FIELD(TurnRoundVelocity, 3, "m/s");  ///< then: towards what lies beside or behind it
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
