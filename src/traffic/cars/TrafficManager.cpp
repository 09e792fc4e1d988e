#include <algorithm>
#include <cmath>

#include "combat/camera/IGameCamera.h"
#include "core/chance/Pick.h"
#include "engine/physics/Body.h"
#include "npc/NPCStatus.h"
#include "player/manager/ArrivalWatch.h"
#include "progression/buildings/city/IBuildingGarages.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "traffic/cars/IParkedCarSender.h"
#include "traffic/cars/TrafficCarOwner.h"
#include "traffic/cars/TrafficCrossings.h"
#include "traffic/cars/TrafficDriving.h"
#include "traffic/cars/TrafficJams.h"
#include "traffic/cars/TrafficPlaces.h"
#include "ui/options/IQualityManager.h"
#include "vehicles/car/CarInfo.h"
#include "vehicles/owner/NewVehicle.h"
#include "vehicles/physics/CarVehicleParent.h"
#include "vehicles/vehicle/VehicleSit.h"
#include "vehicles/vehicle/VehicleUtils.h"
#include "world/district/CarForSpawn.h"
#include "world/district/IDistrictManager.h"

namespace Vontra::Zan::Mission::TrafficManager {

DEFINE_ASSET(CarForSpawn)

namespace {

enum class TrafficCarManagerState { Inactive, TimedTransition, Prepare, ReadSectors, SpawnMovingCar, RemoveOldCar };

}  // namespace

/// Fills the streets round the player: cars drive along their lanes and park at the kerb. One comes at a time where he
/// doesn't see it, and one goes.
class TrafficManager final : public TrafficCarOwner, public virtual IPostResolved {
    COMPONENT()

    Template FIELD(simplePresenter);   // of cars that drive along, and of parked ones that nobody has touched
    Template FIELD(physicsPresenter);  // and of those that somebody has
    TrafficPlaceRules FIELD(places);
    LayerMask FIELD(checkCollisionLayer);  // drivers brake for it
    LayerMask FIELD(walkersLayer);         // of that, who also stops for them
    LayerMask FIELD(redLightsLayer);       // and what closes a lane
    int FIELD(maxTrySpawnCount, 5);
    int FIELD(maxMovedCarCount, 25);
    float FIELD(distanceUpdateCarFakePhysics, 15, "m");  // from the player: there wheels turn
    RangedFloat FIELD(afterStopWaitingTime, {1, 4}, "s");
    float FIELD(thresholdDistanceRestoreMove, 1, "m");
    float FIELD(thresholdAngleRestoreMove, 1, "degrees");
    float FIELD(excessCarDps, 0, "1/s");  // health that parked cars lose when there are too many
    std::vector<CarForSpawn> FIELD(specificCarsForParking);

    static constexpr float ChangePhysicsPresenterToSimpleDelay = 1.5f;  // s

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<ISectorManager> sectorManager;
    Inject<IGameCamera> gameCamera;
    Inject<IDistrictManager> districtManager;
    Inject<IQualityManager> qualityManager;
    InjectAll<IParkedCarSender> parkedCarSenders;
    Inject<IBuildingGarages> buildingGarages;
    Inject<Queries> queries;

    TrafficDriving driving{checkCollisionLayer, walkersLayer, redLightsLayer};
    TrafficCrossings crossings{checkCollisionLayer, redLightsLayer};
    TrafficPlaces roads;

    TrafficCarManagerState currentState = TrafficCarManagerState::Inactive;
    TrafficCarManagerState nextState = TrafficCarManagerState::Inactive;
    float transitionTime = 0;  // s
    std::vector<int> currentActiveSectors, lastActivatedSectors;
    ArrivalWatch arrivalWatch;
    bool hasJustCome = false;  // the player, from elsewhere: the streets are as full as they would be without him
    bool needToSpawnParkingCar = false;
    int currentTrySpawn = 0, currentTrySpawnParkingCar = 0;
    int maxParkingCarCount = 5;
    double lastExcessCarCheckTime = 0;  // s of game time

