#include <algorithm>

#include "combat/camera/IGameCamera.h"
#include "combat/weapon/WeaponInfo.h"
#include "core/mind/BehaviourGraph.h"
#include "engine/objects/World.h"
#include "npc/NPCStatus.h"
#include "npc/presenters/TransportNPCPresenter.h"
#include "npc/shoot/INPCShootManager.h"
#include "quests/questmanager/IQuestAction.h"
#include "quests/questmanager/IQuestManager.h"
#include "services/timetracking/IGameplayTrackingManager.h"
#include "traffic/cars/ITrafficManager.h"
#include "traffic/pathfinding/IPathfindManager.h"
#include "traffic/smartcars/CarContainer.h"
#include "traffic/smartcars/ISmartCarManager.h"
#include "vehicles/car/CarInfo.h"
#include "vehicles/effects/IVehicleEffectManager.h"
#include "vehicles/owner/CarOwner.h"
#include "vehicles/physics/CarVehicleParent.h"
#include "vehicles/special/ISpecialVehicleManager.h"
#include "vehicles/vehicle/VehicleUtils.h"
#include "world/map/IMapMarks.h"
#include "world/sectormanager/ISectorManager.h"
#include "world/water/IWaterManager.h"

namespace Vontra::Zan::Mission::SmartCars {

namespace {

struct CarBehaviour {
    CarBehaviourType FIELD_AS(behaviourType, "Type");
    Asset<CarBehaviourGraph> FIELD(Graph);
};

}  // namespace

class SmartCarManager final : public Vehicle::CarOwner, public virtual ISmartCarManager, public virtual IPostResolved {
    COMPONENT()

    Template FIELD(carPresenter);
    Template FIELD(tankPresenter);
    std::vector<CarBehaviour> FIELD(carBehaviours);

    Inject<ITrafficManager> trafficManager;
    Inject<ISpecialVehicleManager> specialVehicleManager;
    Inject<ISectorManager> sectorManager;
    Inject<IGameCamera> gameCamera;
    Inject<IWaterManager> waterManager;
    Inject<IMapMarks> mapMarks;
    Inject<IPathfindManager> pathfindManager;
    Inject<INPCShootManager> npcShootManager;
    Inject<IVehicleEffectManager> vehicleEffectManager;
    Inject<IGameplayTrackingManager> gameplayTrackingManager;

    bool removes = false;         // every other frame
    bool killsPassenger = false;  // the hit that is going on: he is told of by himself

    const TypeList* PostResolveDependency() const override { return Dependencies<>(); }
    void PostResolved() override {}

    static CarContainer& As(Vehicle::VehicleContainer& vehicle) { return static_cast<CarContainer&>(vehicle); }
    std::shared_ptr<CarContainer> FindCar(int id) const { return std::static_pointer_cast<CarContainer>(Find(id)); }

    // -- How they come and go.

    int SpawnSmartCar(const std::string& carName, const std::vector<std::string>& npcNames, Vec3 position,
                      Quat rotation) override {
        if (carName.empty()) return -1;
        return Create(databaseManager->GetInfo<CarInfo>(carName), position, rotation, npcNames);
    }
    std::shared_ptr<Vehicle::VehicleContainer> MakeContainer() const override {
        return std::make_shared<CarContainer>();
    }
    Template PresenterOf(const VehicleStatus& status) const override {
        if (!dynamic_cast<const CarInfo*>(status.Info)) return {};
        return status.Info->prototype == VehiclePrototype::Tank ? tankPresenter : carPresenter;
    }

    void OnShown(Vehicle::VehicleContainer& vehicle) override {
        CarContainer& car = As(vehicle);
        VehicleStatus& status = *car.Status;
        const CarInfo& info = InfoOf(status);
        car.Car = dynamic_cast<IComplexCarPresenter*>(car.Presenter.Get());
        status.EngineSoundID = soundManager->Play(info.TrafficEngineSound, car.Presenter->GetRootGameObject());
        car.Autopilot = std::make_unique<CarAutopilotController>(*car.Car, info);
        car.Autopilot->SkipNextStep();  // its driver doesn't brake before he knows where to
        car.BehaviourController = std::make_unique<CarBehaviourController>(
            CarBehaviourController::Surroundings{GetWorld(), *playerManager, *npcManager, *poolManager, *policeManager,
                                                 *mapMarks, *pathfindManager, *trafficManager, *waterManager,
                                                 *questManager, *soundManager},
            car);
        if (info.mainGunAvailable) {
            const NPCWeaponConfig gun(&databaseManager->GetInfo<WeaponInfo>(info.GetNPCGunWeaponName()));
            car.WeaponController = std::make_unique<VehicleWeaponController>(*car.Presenter, *npcShootManager, status,
                                                                             gun, GetTime().Now());
        }
        if (!car.NPCSits.empty() && car.NPCSits[0].Presenter) SetBehaviour(car, info.preferedBehaviourType);
        if (status.AerostatController || status.IsTelekinesisActive) OnLifted(car);
        vehicleEffectManager->AddEffectCreator(car.Car.Get(), EffectPriority::NPC);
    }
    void OnGiven(Vehicle::VehicleContainer& vehicle) override {
        vehicleEffectManager->RemoveEffectCreator(As(vehicle).Car.Get());
        pathfindManager->RemovePathRequest(vehicle.Status->VehicleID);
    }

