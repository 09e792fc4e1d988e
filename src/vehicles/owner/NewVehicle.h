#pragma once

#include <memory>
#include <string>
#include <vector>

#include "vehicles/vehicle/VehicleStatus.h"

namespace engine {
class Random;
}
namespace Vontra::Zan::Global::Content {
class IDatabaseManager;
}
namespace Vontra::Zan::Mission::RuntimeID {
class IRuntimeGeneratorID;
}

namespace Vontra::Zan::Mission::Vehicle {

/// The state of one that was just built, in one of the colours that its kind has.
std::unique_ptr<VehicleStatus> NewVehicle(const VehicleInfo& info, int id,
                                          const Global::Content::IDatabaseManager& databaseManager, Random& random);
/// One of the player's own, in the colour that the shop shows.
std::unique_ptr<VehicleStatus> OwnVehicle(const VehicleInfo& info, int id);
/// Puts somebody of each kind into it, the driver first.
void SeatPeople(const std::vector<std::string>& npcNames, VehicleStatus& status,
                const Global::Content::IDatabaseManager& databaseManager, RuntimeID::IRuntimeGeneratorID& idGenerator);

}  // namespace Vontra::Zan::Mission::Vehicle