    const TypeList* PostResolveDependency() const override { return Dependencies<ISectorManager>(); }
    void PostResolved() override {
        loadSceneManager->AddListener<LoadSceneEvent>(On<&TrafficManager::OnSceneLoad>(this));
        sectorManager->AddListener<SectorActivateEvent>(On<&TrafficManager::OnSectorsWake>(this));
        sectorManager->AddListener<SectorDeactivateEvent>(On<&TrafficManager::OnSectorsSleep>(this));
        qualityManager->AddListener<QualityChangeEvent>(On<&TrafficManager::OnQuality>(this));
        OnQuality({});
    }
    void OnSceneLoad(const SceneEventParametrs& parameters) {
        if (!parameters.sceneContainer || parameters.sceneContainer->sceneType != SceneType::Location) return;
        currentState = TrafficCarManagerState::Prepare;
    }
    void OnQuality(const QualityChangeEventParametrs&) { maxParkingCarCount = qualityManager->GetMaxParkingCarCount(); }
    void OnSectorsWake(const SectorEventParametrs& parameters) { FillParkingPlaces(parameters.Sectors); }
    void FillParkingPlaces(const std::vector<int>& sectors) {
        lastActivatedSectors = sectors;
        needToSpawnParkingCar = true;
    }
    /// The ground below may go: whatever stands there keeps its place without a body.
    void OnSectorsSleep(const SectorEventParametrs& parameters) {
        const VehicleList all = Vehicles();
        for (const auto& each : all) {
            TrafficCar& car = As(*each);
            const int sector = sectorManager->FindSector(car.Presenter->GetPosition());
            const bool sleeps = std::ranges::find(parameters.Sectors, sector) != parameters.Sectors.end();
            if (sleeps && car.CurrentState == TrafficCar::State::Physics && !car.Status->AerostatController) {
                ConvertCarTo(TrafficCar::State::Simple, car);
            }
        }
    }

    static TrafficCar& As(VehicleContainer& vehicle) { return static_cast<TrafficCar&>(vehicle); }
    static const TrafficCar& As(const VehicleContainer& vehicle) { return static_cast<const TrafficCar&>(vehicle); }

    // -- How they come.

    void OnFrame() override {
        const bool isReady =
            currentState != TrafficCarManagerState::Inactive && currentState != TrafficCarManagerState::Prepare;
        hasJustCome |= arrivalWatch.HasArrived(playerManager->GetPlayerPosition());
        if (hasJustCome && isReady) FillStreets();
        Proceed();
        if (needToSpawnParkingCar) SpawnParkingCar();
    }
    void Proceed() {
        switch (currentState) {
            case TrafficCarManagerState::Inactive:
                return;
            case TrafficCarManagerState::TimedTransition:
                transitionTime -= GetTime().Delta();
                if (transitionTime <= 0) currentState = nextState;
                return;
            case TrafficCarManagerState::Prepare:
                roads.Read();
                FillParkingPlaces(sectorManager->GetAllActiveSectors());
                hasJustCome = true;
                currentState = TrafficCarManagerState::ReadSectors;
                return;
            case TrafficCarManagerState::ReadSectors:
                currentActiveSectors = sectorManager->GetAllActiveSectors();
                currentState = TrafficCarManagerState::SpawnMovingCar;
                return;
            case TrafficCarManagerState::SpawnMovingCar:
                return SpawnMovingCar();
            case TrafficCarManagerState::RemoveOldCar:
                RemoveOldCar();
                DamageExcessParkingCars();
                transitionTime = 0.2f;
                nextState = TrafficCarManagerState::ReadSectors;
                currentState = TrafficCarManagerState::TimedTransition;
                return;
        }
    }

