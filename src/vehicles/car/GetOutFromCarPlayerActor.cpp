#include "core/pool/IPoolManager.h"
#include "engine/animation/Animator.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Time.h"
#include "movement/ragdoll/IRagdollPlayerActor.h"
#include "player/actors/BasePlayerActor.h"
#include "player/actors/HitDisplay.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "player/actors/IPlayerActorWithVehicle.h"
#include "quests/questmanager/IQuestAction.h"
#include "quests/questmanager/IQuestManager.h"
#include "traffic/cars/ITrafficManager.h"
#include "vehicles/car/CarInfo.h"
#include "vehicles/car/CarStatus.h"
#include "vehicles/car/HumanoidInVehicleIKController.h"
#include "vehicles/car/ICarPresenter.h"
#include "vehicles/car/IGetOutFromCarPlayerActor.h"
#include "vehicles/driving/CarriedPlayer.h"
#include "vehicles/getout/CarExitObstacleChecker.h"
#include "vehicles/physics/CarVehicleParent.h"
#include "vehicles/vehicle/IDestroyedVehiclesManager.h"
#include "vehicles/vehicle/VehicleSit.h"

namespace Vontra::Zan::Mission::Vehicle {

class GetOutFromCarPlayerActor final : public BasePlayerActor,
                                       public virtual IGetOutFromCarPlayerActor,
                                       public virtual IPlayerActorWithVehicle,
                                       public virtual IHitReceiverManager,
                                       public virtual IPostResolved {
    COMPONENT()

    LayerMask FIELD(exitObstacleLayers);
    float FIELD(openDoorTime, 0.35f, "s");
    float FIELD(timeWaitBeforeStanding, 1, "s");
    float FIELD(timeWaitBeforeRagdoll, 0.45f, "s");
    float FIELD(jumpOutSpeedThreshold, 5, "m/s");  // faster cars are left with a leap
    float FIELD(maxSpeedForRagdoll, 5, "m/s");

    Inject<IPoolManager> poolManager;
    Inject<ITrafficManager> trafficManager;
    Inject<IDefaultPlayerActor> defaultPlayerActor;
    Inject<IRagdollPlayerActor> ragdollPlayerActor;
    Inject<IDestroyedVehiclesManager> destroyedVehiclesManager;
    Inject<IQuestManager> questManager;

    enum class State { OpenDoor, GetOut, JumpOut };
    State state = State::OpenDoor;
    double stateStart = 0;  // s of game time

    std::unique_ptr<CarStatus> carStatus;
    Ref<IComplexCarPresenter> car;
    HumanoidInVehicleIKController* vehicleIkController = nullptr;
    CarExitObstacleChecker carExitObstacleChecker;
    size_t door = 0;
    HitDisplay hitDisplay;

    const TypeList* PostResolveDependency() const override { return Dependencies<>(); }
    void PostResolved() override { carExitObstacleChecker.SetLayerMask(exitObstacleLayers); }

    IPlayerPresenter& Player() const { return *playerPresenter; }
    VehicleSit& Seat(size_t index) const { return car->GetSeats()[std::min(index, car->GetSeats().size() - 1)]; }
    float StateTime() const { return static_cast<float>(GetTime().Now() - stateStart); }
    void Enter(State next) {
        state = next;
        stateStart = GetTime().Now();
    }

    void Play() override { defaultPlayerActor->Play(); }
    void Play(std::unique_ptr<CarStatus> status, IComplexCarPresenter& presenter,
              HumanoidInVehicleIKController& controller) override {
        constexpr float IKWeightSmoothTime = 0.4f;  // s
        constexpr float TeleportDotThreshold = 0.7f;
        carStatus = std::move(status);
        car = &presenter;
        vehicleIkController = &controller;
        controller.SetIKWeight(IKWeightSmoothTime, 1, 0);
        playerPresenter = &playerManager->GetCurrentPlayerPresenter();
        carExitObstacleChecker.SetCarParams(presenter, carStatus->Info->vehicleDimensions);
        BecomeCurrent();
        const bool isDriverBlocked = carExitObstacleChecker.DriverExitBlocked();
        const bool isTilted = presenter.GetRootGameObject().Pose().Up().y < TeleportDotThreshold;
        if (isTilted || carStatus->Info->isNotAnimateSitProcess ||
            (isDriverBlocked && carExitObstacleChecker.PassengerExitBlocked())) {
            return StandBeside();
        }
        door = isDriverBlocked ? 1 : 0;
        Seat(door).Open(true);
        Enter(State::OpenDoor);
    }
    void StandBeside() {
        Player().GetTransform().Pose().SetPosition(carExitObstacleChecker.GetFreeAroundExitPoint());
        CompleteActor();
    }

    void ProcessUpdate() override {
        if (state == State::OpenDoor) {
            if (StateTime() >= openDoorTime) Climb();
        } else if (state == State::GetOut) {
            const float share = Clamp01(StateTime() / timeWaitBeforeStanding);
            CarriedPlayer::Put(Player(), *Seat(0).sitPosition, *Seat(door).openPosition, SmoothStep(share));
            if (share >= 1) CompleteActor();
        } else {
            const float share = Clamp01(StateTime() / timeWaitBeforeRagdoll);
            CarriedPlayer::Put(Player(), *Seat(0).sitPosition, *Seat(door).openPosition, share);
            if (share >= 1) Tumble();
        }
    }
    void Climb() {
        const bool leaps = car->GetRigidBody().Velocity().Length() > jumpOutSpeedThreshold;
        Player().GetAnimator().SetBool("GetOutMirror", door != 0);
        Player().GetAnimator().SetTrigger(leaps ? "JumpOut" : "GetOut");
        Enter(leaps ? State::JumpOut : State::GetOut);
    }
    void ProcessPlayerAnimatorIK(int) override { vehicleIkController->ProcessPlayerAnimatorIK(); }
    void ProcessFixedUpdate() override {
        if (!car) return;
        CarVehicleParent& wheels = car->GetCarVehicle();
        if (car->GetRigidBody().Velocity().Length() < jumpOutSpeedThreshold) wheels.SetAccel(0, true);
        wheels.SetSteer(0);
        wheels.FixedUpdateProcess();
    }

    void CompleteActor() {
        const Vec3 place = car->GetPosition();
        StepOut();
        defaultPlayerActor->Play(true);
        questManager->GetActionReceiver().PlayerGetOutVehicleQuestAction(place);
    }
    void Tumble() {
        const Vec3 velocity = car->GetRigidBody().Velocity(), place = car->GetPosition();
        StepOut();
        ragdollPlayerActor->Play(*defaultPlayerActor,
                                 velocity.Normalized() * Min(velocity.Length(), maxSpeedForRagdoll));
        questManager->GetActionReceiver().PlayerGetOutVehicleQuestAction(place);
    }
    /// The car stays behind as one of the street.
    void StepOut() {
        LeaveCar();
        trafficManager->AddVehicleControl(std::move(carStatus));
    }
    void LeaveCar() {
        EndMode();
        CarriedPlayer::Release(Player());
        CarriedPlayer::ToggleAccessories(Player(), *carStatus->Info, true);
        for (VehicleSit& seat : car->GetSeats()) seat.Close(true);
        carStatus->SaveData(*car);
        poolManager->ReturnToPool(&std::exchange(car, {})->GetRootGameObject());
    }

    Vec3 GetPlayerVelocity() const override { return car ? car->GetRigidBody().Velocity() : Vec3(); }
    bool IsOnGround() const override { return true; }
    bool IsCanShoot() const override { return false; }
    bool IsCanRegenStamina() const override { return true; }
    bool IsCarIDPlayer(int id) const override { return IsContainsID(id); }
    void PlayerStepOnJumper(Vec3) override {}
    bool TeleportPlayer(Vec3 pos, Quat rot, bool isForceTeleport) override {
        CompleteActor();
        return defaultPlayerActor->TeleportPlayer(pos, rot, isForceTeleport);
    }
    void PlayerHit(float, DamageType type, Vec3 hitPos, Vec3 hitDir) override { hitDisplay.Show(type, hitPos, hitDir); }
    void PlayerExplode(Vec3, DamageType, float, ForceMode) override {}
    void PlayerDie() override {
        StepOut();
        ragdollPlayerActor->Play();
    }

    bool IsContainsID(int id) const override { return !IsStopped() && carStatus && carStatus->VehicleID == id; }
    void Hit(int ownerID, int, float damage, DamageType, Vec3, Vec3, BodyPartType) override {
        if (!IsContainsID(ownerID)) return;
        carStatus->CurrentHealth -= damage;
        if (carStatus->CurrentHealth > 0) return;
        LeaveCar();
        ragdollPlayerActor->Play();
        destroyedVehiclesManager->DestroyVehicle(std::move(carStatus));
        questManager->GetActionReceiver().VehicleWasDestroy(ownerID);
    }
    bool IsHitTargetLivelyAndNotDead(int, Vec3, Vec3) override { return false; }

    int GetVehicleID() const override { return !IsStopped() && carStatus ? carStatus->VehicleID : -1; }
    bool IsVehicleInited() const override { return carStatus != nullptr; }
    bool IsVehicleAlive() const override { return carStatus != nullptr; }
    float GetVehicleHP() const override { return carStatus ? carStatus->CurrentHealth : 0; }
    float GetVehicleMaxHP() const override {
        return carStatus ? static_cast<float>(carStatus->Info->defaultHealth) : 0;
    }
    void RepairVehicle(float amount) override {
        if (carStatus) carStatus->CurrentHealth = Clamp(carStatus->CurrentHealth + amount, 0.0f, GetVehicleMaxHP());
    }
    void SetCarRemovableInactiveSector(int idCar, bool removable) override {
        if (IsContainsID(idCar)) carStatus->RemovableInactiveSector = removable;
    }
    void ToggleHardStopVehicle(bool) override {}
    float GetVehicleSpeed() const override { return 0; }
    void GetOutFromVehicle(bool instantly) override {
        if (instantly && !IsStopped()) CompleteActor();
    }
    void ToggleInteractionButton(bool) override {}
};

}  // namespace Vontra::Zan::Mission::Vehicle
