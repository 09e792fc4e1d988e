#pragma once

#include <memory>

#include "vehicles/vehicle/VehicleStatus.h"

namespace engine {
class Random;
}
namespace Vontra::Zan::Global::Content {
class IDatabaseManager;
}

namespace Vontra::Zan::Mission::Vehicle {

/// The state of one that was just built, in one of the colours that its kind has.
std::unique_ptr<VehicleStatus> NewVehicle(const VehicleInfo& info, int id,
                                          const Global::Content::IDatabaseManager& databaseManager, Random& random);
/// One of the player's own, which has the same colour whenever it comes.
std::unique_ptr<VehicleStatus> OwnVehicle(const VehicleInfo& info, int id,
                                          const Global::Content::IDatabaseManager& databaseManager);

}  // namespace Vontra::Zan::Mission::Vehicle