    void FillStreets() {
        sectorManager->UpdateActiveSectorsNow();
        currentActiveSectors = sectorManager->GetAllActiveSectors();
        while (RemoveOldCar()) {
        }
        for (int i = 0; i < maxMovedCarCount; ++i) TrySpawnMovingCar();
        while (needToSpawnParkingCar) SpawnParkingCar();
        hasJustCome = false;
    }
    void SpawnMovingCar() {
        const bool isTired = currentActiveSectors.empty() || currentTrySpawn >= maxTrySpawnCount;
        if (!isTired && !TrySpawnMovingCar()) {
            ++currentTrySpawn;
            return;
        }
        currentTrySpawn = 0;
        currentState = TrafficCarManagerState::RemoveOldCar;
    }
    /// True also when there are enough.
    bool TrySpawnMovingCar() {
        const RoadPoint* const point = FindPlaceOnHisWay();
        if (!point) return false;
        const bool isNoticed = gameCamera->IsInSight(point->Point, IPoliceManager::NoticedWithin);
        if (const CarForSpawn* const tank = isNoticed ? nullptr : policeManager->NeedSpawnPoliceTank()) {
            smartCarManager->AddVehicleControl(NewCar(*point, *tank, WithPeople::Yes));
            return true;
        }
        const auto moves = [](const auto& each) { return !As(*each).Parking; };
        const auto count = std::ranges::count_if(Vehicles(), moves);
        if (count >= maxMovedCarCount) return true;
        const CarForSpawn* const policeCar = isNoticed ? nullptr : policeManager->NeedSpawnPoliceCar();
        // Where a fight frightens one driver after the other, only the police still come.
        if (!policeCar && count + smartCarManager->GetManagedCarCount() >= maxMovedCarCount) return true;
        const CarForSpawn request =
            policeCar ? *policeCar : districtManager->GetCarForSector(sectorManager->FindSector(point->Point));
        if (request.NPCName.empty()) return false;
        TrafficCar* const car = AddNewCar(*point, request, WithPeople::Yes);
        if (!car) return false;
        car->NextNode = driving.GetNextPoint(*point);
        car->Velocity = car->Speed = Min(car->VelocityMax, point->SpeedLimit);  // it has been on its way for long
        PlayEngine(*car);
        return true;
    }

    void SpawnParkingCar() {
        const auto parks = [](const auto& each) { return As(*each).Parking; };
        const bool isFull = std::ranges::count_if(Vehicles(), parks) >= maxParkingCarCount;
        if (isFull && RemoveOldCar()) return;  // where he came from
        if (isFull || lastActivatedSectors.empty() || currentTrySpawnParkingCar >= maxTrySpawnCount) {
            currentTrySpawnParkingCar = 0;
            needToSpawnParkingCar = false;
            return;
        }
        const RoadPoint* const reserved = FindReservedPlace();
        const RoadPoint* const point = reserved ? reserved : FindParkingPlace();
        ++currentTrySpawnParkingCar;
        if (!point) return;
        const CarForSpawn* const sent = reserved ? nullptr : FindSentCar();
        const CarForSpawn& request = sent ? *sent : ChooseParkingCar(*point);
        TrafficCar* const car = AddNewCar(*point, request, WithPeople::No);
        if (!car) return;
        car->Parking = true;
        currentTrySpawnParkingCar = 0;
    }
    /// What always stands somewhere comes before all others.
    const RoadPoint* FindReservedPlace() const {
        for (const int sector : lastActivatedSectors) {
            for (const RoadPoint* const point : roads.In(sector, TrafficPlaces::Parking)) {
                if (!point->SpecificVehicle.empty() && IsFree(*point)) return point;
            }
        }
        return nullptr;
    }
    const RoadPoint* FindParkingPlace() {
        const int sector = *RandomElement(lastActivatedSectors, driving.Chance());
        const auto* const found = RandomElement(roads.In(sector, TrafficPlaces::Parking), driving.Chance());
        return found && IsFree(**found) ? *found : nullptr;
    }
    const CarForSpawn* FindSentCar() const {
        for (IParkedCarSender& each : parkedCarSenders) {
            if (const CarForSpawn* const car = each.NeedSpawnSpecificTrafficCar()) return car;
        }
        return nullptr;
    }
    const CarForSpawn& ChooseParkingCar(const RoadPoint& point) const {
        const auto reserved =
            std::ranges::find(specificCarsForParking, point.SpecificVehicle, &CarForSpawn::VehicleName);
        const bool isReserved = !point.SpecificVehicle.empty() && reserved != specificCarsForParking.end();
        return isReserved ? *reserved : districtManager->GetCarForSector(sectorManager->FindSector(point.Point));
    }

