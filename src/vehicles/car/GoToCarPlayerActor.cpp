#include "combat/camera/ICameraManager.h"
#include "combat/camera/behaviour/CameraBehaviourNames.h"
#include "core/container/SceneContext.h"
#include "core/pool/IPoolManager.h"
#include "engine/animation/Animator.h"
#include "engine/math/Scalar.h"
#include "engine/navigation/NavAgent.h"
#include "engine/objects/Time.h"
#include "movement/ragdoll/IRagdollPlayerActor.h"
#include "player/actors/BasePlayerActor.h"
#include "player/actors/HitDisplay.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "player/actors/IPlayerActorWithVehicle.h"
#include "player/presenters/ComplexPlayerPresenter.h"
#include "progression/achievements/IAchievementManager.h"
#include "services/factmanager/IFactManager.h"
#include "traffic/cars/ITrafficManager.h"
#include "traffic/smartcars/ISmartCarManager.h"
#include "vehicles/car/CarInfo.h"
#include "vehicles/car/CarStatus.h"
#include "vehicles/car/CarriedPlayer.h"
#include "vehicles/car/ICarPlayerActor.h"
#include "vehicles/car/ICarPresenter.h"
#include "vehicles/car/IGoToCarPlayerActor.h"
#include "vehicles/delivery/IVehicleDeliveryManager.h"
#include "vehicles/getout/CarExitObstacleChecker.h"
#include "vehicles/physics/CarVehicleParent.h"
#include "vehicles/vehicle/IDestroyedVehiclesManager.h"
#include "vehicles/vehicle/VehicleSit.h"
#include "vehicles/vehicle/VehicleUtils.h"

