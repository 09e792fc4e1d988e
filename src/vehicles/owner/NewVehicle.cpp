#include "vehicles/owner/NewVehicle.h"

#include "core/chance/Pick.h"
#include "core/runtimeid/RuntimeID.h"
#include "npc/NPCInfo.h"
#include "npc/NPCStatus.h"
#include "services/content/IDatabaseManager.h"
#include "vehicles/air/AircraftStatus.h"
#include "vehicles/air/HelicopterStatus.h"
#include "vehicles/car/CarStatus.h"
#include "vehicles/tank/TankStatus.h"
#include "vehicles/vehicle/VehicleColorsInfo.h"
#include "vehicles/vehicle/VehicleInfo.h"

namespace Vontra::Zan::Mission::Vehicle {

namespace {

std::unique_ptr<VehicleStatus> StatusFor(VehiclePrototype prototype) {
    switch (prototype) {
        case VehiclePrototype::Tank:
            return std::make_unique<TankStatus>();
        case VehiclePrototype::Heli:
            return std::make_unique<HelicopterStatus>();
        case VehiclePrototype::Aircraft:
            return std::make_unique<AircraftStatus>();
        default:
            return std::make_unique<CarStatus>();
    }
}

std::unique_ptr<VehicleStatus> UnpaintedVehicle(const VehicleInfo& info, int id) {
    std::unique_ptr<VehicleStatus> status = StatusFor(info.prototype);
    status->Info = &info;
    status->VehicleID = id;
    status->CurrentHealth = static_cast<float>(info.defaultHealth);
    return status;
}

}  // namespace

std::unique_ptr<VehicleStatus> NewVehicle(const VehicleInfo& info, int id, const IDatabaseManager& databaseManager,
                                          Random& random) {
    std::unique_ptr<VehicleStatus> status = UnpaintedVehicle(info, id);
    if (const std::string* const color = RandomElement(info.vehicleColors, random)) {
        status->CurrentVehiclePalette =
            databaseManager.GetInfo<Global::Market::Customization::VehicleColorsInfo>(*color).palette;
    }
    return status;
}

std::unique_ptr<VehicleStatus> OwnVehicle(const VehicleInfo& info, int id) {
    std::unique_ptr<VehicleStatus> status = UnpaintedVehicle(info, id);
    status->CurrentVehiclePalette = info.ownPalette;
    return status;
}

void SeatPeople(const std::vector<std::string>& npcNames, VehicleStatus& status,
                const IDatabaseManager& databaseManager, IRuntimeGeneratorID& idGenerator) {
    for (const std::string& name : npcNames) {
        status.NpcStatus.push_back(
            NPCStatus::Create(databaseManager.GetInfo<NPCInfo>(name), idGenerator.GetUniqueID()));
    }
}

}  // namespace Vontra::Zan::Mission::Vehicle