    /// Of some places the one from where it comes before his eyes soonest.
    const RoadPoint* FindPlaceOnHisWay() {
        constexpr int Choice = 24;
        constexpr float Ahead = 7, InView = 50;           // s, m
        const float drives = hasJustCome ? 0.0f : 60.0f;  // m, until he sees it
        const Vec3 meeting = playerManager->GetPlayerPosition() + playerManager->GetPlayerVelocity().Flat() * Ahead +
                             gameCamera->GetGameCameraForward().Flat().Normalized() * InView;
        std::vector<const RoadPoint*> some;
        for (int i = 0; i < Choice; ++i) {
            const int sector = *RandomElement(currentActiveSectors, driving.Chance());
            const auto* const point = RandomElement(roads.In(sector, TrafficPlaces::Moving), driving.Chance());
            if (point) some.push_back(*point);
        }
        std::ranges::stable_sort(some, {}, [&](const RoadPoint* point) {  // s
            return Distance(point->Point + point->Rotation * Vec3::Forward() * drives, meeting) / point->SpeedLimit;
        });
        const auto free = std::ranges::find_if(some, [&](const RoadPoint* point) { return IsFree(*point); });
        return free == some.end() ? nullptr : *free;
    }
    bool IsFree(const RoadPoint& point) const {
        constexpr float InTown = 14, RoomAtSpeed = 11;  // m/s, s; or the few fast roads fill up to the next crossing
        const float onFastRoad = (point.SpeedLimit - InTown) * RoomAtSpeed;
        const float room = point.Parking ? places.minDistanceBetweenParkingCarSpawn
                                         : Max(places.minDistanceBetweenCarSpawn, onFastRoad);
        const bool isTaken = std::ranges::any_of(
            Vehicles(), [&](const auto& each) { return Distance(each->Presenter->GetPosition(), point.Point) < room; });
        const bool alwaysStandsThere = !point.SpecificVehicle.empty();  // it comes while he is still far away
        return !isTaken && roads.IsFree(point, places) &&
               (hasJustCome || alwaysStandsThere || !roads.IsSeen(point.Point));
    }

    enum class WithPeople { No, Yes };
    std::unique_ptr<VehicleStatus> NewCar(const RoadPoint& point, const CarForSpawn& request, WithPeople withPeople) {
        Random& chance = driving.Chance();
        auto status = Vehicle::NewVehicle(databaseManager->GetInfo<CarInfo>(request.VehicleName),
                                          runtimeGeneratorID->GetUniqueID(), *databaseManager, chance);
        status->LastWorldPosition = point.Point;
        status->LastWorldRotation = point.Rotation;
        if (withPeople == WithPeople::No) return status;
        Vehicle::SeatPeople(Vehicle::VehicleUtils::RandomNpcNamesFromVehicleSpawn(request, chance), *status,
                            *databaseManager, *runtimeGeneratorID);
        return status;
    }
    /// Null: it can't be shown.
    TrafficCar* AddNewCar(const RoadPoint& point, const CarForSpawn& request, WithPeople withPeople) {
        TrafficCar* const car = Take(NewCar(point, request, withPeople), TrafficCar::State::Simple);
        if (car) factManager->SendEvent(TrafficCarSpawned{car->Status->VehicleID, request.VehicleName});
        return car;
    }

    // -- How they change hands and their bodies.