    int GetManagedCarCount() const override { return static_cast<int>(Vehicles().size()); }
    std::vector<IComplexCarPresenter*> GetShownCars() const override {
        std::vector<IComplexCarPresenter*> shown;
        for (const auto& each : Vehicles()) shown.push_back(As(*each).Car.Get());
        return shown;
    }
    void SetCarBehaviour(int id, CarBehaviourType behaviourType) override {
        if (const auto car = FindCar(id)) SetBehaviour(*car, behaviourType);
    }
    void SetBehaviour(const CarContainer& car, CarBehaviourType type) const {
        const auto row = std::ranges::find(carBehaviours, type, &CarBehaviour::behaviourType);
        if (row == carBehaviours.end()) {
            throw std::runtime_error("Not found behaviour graph with type '" + ToText(type) + "'");
        }
        car.BehaviourController->SetBehaviourGraph(type, row->Graph);
    }
    void OnLifted(Vehicle::VehicleContainer& vehicle) override {
        if (!vehicle.Status->Info->invulnerableNPC) SetBehaviour(As(vehicle), CarBehaviourType::Aerostat);
    }

    // -- What they do.

    void ProcessVehicle(Vehicle::VehicleContainer& vehicle) override {
        CarContainer& car = As(vehicle);
        car.Autopilot->FixedUpdateProcess();
        car.Car->GetCarVehicle().FixedUpdateProcess();
        if (car.WeaponController) car.WeaponController->FixedUpdateProcess(playerManager->GetPlayerPosition());
    }
    void OnFrame() override {
        const VehicleList all = Vehicles();
        for (const auto& each : all) {
            if (each->IsHeld() && !each->Status->IsDead) As(*each).BehaviourController->UpdateProcess();
        }
        if ((removes = !removes)) return RemoveOldCar();
        RemoveStrandedPatrol();
    }
    /// One at a time goes back to the street: whom everybody has left, or who has left everybody.
    void RemoveOldCar() {
        const auto old = std::ranges::find_if(Vehicles(), [&](const auto& each) {
            const VehicleStatus& status = *each->Status;
            return status.RemovableInactiveSector && !status.IsDead &&
                   (!CarHaveNPC(status) || !sectorManager->IsInActiveSector(each->Presenter->GetPosition()));
        });
        if (old == Vehicles().end()) return;
        const int id = (*old)->Status->VehicleID;
        IVehicleManager& next = IsTank(**old) ? static_cast<IVehicleManager&>(*specialVehicleManager) : *trafficManager;
        next.AddVehicleControl(RemoveVehicleControl(id));
        questManager->GetActionReceiver().VehicleRemoveFromInactiveSector(id);
    }
    /// Police who get nowhere are gone when the player looks away: others come by the road.
    void RemoveStrandedPatrol() {
        const auto stranded = std::ranges::find_if(Vehicles(), [&](const auto& each) { return IsStranded(As(*each)); });
        if (stranded == Vehicles().end()) return;
        const int id = (*stranded)->Status->VehicleID;
        RemoveVehicleControl(id);
        questManager->GetActionReceiver().VehicleRemoveFromInactiveSector(id);
    }
    bool IsStranded(CarContainer& car) const {
        constexpr float GetsOn = 3, Near = 60;  // m
        constexpr double Patience = 10;         // s
        const VehicleStatus& status = *car.Status;
        const Vec3 position = car.Presenter->GetPosition();
        const double now = GetTime().Now();
        if (Distance(position, car.LastProgress) > GetsOn) {
            car.LastProgress = position;
            car.LastProgressTime = now;
        }
        return now - car.LastProgressTime > Patience && status.RemovableInactiveSector && !status.IsDead &&
               Vehicle::Occupants::HasPoliceman(status) &&
               Distance(position, playerManager->GetPlayerPosition()) > Near &&
               !gameCamera->IsInSight(position, IPoliceManager::NoticedWithin);
    }
    static bool IsTank(const Vehicle::VehicleContainer& vehicle) {
        return vehicle.Status->Info->prototype == VehiclePrototype::Tank;
    }
    /// A driver who lives, or any passenger.
    static bool CarHaveNPC(const VehicleStatus& status) {
        const auto& people = status.NpcStatus;
        const bool hasDriver = !people.empty() && people[0] && !people[0]->IsDead;
        return hasDriver || std::any_of(people.begin() + !people.empty(), people.end(),
                                        [](const auto& npc) { return npc != nullptr; });
    }

