#include <algorithm>
#include <map>

#include "combat/camera/IGameCamera.h"
#include "combat/weapon/WeaponInfo.h"
#include "core/chance/Pick.h"
#include "npc/brawl/IBrawlScoreManager.h"
#include "npc/shoot/INPCShootManager.h"
#include "services/achievements/IAchievementManager.h"
#include "traffic/autopilot/HelicopterAutopilotController.h"
#include "traffic/smarthelicopters/ISmartHelicopterManager.h"
#include "vehicles/air/HelicopterInfo.h"
#include "vehicles/air/HelicopterUtils.h"
#include "vehicles/air/IHelicopterPresenter.h"
#include "vehicles/owner/VehicleOwner.h"
#include "vehicles/physics/HelicopterVehicleParent.h"
#include "vehicles/vehicle/VehicleUtils.h"
#include "world/map/IMapMarks.h"
#include "world/roads/IRoadManager.h"
#include "world/sectormanager/ISectorManager.h"

namespace Vontra::Zan::Mission::SmartHelicopters {

namespace {

struct HelicopterContainer final : Vehicle::VehicleContainer {
    HelicopterVehicleParent* VehicleParent = nullptr;
    std::unique_ptr<HelicopterAutopilotController> Autopilot;
};

}  // namespace

class SmartHelicopterManager final : public Vehicle::VehicleOwner,
                                     public virtual ISmartHelicopterManager,
                                     public virtual IPostResolved {
    COMPONENT()

    static constexpr float HelicopterHeightAbovePlayer = 10;  // m

    Template FIELD(presenter);

    Inject<IRoadManager> roadManager;
    Inject<ISectorManager> sectorManager;
    Inject<INPCShootManager> npcShootManager;
    Inject<IMapMarks> mapMarks;
    Inject<IGameCamera> gameCamera;
    Inject<IBrawlScoreManager> brawlScoreManager;
    Inject<IAchievementManager> achievementManager;

    std::map<int, std::vector<const RoadPoint*>> sectorsToSpawnPoints;
    bool removes = false;  // every other frame

    const TypeList* PostResolveDependency() const override { return Dependencies<IRoadManager, ISectorManager>(); }
    void PostResolved() override {
        for (int i = 0; i < roadManager->GetCountRoadPoints(RoadMapType::CAR); ++i) {
            const RoadPoint& point = roadManager->GetRoadPoint(i, RoadMapType::CAR);
            if (point.Spawner && !point.Parking)
                sectorsToSpawnPoints[sectorManager->FindSector(point.Point)].push_back(&point);
        }
    }

    void OnFrame() override {
        if ((removes = !removes)) {
            RemoveOldHelicopter();
        } else {
            SpawnHelicopter();
        }
        if (policeManager->CurrentCriminalStars() == 0) return;
        for (const auto& each : Vehicles()) {
            mapMarks->SetMapIcon(each->Status->VehicleID, MapIconType::PoliceCar, each->Presenter->GetPosition(), {},
                                 MapIconTemplateType::Common);
        }
    }
    void SpawnHelicopter() {
        const CarForSpawn* const wanted = policeManager->NeedSpawnPoliceHelicopter();
        if (!wanted) return;
        std::vector<std::string> crew(static_cast<size_t>(random->Range(1, 3)));
        for (std::string& name : crew) name = *RandomElement(wanted->NPCName, *random);
        std::vector<const std::vector<const RoadPoint*>*> sectors;
        for (const int sector : sectorManager->GetAllActiveSectors()) {
            const auto found = sectorsToSpawnPoints.find(sector);
            if (found != sectorsToSpawnPoints.end()) sectors.push_back(&found->second);
        }
        if (sectors.empty()) return;
        SpawnSmartHelicopter(wanted->VehicleName, crew, NearestOf(sectors).Point, {});
    }
    /// Of some places, the nearest one where the player doesn't see it appear.
    const RoadPoint& NearestOf(const std::vector<const std::vector<const RoadPoint*>*>& sectors) {
        const auto rank = [&](const RoadPoint* point) {
            return std::pair(IsBeforeHisEyes(*point), Distance(point->Point, playerManager->GetPlayerPosition()));
        };
        const RoadPoint* best = nullptr;
        for (int i = 0; i < 10; ++i) {
            const RoadPoint* const point = *RandomElement(**RandomElement(sectors, *random), *random);
            if (!best || rank(point) < rank(best)) best = point;
        }
        return *best;
    }
    bool IsBeforeHisEyes(const RoadPoint& point) const {
        constexpr float Heard = 80;  // m: it doesn't come out of nothing behind his back either
        if (Distance(point.Point, playerManager->GetPlayerPosition()) < Heard) return true;
        return gameCamera->IsInSight(point.Point + Vec3::Up() * HelicopterHeightAbovePlayer,
                                     IPoliceManager::NoticedWithin);
    }
    void RemoveOldHelicopter() {
        const auto old = std::ranges::find_if(Vehicles(), [&](const auto& each) {
            return each->Status->RemovableInactiveSector &&
                   !sectorManager->IsInActiveSector(each->Presenter->GetPosition());
        });
        if (old != Vehicles().end()) RemoveVehicleControl((*old)->Status->VehicleID);
    }

    int SpawnSmartHelicopter(const std::string& helicopterName, const std::vector<std::string>& npcNames, Vec3 position,
                             Quat rotation) override {
        if (helicopterName.empty() || npcNames.empty()) return -1;
        return Create(databaseManager->GetInfo<HelicopterInfo>(helicopterName),
                      position + Vec3::Up() * HelicopterHeightAbovePlayer, rotation, npcNames);
    }

    static HelicopterContainer& As(Vehicle::VehicleContainer& vehicle) {
        return static_cast<HelicopterContainer&>(vehicle);
    }
    std::shared_ptr<Vehicle::VehicleContainer> MakeContainer() const override {
        return std::make_shared<HelicopterContainer>();
    }
    Template PresenterOf(const VehicleStatus& status) const override {
        return status.Info->prototype == VehiclePrototype::Heli ? presenter : Template();
    }
    void OnShown(Vehicle::VehicleContainer& vehicle) override {
        HelicopterContainer& helicopter = As(vehicle);
        auto& shown = dynamic_cast<IHelicopterPresenter&>(*vehicle.Presenter);
        const auto& info = dynamic_cast<const HelicopterInfo&>(*vehicle.Status->Info);
        vehicle.Status->EngineSoundID =
            HelicopterUtils::PlayBladeSound(*soundManager, info.bladeSound, shown.GetRootGameObject());
        helicopter.VehicleParent = &shown.GetHelicopterVehicle();
        helicopter.Autopilot = std::make_unique<HelicopterAutopilotController>(
            HelicopterAutopilotController::Surroundings{*policeManager, *playerManager, *npcShootManager}, shown,
            NPCWeaponConfig(&databaseManager->GetInfo<WeaponInfo>(info.GetNPCGunWeaponName())),
            vehicle.Status->VehicleID, HelicopterHeightAbovePlayer);
    }
    void ProcessVehicle(Vehicle::VehicleContainer& vehicle) override {
        HelicopterContainer& helicopter = As(vehicle);
        helicopter.Autopilot->FixedUpdateProcess(GetTime().Now());
        helicopter.VehicleParent->FixedUpdateProcess();
        HelicopterUtils::SoundProcess(*soundManager, vehicle.Status->EngineSoundID,
                                      helicopter.VehicleParent->EngineForce);
    }

    // No balloon lifts one, and nobody in it can be hurt.
    void AttachAerostat(int, Vec3) override {}
    bool IsHitTargetLivelyAndNotDead(int targetID, Vec3 hitPos, Vec3 hitDir) override {
        const auto helicopter = Find(targetID);
        return helicopter && Vehicle::Occupants::Find(*helicopter, hitPos, hitDir);
    }
    void OnDestroying(Vehicle::VehicleContainer&, const Harm& harm) override {
        if (!IsByPlayer(harm)) return;
        if (harm.cause == Harm::Hit) brawlScoreManager->OnBrawlAction({BrawlActionTypes::PoliceHelicopter});
        for (const AchievementType deed : {AchievementType::KillDriverOrPassenger, AchievementType::KillPeople,
                                           AchievementType::DestroyPoliceHelicopters}) {
            achievementManager->SendEvent(deed, 1);
        }
    }

    void GetAlivePolicemansPositions(std::vector<Policeman>& positions) const override {
        positions.clear();
        for (const auto& each : Vehicles()) {
            Vehicle::VehicleUtils::FillPolicemansPositionsFromVehicle(positions, *each->Presenter, *each->Status);
        }
    }
    bool MakePolicemanActive(int) override { return false; }
    PursuitType GetPursuit() const override { return PursuitType::FromAbove; }
    bool IsIDPoliceman(int ID) const override {
        const auto helicopter = Find(ID);
        return helicopter && Vehicle::Occupants::HasPoliceman(*helicopter->Status);
    }
};

}  // namespace Vontra::Zan::Mission::SmartHelicopters