    std::shared_ptr<VehicleContainer> MakeContainer() const override { return std::make_shared<TrafficCar>(); }
    Template PresenterOf(const VehicleStatus& status) const override {
        return dynamic_cast<const CarInfo*>(status.Info) ? physicsPresenter : Template();
    }
    const Template& PresenterFor(TrafficCar::State state) const {
        return state == TrafficCar::State::Simple ? simplePresenter : physicsPresenter;
    }
    TrafficCar* Take(std::unique_ptr<VehicleStatus> status, TrafficCar::State state) {
        VehicleContainer* const vehicle = TakeAs(std::move(status), PresenterFor(state));
        if (!vehicle) return nullptr;
        TrafficCar& car = As(*vehicle);
        const CarInfo& info = InfoOf(*car.Status);
        car.CurrentState = state;
        car.VelocityMax = info.VelocityTrafficMax;
        car.MaxStopWaitingTime = afterStopWaitingTime.Random(driving.Chance());
        car.MaxBumpWaitingTime = info.afterBumpWaitingTime.Random(driving.Chance());
        car.LastPosition = car.Presenter->GetPosition();
        car.LastRotation = car.Presenter->GetRotation();
        return &car;
    }
    /// Somebody leaves it here: it parks, unless its driver still sits in it. Where nobody is it vanishes, unless it is
    /// needed still.
    void AddVehicleControl(std::unique_ptr<VehicleStatus> status) override {
        if (!PresenterOf(*status)) return;
        const bool isAwake = sectorManager->IsInActiveSector(status->LastWorldPosition);
        if (!isAwake && status->RemovableInactiveSector) return aerostatManager->ForceBlow(status->VehicleID);
        const bool canFall = isAwake || status->AerostatController;
        TrafficCar* const car =
            Take(std::move(status), canFall ? TrafficCar::State::Physics : TrafficCar::State::Simple);
        if (!car) return;
        car->Parking = !HasDriver(*car);
        car->LeftTime = GetTime().Now();
        if (car->Parking) return;
        car->NextNode = roads.LaneAhead(car->LastPosition, car->LastRotation * Vec3::Forward());
        car->BumpWaitingTime = 0;
    }
    static bool HasDriver(const TrafficCar& car) {
        const auto& people = car.Status->NpcStatus;
        return !people.empty() && people[0] && !people[0]->IsDead;
    }
    void OnShown(VehicleContainer& vehicle) override {
        TrafficCar& car = As(vehicle);
        car.IsDetailed = true;
        TrafficDriving::SetupSensors(car);
    }

    void BecomePhysical(VehicleContainer& vehicle) override {
        TrafficCar& car = As(vehicle);
        if (car.CurrentState == TrafficCar::State::Physics) return;
        car.LastChangeStateToPhysicsTime = GetTime().Now();
        car.WayOver.clear();  // who knows when it drives on: others needn't wait for it
        car.MayCross = false;
        ConvertCarTo(TrafficCar::State::Physics, car);
    }
    void ConvertCarTo(TrafficCar::State state, TrafficCar& car) {
        car.CurrentState = state;
        StopSounds(*car.Status);
        KeepSpeed(car);
        Hide(car);
        if (Show(car, PresenterFor(state)) && !car.Parking) PlayEngine(car);
    }
    void PlayEngine(TrafficCar& car) {
        car.Status->EngineSoundID =
            soundManager->Play(InfoOf(*car.Status).TrafficEngineSound, car.Presenter->GetRootGameObject());
    }

    bool IsMoving(const VehicleContainer& vehicle) const override { return !As(vehicle).Parking; }
    float SpeedOf(const VehicleContainer& vehicle) const override { return As(vehicle).Speed; }
    void OnBumped(VehicleContainer& vehicle) override { As(vehicle).BumpWaitingTime = 0; }

    // -- How they drive.

    void ProcessVehicle(VehicleContainer& vehicle) override {
        TrafficCar& car = As(vehicle);
        const Vec3 way = car.Presenter->GetPosition() - playerManager->GetPlayerPosition();
        const float distance = way.Flat().Length();
        const bool isNear = distance < distanceUpdateCarFakePhysics;
        ShowDetails(car, distance);
        if (car.CurrentState == TrafficCar::State::Physics) return ProcessPhysicsCar(car, isNear);
        if (car.Parking || !car.NextNode) return;
        car.HeldUpTime += Time::Step;
        if (car.StopWaitingTime < car.MaxStopWaitingTime) {
            car.StopWaitingTime += Time::Step;
            return TrafficDriving::Halt(car, isNear);
        }
        crossings.Approach(car, Vehicles(), driving.Chance());
        const bool drives = driving.MoveSimpleCar(car, isNear);
        Brakes(car).SetActivePart(!drives || !car.Accelerate);
        if (!drives) TrafficJams(Vehicles(), driving).LetPass(car);
    }
    /// What only who is near can notice.
    static void ShowDetails(TrafficCar& car, float distance) {
        constexpr float Appears = 70, Disappears = 80;  // m
        if (car.IsDetailed ? distance < Disappears : distance > Appears) return;
        auto* const presenter = dynamic_cast<ISimpleCarPresenter*>(car.Presenter.Get());
        if (!presenter) return;
        car.IsDetailed = !car.IsDetailed;
        presenter->SetInReach(car.IsDetailed);
        for (size_t i = 0; i < car.NPCSits.size(); ++i) {
            if (car.NPCSits[i].Presenter) presenter->GetSeats()[i].ToggleDamageCollider(car.IsDetailed);
        }
    }
    static VehiclePart& Brakes(const TrafficCar& car) {
        return dynamic_cast<ICarPresenter&>(*car.Presenter).GetBackLights();
    }
    /// Its wheels hang as soon as nothing is below them.
    void HoldWheels(const TrafficCar& car) const {
        constexpr float Above = 0.5f, Stretches = 0.2f;  // m
        const Transform& pose = car.Presenter->GetRootGameObject().Pose();
        const auto ground =
            queries->Raycast({pose.Position() + pose.Up() * Above, -pose.Up()}, Above + Stretches, places.solidLayers);
        const float lifted = ground ? Clamp01((ground->distance - Above) / Stretches) : 1;
        const float compression = Lerp(InfoOf(*car.Status).Compression, 1, lifted);
        dynamic_cast<ICarPresenter&>(*car.Presenter).GetCarVehicle().UpdateProcessFake(0, 0, compression, Time::Step);
    }

