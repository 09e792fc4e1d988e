#include <algorithm>
#include <map>

#include "engine/objects/Search.h"
#include "engine/objects/Time.h"
#include "engine/objects/World.h"
#include "engine/physics/Physics.h"
#include "services/content/IDatabaseManager.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/sound/ISoundManager.h"
#include "vehicles/air/HelicopterInfo.h"
#include "vehicles/air/HelicopterUtils.h"
#include "vehicles/air/IAircraftPresenter.h"
#include "vehicles/air/IHelicopterPresenter.h"
#include "vehicles/car/CarInfo.h"
#include "vehicles/car/ICarPresenter.h"
#include "vehicles/owner/VehicleOwner.h"
#include "vehicles/physics/AircraftVehicleParent.h"
#include "vehicles/physics/HelicopterVehicleParent.h"
#include "vehicles/special/ISpecialVehicleManager.h"
#include "vehicles/special/SpecialVehiclePlaces.h"
#include "vehicles/vehicle/VehicleInfo.h"
#include "world/sectormanager/ISectorManager.h"
#include "world/water/IWaterManager.h"

namespace Vontra::Zan::Mission::SpecialVehicle {

class SpecialVehicleManager final : public VehicleOwner,
                                    public virtual ISpecialVehicleManager,
                                    public virtual IPostResolved {
    COMPONENT()

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<ISectorManager> sectorManager;
    Inject<IWaterManager> waterManager;

    LayerMask FIELD(checkSpawnLayer);
    LayerMask FIELD(groundLayer);
    float FIELD(checkSpawnCollisionRadius, 2, "m");
    Template FIELD(tankPresenter);
    Template FIELD(helicopterPresenter);
    Template FIELD(aircraftPresenter);

    struct SpawnInfo {
        std::string NameVehicle;
        Vec3 place;
        Quat rotation;
    };
    std::map<int, std::vector<SpawnInfo>> sectorToSpawns;
    std::vector<const SpawnInfo*> due;  // their sectors are awake, but perhaps there is no ground yet
    bool removes = false;               // every other frame

    void PostResolved() override {
        loadSceneManager->AddListener<LoadSceneEvent>(On<&SpecialVehicleManager::OnSceneLoaded>(this));
        sectorManager->AddListener<SectorActivateEvent>(On<&SpecialVehicleManager::OnSectors>(this));
    }
    void OnSceneLoaded(const SceneEventParametrs& parameters) {
        if (!parameters.sceneContainer || parameters.sceneContainer->sceneType != SceneType::Location) return;
        const auto* const places = FindComponentAnywhere<SpecialVehiclePlaces>(GetWorld(), Inactive::Included);
        if (!places) return;
        for (const auto& [name, spots] : places->GetPlan().specialVehicles) {
            for (const City::PlanSpot& spot : spots) {
                const Vec3 place = City::OnGround(spot.at, spot.height);
                sectorToSpawns[sectorManager->FindSector(place)].push_back(
                    {name, place, Quat::Euler(0, spot.heading, 0)});
            }
        }
        SpawnVehicles(sectorManager->GetAllActiveSectors());
    }
    void OnSectors(const SectorEventParametrs& parametrs) { SpawnVehicles(parametrs.Sectors); }
    void SpawnVehicles(const std::vector<int>& sectors) {
        for (const int sector : sectors) {
            const auto found = sectorToSpawns.find(sector);
            if (found == sectorToSpawns.end()) continue;
            for (const SpawnInfo& spawn : found->second) {
                if (std::ranges::find(due, &spawn) == due.end()) due.push_back(&spawn);
            }
        }
    }
    void SpawnDue() {
        constexpr float Above = 3, Reach = 6;  // m
        std::erase_if(due, [&](const SpawnInfo* spawn) {
            if (!sectorManager->IsInActiveSector(spawn->place)) return true;
            const auto ground = GetWorld().Get<Physics>().Raycast({spawn->place + Vec3(0, Above, 0), -Vec3::Up()},
                                                                  Reach, {groundLayer, Triggers::Ignored});
            if (ground) Spawn(spawn->NameVehicle, ground->point, spawn->rotation);
            return ground.has_value();
        });
    }

    bool IsSpecialVehicleName(const std::string& vehicleName) const override {
        const VehiclePrototype prototype = databaseManager->GetInfo<VehicleInfo>(vehicleName).prototype;
        return prototype == VehiclePrototype::Tank || prototype == VehiclePrototype::Heli ||
               prototype == VehiclePrototype::Aircraft;
    }
    int SpawnSpecialVehicle(const std::string& vehicleName, const Object& spawnPoint) override {
        return Spawn(vehicleName, spawnPoint.Pose().Position(), spawnPoint.Pose().Rotation());
    }
    /// Unless something stands there.
    int Spawn(const std::string& vehicleName, Vec3 place, Quat rotation) {
        const bool isBlocked = GetWorld().Get<Physics>().TouchesAny(Sphere{place, checkSpawnCollisionRadius},
                                                                    {checkSpawnLayer, Triggers::Ignored});
        return isBlocked ? -1 : Create(databaseManager->GetInfo<VehicleInfo>(vehicleName), place, rotation);
    }
    const VehicleStatus* GetSpecialVehicleStatus(int ID) const override {
        const auto vehicle = Find(ID);
        return vehicle ? vehicle->Status.get() : nullptr;
    }

    Template PresenterOf(const VehicleStatus& status) const override {
        switch (status.Info->prototype) {
            case VehiclePrototype::Tank:
                return tankPresenter;
            case VehiclePrototype::Heli:
                return helicopterPresenter;
            case VehiclePrototype::Aircraft:
                return aircraftPresenter;
            default:
                return {};
        }
    }
    void OnShown(VehicleContainer& vehicle) override {
        if (const auto* const info = dynamic_cast<const HelicopterInfo*>(vehicle.Status->Info)) {
            vehicle.Status->EngineSoundID = HelicopterUtils::PlayBladeSound(*soundManager, info->bladeSound,
                                                                            vehicle.Presenter->GetRootGameObject());
        }
    }

    void ProcessVehicle(VehicleContainer& vehicle) override {
        IVehiclePresenter* const presenter = vehicle.Presenter.Get();
        if (auto* const helicopter = dynamic_cast<IHelicopterPresenter*>(presenter)) {
            WindDown(helicopter->GetHelicopterVehicle(), *vehicle.Status, presenter->GetPosition());
        } else if (auto* const tank = dynamic_cast<ICarPresenter*>(presenter)) {
            const auto& info = dynamic_cast<const CarInfo&>(*vehicle.Status->Info);
            tank->GetCarVehicle().UpdateProcessFake(0, 0, info.Compression, Time::Step);
        } else if (auto* const plane = dynamic_cast<IAircraftPresenter*>(presenter)) {
            plane->GetAircraftVehicle().UpdateProcessFake(0, 0, 0, Time::Step);
        }
    }
    /// Its rotor goes on for a while.
    void WindDown(HelicopterVehicleParent& helicopter, VehicleStatus& status, Vec3 position) {
        helicopter.FixedUpdateProcess();
        if (helicopter.EngineForce <= 0 || waterManager->IsInWater(position)) {
            helicopter.EngineForce = 0;
            HelicopterUtils::StopSound(*soundManager, std::exchange(status.EngineSoundID, ISoundManager::NoPlayback));
        } else {
            HelicopterUtils::SoundProcess(*soundManager, status.EngineSoundID, helicopter.EngineForce);
        }
    }

    void OnFrame() override {
        SpawnDue();
        if ((removes = !removes)) RemoveOldVehicle();
    }
    /// One at a time vanishes where nobody is.
    void RemoveOldVehicle() {
        for (const auto& each : Vehicles()) {
            const bool isAway = !sectorManager->IsInActiveSector(each->Presenter->GetPosition());
            if (!each->Status->RemovableInactiveSector || !isAway) continue;
            const int id = each->Status->VehicleID;
            BlowBallon(id);
            RemoveVehicleControl(id);
            return;
        }
    }
};

}  // namespace Vontra::Zan::Mission::SpecialVehicle