    // -- What happens to them.

    bool IsPlayerCanGetInVehicle(int id) const override {
        constexpr float AreOut = 2;  // s
        const auto car = FindCar(id);
        return CarOwner::IsPlayerCanGetInVehicle(id) && !IsTank(*car) &&  // he can only take one that stands about
               (car->EjectProgress < 0 || car->EjectProgress >= AreOut);
    }
    PursuitType GetPursuit() const override { return PursuitType::OnGround; }

    void Hit(int ownerID, int otherID, float damage, DamageType damageType, Vec3 hitPos, Vec3 hitDir,
             BodyPartType bodyPartType) override {
        const auto car = FindCar(ownerID);
        if (!car) return;
        const bool canMeetThem =
            damageType != DamageType::Collision && !car->Status->Info->invulnerableNPC && car->EjectProgress < 0;
        const auto struck = canMeetThem ? Vehicle::Occupants::Find(*car, hitPos, hitDir) : std::nullopt;
        if (!struck) return CarOwner::Hit(ownerID, otherID, damage, damageType, hitPos, hitDir, bodyPartType);
        ShowHit(VisualEffectType::HitBlood, damageType, struck->position, hitDir);
        DamageToPassenger(*car, struck->seat, damage, otherID);
        Damage(*car, {Harm::Hit, otherID, damage, false});
        killsPassenger = false;
    }
    void DamageToPassenger(CarContainer& car, size_t seat, float damage, int otherID) {
        VehicleStatus& status = *car.Status;
        const std::shared_ptr<NPCStatus> npc = status.NpcStatus[seat];
        npc->DamageNPC(damage, GetTime().Now());
        if (npc->CurrentHP > 0) return;
        killsPassenger = true;
        npc->IsDead = true;
        npc->NPCDieTime = static_cast<float>(GetTime().Now());
        const bool isByPlayer = IsByPlayer({Harm::Hit, otherID});
        factManager->SendEvent(KillPassengerContainer{isByPlayer, npc->NPCID, IsPoliceCar(status)});
        if (isByPlayer) {
            brawlScoreManager->OnBrawlAction(
                {BrawlActionTypes::PeacefulNPC, npc->AreaSettings.Area, npc->AreaSettings.ReputationValue});
        }
        gameplayTrackingManager->TrackEvent(TrackingId::NPCKilledInVehicle, 1);
        if (status.Info->dropRagdollNPCIfDie) {
            Vehicle::VehicleUtils::DropAllNPCToRagdollInVehicle(car.NPCSits, status, *car.Presenter, *npcManager,
                                                                *poolManager, GetTime().Now());
        } else if (auto* const sitting = dynamic_cast<TransportNPCPresenter*>(car.NPCSits[seat].Presenter.Get())) {
            sitting->ApplyDieTriggerOnAnimator();
        }
    }

    /// Who only bumps into something drives on, however battered it is.
    bool CanEndBy(const Harm& harm) const override {
        return harm.cause != Harm::Collision || playerManager->IsCarIDPlayer(harm.initiatorID, false);
    }
    void OnDestroying(Vehicle::VehicleContainer& vehicle, const Harm& harm) override {
        CarOwner::OnDestroying(vehicle, harm);
        if (!IsByPlayer(harm)) return;
        const VehicleStatus& status = *vehicle.Status;
        const int people = static_cast<int>(status.NpcStatus.size()) - std::exchange(killsPassenger, false);
        factManager->SendEvent(VehicleDestroyedContainer{IsPoliceCar(status), std::max(people, 0),
                                                         harm.initiatorID == playerManager->GetPlayerID(),
                                                         status.Info->prototype});
    }
};

}  // namespace Vontra::Zan::Mission::SmartCars