    /// Somebody has run into it. It waits a while; who still stands on his lane drives on.
    void ProcessPhysicsCar(TrafficCar& car, bool isNear) {
        VehicleStatus& status = *car.Status;
        if (isNear) HoldWheels(car);
        if (status.AerostatController) return;
        Brake(*car.GetBody());
        Brakes(car).SetActivePart(HasDriver(car));
        const bool hasDriver = HasDriver(car), canDriveOn = hasDriver && CanCarMoveContinue(car);
        if (car.BumpWaitingTime < car.MaxBumpWaitingTime) {
            car.BumpWaitingTime += Time::Step;
            car.Speed = car.GetBody()->Velocity().Length();
            const bool isEasilyLeft = status.Info->dropRagdollImpulseThreshold > 0 || status.Info->dropRagdollNPCIfDie;
            if (isEasilyLeft && hasDriver && !canDriveOn) {
                Vehicle::VehicleUtils::DropAllNPCToRagdollInVehicle(car.NPCSits, status, *car.Presenter, *npcManager,
                                                                    *poolManager, GetTime().Now());
            }
        } else if (!hasDriver) {
            car.BumpWaitingTime = 0;
        } else if (!canDriveOn) {
            HandOver(status.VehicleID);
        } else if (GetTime().Now() > car.LastChangeStateToPhysicsTime + ChangePhysicsPresenterToSimpleDelay) {
            car.Speed = 0;
            ConvertCarTo(TrafficCar::State::Simple, car);
        }
    }
    /// Whoever sits in it stands on the brake, and a parked one has it on: its wheels don't roll.
    void Brake(Body& body) const {
        constexpr float Grip = 7, TurnGrip = 4, Creeps = 0.05f;  // m/s², radians/s², m/s
        const Vec3 slide = body.Velocity().Flat();
        const float speed = slide.Length(), turn = body.AngularVelocity().y;
        if (speed < Creeps && std::fabs(turn) < Creeps) return;
        const Ray down{body.Pose().Position() + Vec3::Up() * 0.5f, -Vec3::Up()};
        if (body.Pose().Up().y < 0.5f || !queries->Raycast(down, 0.8f, places.solidLayers)) return;
        body.AddForce(slide * -Min(Grip / Max(speed, Creeps), 1 / Time::Step), ForceMode::Acceleration);
        const float less = MoveTowards(turn, 0, TurnGrip * Time::Step) - turn;
        body.SetAngularVelocity(body.AngularVelocity() + Vec3::Up() * less);
    }
    bool CanCarMoveContinue(const TrafficCar& car) const {
        return car.NextNode &&
               Distance(car.Presenter->GetPosition(), car.LastPosition) <= thresholdDistanceRestoreMove &&
               Angle(car.Presenter->GetRotation(), car.LastRotation) <= thresholdAngleRestoreMove;
    }

    // -- How they go.