namespace Vontra::Zan::Mission::Vehicle {

/// Between the moment when the player wants a car and the one when he drives it.
class GoToCarPlayerActor final : public BasePlayerActor,
                                 public virtual IGoToCarPlayerActor,
                                 public virtual IPlayerActorWithVehicle,
                                 public virtual IHitReceiverManager,
                                 public virtual IPostResolved {
    COMPONENT()

    Template FIELD(carPresenter);
    LayerMask FIELD(enterObstacleLayers);
    float FIELD(stopChaseDistance, 0.3f, "m");  // from the door
    float FIELD(longestChase, 5, "s");          // then he is in his seat anyway
    float FIELD(openDoorTime, 0.45f, "s");
    float FIELD(sitTime, 1, "s");

    static constexpr double MinTimeForAbortGoToCar = 0.5;  // s
    static constexpr float TeleportDotThreshold = 0.7f;    // how upright the car has to stand for its doors

    Inject<IInputManager> inputManager;
    Inject<IPoolManager> poolManager;
    Inject<ITrafficManager> trafficManager;
    Inject<ISmartCarManager> smartCarManager;
    Inject<IDefaultPlayerActor> defaultPlayerActor;
    Inject<ICarPlayerActor> carPlayerActor;
    Inject<IRagdollPlayerActor> ragdollPlayerActor;
    Inject<IDestroyedVehiclesManager> destroyedVehiclesManager;
    Inject<ICameraManager> cameraManager;
    Inject<IAchievementManager> achievementManager;
    Inject<IFactManager> factManager;
    Inject<IVehicleDeliveryManager> vehicleDeliveryManager;

    enum class State { Chase, OpenDoor, Sit, Control };
    State state = State::Chase;
    double stateStart = 0, playStart = 0;  // s of game time

    std::unique_ptr<CarStatus> carStatus;
    Ref<IComplexCarPresenter> car;
    IVehicleManager* lastVehicleManager = nullptr;  // gets it back if he changes his mind
    CarExitObstacleChecker carExitObstacleChecker;
    size_t currentOpenDoorIndex = 0;  // the seat that he gets in by
    Vec2 input;
    HitDisplay hitDisplay;
    std::vector<int> vehicleIDs;  // of all that he has ever entered

    void PostResolved() override { carExitObstacleChecker.SetLayerMask(enterObstacleLayers); }
    const TypeList* PostResolveDependency() const override { return Dependencies<>(); }

    const CarInfo& Info() const { return dynamic_cast<const CarInfo&>(*carStatus->Info); }
    IPlayerPresenter& Player() const { return *playerPresenter; }
    VehicleSit& Seat(size_t index) const { return car->GetSeats()[std::min(index, car->GetSeats().size() - 1)]; }
    float StateTime() const { return static_cast<float>(GetTime().Now() - stateStart); }
    void Enter(State next) {
        state = next;
        stateStart = GetTime().Now();
    }

    void Play() override { defaultPlayerActor->Play(); }
    void Play(int vehicleId, bool forceTeleportInside) override {
        lastVehicleManager = OwnerOf(vehicleId);
        carStatus =
            lastVehicleManager ? StatusAs<CarStatus>(lastVehicleManager->RemoveVehicleControl(vehicleId)) : nullptr;
        if (!carStatus) return defaultPlayerActor->Play();
        ShowCar();
        playerPresenter = &playerManager->ChangePlayerPresenter<ComplexPlayerPresenter>();
        Player().SetAnimatorController(Info().gotoVehiclePlayerAnimator);
        input = {};
        currentOpenDoorIndex = 0;
        subscriptions.Subscribe(*inputManager, InputType::HorizontalMove, On<&GoToCarPlayerActor::OnHorizontal>(this));
        subscriptions.Subscribe(*inputManager, InputType::VerticalMove, On<&GoToCarPlayerActor::OnVertical>(this));
        playStart = GetTime().Now();
        Enter(State::Chase);
        BecomeCurrent();
        if (forceTeleportInside || Info().isNotAnimateSitProcess) TeleportInside();
    }
    IVehicleManager* OwnerOf(int vehicleId) const {
        if (trafficManager->IsContainsID(vehicleId)) return &*trafficManager;
        return smartCarManager->IsContainsID(vehicleId) ? &*smartCarManager : nullptr;
    }
    /// The same, with wheels that turn.
    void ShowCar() {
        car = poolManager->GetFromPool<IComplexCarPresenter>(carPresenter);
        car->Setup(SceneContext::Instance(GetWorld()), Info().model, carStatus->CurrentVehiclePalette, Info().mass,
                   carStatus->VehicleID);
        carStatus->RestoreData(*car);
        carExitObstacleChecker.SetCarParams(*car, Info().vehicleDimensions);
    }

    void OnHorizontal(float value) { input.x = value; }
    void OnVertical(float value) { input.y = value; }
    bool ChangesHisMind() const {
        constexpr float DeadZone = 0.1f;
        const bool moves = std::abs(input.x) >= DeadZone || std::abs(input.y) >= DeadZone;
        return moves && GetTime().Now() - playStart > MinTimeForAbortGoToCar;
    }

    void ProcessUpdate() override {
        switch (state) {
            case State::Chase:
                return Chase();
            case State::OpenDoor:
                return OpenDoor();
            case State::Sit:
                return Sit();
            case State::Control:
                return Control();
        }
    }
    void ProcessFixedUpdate() override {
        if (!car) return;
        car->GetCarVehicle().SetAccel(0, true);
        car->GetCarVehicle().SetSteer(0);
        car->GetCarVehicle().FixedUpdateProcess();
    }

    void Chase() {
        if (ChangesHisMind()) return ForceStopActor();
        SelectDoor();
        const bool isUpright = car->GetRootGameObject().Pose().Up().y >= TeleportDotThreshold;
        if (!isUpright || StateTime() > longestChase) return TeleportInside();
        Walk();
        const Vec3 left = Seat(currentOpenDoorIndex).openPosition->Pose().Position() - GetPlayerPosition();
        if (left.Flat().Length() > stopChaseDistance) return;
        StandStill();
        CarriedPlayer::Carry(Player(), car->GetRootGameObject());
        CarriedPlayer::Put(Player(), *Seat(currentOpenDoorIndex).openPosition);
        Seat(currentOpenDoorIndex).Open(true);
        Enter(Seat(currentOpenDoorIndex).IsOpen() ? State::Sit : State::OpenDoor);
    }
    /// The nearer one that is free.
    void SelectDoor() {
        if (car->GetSeats().size() < 2) return;
        const auto way = [&](size_t seat) {
            return Distance(Seat(seat).openPosition->Pose().Position(), GetPlayerPosition());
        };
        const bool isDriverBlocked = carExitObstacleChecker.DriverExitBlocked();
        const bool isPassengerBlocked = carExitObstacleChecker.PassengerExitBlocked();
        const bool isPassengerNearer = way(1) <= way(0);
        currentOpenDoorIndex = isDriverBlocked != isPassengerBlocked ? isDriverBlocked : isPassengerNearer;
    }
    /// His clips carry him.
    void Walk() {
        constexpr float TurnSpeed = 540;  // degrees/s
        NavAgent* const agent = Player().GetNavMeshAgent();
        const Vec3 door = Seat(currentOpenDoorIndex).openPosition->Pose().Position();
        Vec3 next = door;
        if (agent) {
            agent->SetEnabled(true);
            if (agent->SetDestination(door) && agent->HasPath()) next = agent->SteeringTarget();
        }
        Transform& pose = Player().GetTransform().Pose();
        Vec3 way = (next - pose.Position()).Flat();
        if (way.Length() < stopChaseDistance) way = (door - pose.Position()).Flat();
        const float turn = SignedAngle(pose.Forward().Flat(), way, Vec3::Up());
        const float most = TurnSpeed * GetTime().Delta();
        pose.SetRotation(Quat::AngleAxis(Clamp(turn, -most, most), Vec3::Up()) * pose.Rotation());
        Player().GetAnimator().SetFloat("Forward", std::abs(turn) < 60 ? Clamp(way.Length(), 0.5f, 1.0f) : 0.3f);
    }
    void StandStill() {
        Player().GetAnimator().SetFloat("Forward", 0);
        Player().GetAnimator().SetFloat("Side", 0);
    }

    void OpenDoor() {
        if (ChangesHisMind()) return ForceStopActor();
        if (StateTime() >= openDoorTime) Enter(State::Sit);
    }
    void Sit() {
        if (StateTime() <= GetTime().Delta()) BeginToSit();
        const float share = Clamp01(StateTime() / sitTime);
        const VehicleSit& seat = Seat(currentOpenDoorIndex);
        CarriedPlayer::Put(Player(), *seat.openPosition, *seat.sitPosition, SmoothStep(share));
        if (share >= 1) Enter(State::Control);
    }
    void BeginToSit() {
        CarriedPlayer::ToggleAccessories(Player(), Info(), false);
        LookAtCar();
        Player().GetAnimator().SetBool("SitMirror", currentOpenDoorIndex != 0);
        Player().GetAnimator().SetBool("Sit", true);
    }
    void TeleportInside() {
        StandStill();
        LookAtCar();
        CarriedPlayer::Carry(Player(), car->GetRootGameObject());
        Enter(State::Control);
    }
    void LookAtCar() {
        const Vec3 size = Info().vehicleDimensions;
        cameraManager->SetMode(CameraBehaviourNames::ThirdPersonCarCameraName, Info().GetName());
        cameraManager->SetFollowTarget(&car->GetRootGameObject(), true);
        cameraManager->SetFollowTargetBounds({0, size.y / 2, 0}, size * 0.9f);
    }

    void Control() {
        for (VehicleSit& seat : car->GetSeats()) seat.Close(true);
        CarriedPlayer::ToggleAccessories(Player(), Info(), false);
        CarriedPlayer::Put(Player(), *Seat(0).sitPosition);
        Player().SetAnimatorController(Info().inVehiclePlayerAnimator);
        const int id = carStatus->VehicleID;
        if (std::find(vehicleIDs.begin(), vehicleIDs.end(), id) == vehicleIDs.end()) {
            vehicleIDs.push_back(id);
            achievementManager->SendEvent(AchievementType::TheftVehicle, 1);
        }
        factManager->SendEvent(GetInVehicleContainer{Info().GetName(), id,
                                                     !vehicleDeliveryManager->IsOrderedVehicle(id), Info().prototype});
        EndMode();
        IComplexCarPresenter& presenter = *car;
        car = {};
        carPlayerActor->Play(std::move(carStatus), presenter);
    }

    /// He goes his own way, and the car back to whom it was.
    void ForceStopActor() {
        LeaveCar();
        lastVehicleManager->AddVehicleControl(std::move(carStatus));
        defaultPlayerActor->Play();
    }
    void LeaveCar() {
        EndMode();
        StandStill();
        CarriedPlayer::Release(Player());
        CarriedPlayer::ToggleAccessories(Player(), Info(), true);
        carStatus->SaveData(*car);
        Object& root = car->GetRootGameObject();
        car = {};
        poolManager->ReturnToPool(&root);
    }

    Vec3 GetPlayerVelocity() const override { return car ? car->GetRigidBody().Velocity() : Vec3(); }
    bool IsOnGround() const override { return true; }
    bool IsCanShoot() const override { return false; }
    bool IsCanRegenStamina() const override { return true; }
    bool IsPlayerCarDrive() const override { return state == State::Control; }
    bool IsCarIDPlayer(int id) const override { return IsContainsID(id); }
    void PlayerStepOnJumper(Vec3) override {}
    bool TeleportPlayer(Vec3 pos, Quat rot, bool isForceTeleport) override {
        ForceStopActor();
        return defaultPlayerActor->TeleportPlayer(pos, rot, isForceTeleport);
    }
    void PlayerHit(float, DamageType type, Vec3 hitPos, Vec3 hitDir) override { hitDisplay.Show(type, hitPos, hitDir); }
    void PlayerExplode(Vec3, DamageType, float, ForceMode) override {}
    void PlayerDie() override {
        LeaveCar();
        lastVehicleManager->AddVehicleControl(std::move(carStatus));
        ragdollPlayerActor->Play();
    }

    // The car while he walks to it:
    bool IsContainsID(int id) const override { return !IsStopped() && carStatus && carStatus->VehicleID == id; }
    void Hit(int ownerID, int, float damage, DamageType, Vec3, Vec3, BodyPartType) override {
        if (!IsContainsID(ownerID)) return;
        carStatus->CurrentHealth -= damage;
        if (carStatus->CurrentHealth > 0) return;
        LeaveCar();
        ragdollPlayerActor->Play();
        destroyedVehiclesManager->DestroyVehicle(std::move(carStatus));
    }
    bool IsHitTargetLivelyAndNotDead(int, Vec3, Vec3) override { return false; }

    int GetVehicleID() const override { return !IsStopped() && carStatus ? carStatus->VehicleID : -1; }
    bool IsVehicleInited() const override { return carStatus != nullptr; }
    bool IsVehicleAlive() const override { return carStatus != nullptr; }
    float GetVehicleHP() const override { return carStatus ? carStatus->CurrentHealth : 0; }
    float GetVehicleMaxHP() const override { return carStatus ? static_cast<float>(Info().defaultHealth) : 0; }
    void RepairVehicle(float amount) override {
        if (carStatus) carStatus->CurrentHealth = Clamp(carStatus->CurrentHealth + amount, 0.0f, GetVehicleMaxHP());
    }
    void SetCarRemovableInactiveSector(int idCar, bool removable) override {
        if (IsContainsID(idCar)) carStatus->RemovableInactiveSector = removable;
    }
    void ToggleHardStopVehicle(bool) override {}
    float GetVehicleSpeed() const override { return 0; }
    void GetOutFromVehicle(bool instantly) override {
        if (instantly && !IsStopped()) ForceStopActor();
    }
    void ToggleInteractionButton(bool) override {}
};

}  // namespace Vontra::Zan::Mission::Vehicle
