#include <algorithm>

#include "core/Manager.h"
#include "core/runtimeid/RuntimeID.h"
#include "player/slots/ISlotsManager.h"
#include "progression/buildings/IBuildings.h"
#include "progression/buildings/city/IBuildingGarages.h"
#include "progression/buildings/city/PlaceCleaner.h"
#include "services/content/IDatabaseManager.h"
#include "traffic/smartcars/ISmartCarManager.h"
#include "vehicles/owner/NewVehicle.h"
#include "vehicles/special/ISpecialVehicleManager.h"
#include "vehicles/vehicle/VehicleInfo.h"
#include "vehicles/vehicle/VehicleStatus.h"

namespace Vontra::Zan::Mission::Buildings {

using Global::Buildings::Building;

namespace {

struct VehicleInGarageInfo {
    int ID;
    const Building* Garage;
    std::string GarageSlot;
    size_t SlotIndex;  ///< of its place, and among those that he has equipped
    std::string VehicleName;
};

}  // namespace

class BuildingGarages final : public Component, public virtual IBuildingGarages, public virtual IPostResolved {
    COMPONENT()

    LayerMask FIELD(clearAreaMask);

    Inject<ISlotsManager> slotsManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<IPlayerManager> playerManager;
    Inject<ISmartCarManager> smartCarManager;
    Inject<ISpecialVehicleManager> specialVehicleManager;
    Inject<IRuntimeGeneratorID> runtimeGeneratorID;
    InjectAll<IVehicleManager> vehicleManagers;
    PlaceCleaner cleaner;

    std::vector<VehicleInGarageInfo> parked;
    std::vector<const Building*> open;  // where he is

    const TypeList* PostResolveDependency() const override { return Dependencies<>(); }
    void PostResolved() override {
        cleaner.SetLayerMask(clearAreaMask);
        slotsManager->AddListener<SlotsEquipmentEvent>(On<&BuildingGarages::OnEquipmentChanged>(this));
    }
    void OnEquipmentChanged(const SlotsEquipmentEventParametrs&) {
        for (const Building* const building : open) ParkAll(*building);
    }

    bool IsIDVehicleInGarage(int id) const override {
        return std::ranges::find(parked, id, &VehicleInGarageInfo::ID) != parked.end();
    }
    IVehicleManager* OwnerOf(int id) const {
        for (IVehicleManager& each : vehicleManagers) {
            if (each.IsContainsID(id)) return &each;
        }
        return nullptr;
    }

    void Fill(const Building& building) override {
        open.push_back(&building);
        ParkAll(building);
    }
    void Release(const Building& building) override {
        std::erase(open, &building);
        for (const VehicleInGarageInfo& each : parked) {
            if (each.Garage != &building) continue;
            if (IVehicleManager* const owner = OwnerOf(each.ID)) owner->SetCarRemovableInactiveSector(each.ID, true);
            if (playerManager->IsCarIDPlayer(each.ID, true))
                playerManager->SetCarRemovableInactiveSector(each.ID, true);
        }
    }

    void ParkAll(const Building& building) {
        if (!building.Object) return;
        for (const GarageObjectPlace& garage : building.Object->GetLevelObject(building.CurrentLevel).GaragePlaces) {
            const std::vector<std::string> equipped = slotsManager->GetEquippedVehiclesInSlot(garage.GarageSlotName);
            for (size_t i = 0; i < garage.GaragePlaceTransforms.size(); ++i) {
                const std::string wanted = i < equipped.size() ? equipped[i] : std::string();
                const bool isFree = MakeRoom(building, garage.GarageSlotName, i, wanted);
                if (isFree && !wanted.empty()) {
                    Park({-1, &building, garage.GarageSlotName, i, wanted}, *garage.GaragePlaceTransforms[i]);
                }
            }
        }
    }
    /// False where that vehicle stands already, or where he sits in the one that belongs there.
    bool MakeRoom(const Building& building, const std::string& slot, size_t index, const std::string& wanted) {
        const auto found = std::ranges::find_if(parked, [&](const VehicleInGarageInfo& each) {
            return each.Garage == &building && each.GarageSlot == slot && each.SlotIndex == index;
        });
        if (found == parked.end()) return true;
        IVehicleManager* const owner = OwnerOf(found->ID);
        if (!owner && playerManager->IsCarIDPlayer(found->ID, false)) return false;
        if (owner && found->VehicleName == wanted) {
            owner->SetCarRemovableInactiveSector(found->ID, false);
            return false;
        }
        if (owner) owner->RemoveVehicleControl(found->ID);
        parked.erase(found);
        return true;
    }
    void Park(VehicleInGarageInfo vehicle, const Object& place) {
        const auto& info = databaseManager->GetInfo<VehicleInfo>(vehicle.VehicleName);
        const Vec3 size = info.vehicleDimensions;
        cleaner.Clear(*vehicle.Garage, {{0, size.y / 2, 0}, size / 2}, place.Pose());
        const bool isSpecial = specialVehicleManager->IsSpecialVehicleName(vehicle.VehicleName);
        vehicle.ID = isSpecial ? specialVehicleManager->SpawnSpecialVehicle(vehicle.VehicleName, place)
                               : ParkCar(info, place.Pose());
        if (vehicle.ID == -1) return;  // something stands there after all
        if (IVehicleManager* const owner = OwnerOf(vehicle.ID)) owner->SetCarRemovableInactiveSector(vehicle.ID, false);
        parked.push_back(std::move(vehicle));
    }
    /// Its id, or -1.
    int ParkCar(const VehicleInfo& info, const Transform& place) {
        const int id = runtimeGeneratorID->GetUniqueID();
        std::unique_ptr<VehicleStatus> status = Vehicle::OwnVehicle(info, id);
        status->LastWorldPosition = place.Position();
        status->LastWorldRotation = place.Rotation();
        smartCarManager->AddVehicleControl(std::move(status));
        return smartCarManager->IsContainsID(id) ? id : -1;
    }
};

}  // namespace Vontra::Zan::Mission::Buildings