    /// One that he doesn't see, or not yet, where nobody is or in the way of others.
    bool RemoveOldCar() {
        const auto old = std::ranges::find_if(Vehicles(), [&](const auto& each) {
            const Vec3 place = each->Presenter->GetPosition();
            const bool isUseless = !sectorManager->IsInActiveSector(place) || IsLeftInTheWay(As(*each));
            return isUseless && each->Status->RemovableInactiveSector && (hasJustCome || !roads.IsSeen(place));
        });
        if (old == Vehicles().end()) return false;
        const int id = (*old)->Status->VehicleID;
        BlowBallon(id);
        RemoveVehicleControl(id);
        return true;
    }
    /// Others wait behind it, and he has gone away from it; or it stands on a lane where he has just come to. His own
    /// he may want back.
    bool IsLeftInTheWay(const TrafficCar& car) const {
        const double patience = hasJustCome ? 3 : 30;  // s; what was put there just now is meant for him
        constexpr float Beside = 30;                   // m
        const int id = car.Status->VehicleID;
        if (HasDriver(car) || GetTime().Now() < car.LeftTime + patience) return false;
        if (playerManager->IsCarIDPlayer(id, true)) return false;
        const bool wasPutAtKerb = car.CurrentState == TrafficCar::State::Simple;
        if (hasJustCome) return !wasPutAtKerb && StandsOnLane(car);
        if (Distance(car.Presenter->GetPosition(), playerManager->GetPlayerPosition()) < Beside) return false;
        return std::ranges::any_of(Vehicles(), [id](const auto& each) {
            const TrafficCar& other = As(*each);
            return other.NoRoomFor == id || std::ranges::count(other.WaitsFor, id) > 0;
        });
    }
    /// With its middle or an end.
    bool StandsOnLane(const TrafficCar& car) const {
        const Vec3 middle = car.Presenter->GetPosition();
        const Vec3 end = car.Presenter->GetRotation() * Vec3::Forward() * (InfoOf(*car.Status).vehicleDimensions.z / 2);
        return roads.IsOnLane(middle) || roads.IsOnLane(middle + end) || roads.IsOnLane(middle - end);
    }
    /// The weakest of those that are too many rot away, save what belongs into his garages or to a quest.
    void DamageExcessParkingCars() {
        const double now = GetTime().Now();
        const auto passed = static_cast<float>(now - std::exchange(lastExcessCarCheckTime, now));
        const auto parks = [](const auto& each) { return As(*each).Parking; };
        const auto excess = std::ranges::count_if(Vehicles(), parks) - maxParkingCarCount;
        if (excess <= 0) return;
        VehicleList parked;
        std::ranges::copy_if(Vehicles(), std::back_inserter(parked), parks);
        std::ranges::stable_sort(parked, {}, [](const auto& each) { return each->Status->CurrentHealth; });
        parked.resize(static_cast<size_t>(excess));
        for (const auto& each : parked) {
            const bool isFree = each->IsHeld() && each->Status->RemovableInactiveSector;  // no quest needs it
            if (!isFree || buildingGarages->IsIDVehicleInGarage(each->Status->VehicleID)) continue;
            Damage(*each, {Harm::Collision, -1, passed * excessCarDps});
        }
    }

    // -- What others ask.

    const RoadPoint* GetRandomRoadPointInactiveSector() override {
        return roads.OutsideOf(currentActiveSectors, driving.Chance());
    }
    std::vector<Vec3> GetWayAlongLane(Vec3 place, Vec3 forward) override {
        constexpr size_t Longest = 20;  // points
        std::vector<Vec3> way;
        const RoadPoint* next = roads.LaneAhead(place, forward);
        for (; next && way.size() < Longest; next = driving.GetNextPoint(*next)) way.push_back(next->Point);
        return way;
    }
    std::vector<ShownCar> GetShownCars() const override {
        std::vector<ShownCar> shown;
        for (const auto& each : Vehicles()) {
            if (As(*each).CurrentState == TrafficCar::State::Simple)
                shown.push_back({&InfoOf(*each->Status), each->Presenter.Get()});
        }
        return shown;
    }
    void GetActiveParkingRoadPoints(std::vector<const RoadPoint*>& listForFill) const override {
        for (const int sector : currentActiveSectors) {
            const TrafficPlaces::Points& points = roads.In(sector, TrafficPlaces::Parking);
            listForFill.insert(listForFill.end(), points.begin(), points.end());
        }
    }
};

}  // namespace Vontra::Zan::Mission::TrafficManager
