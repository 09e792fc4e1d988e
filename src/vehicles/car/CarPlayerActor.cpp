#include "combat/camera/behaviour/CameraBehaviourNames.h"
#include "combat/universaldialing/EntityId.h"
#include "combat/universaldialing/IEvadeCarCollision.h"
#include "combat/universaldialing/ITriggerEnter.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "combat/weapon/WeaponInfo.h"
#include "engine/animation/Animator.h"
#include "engine/math/Scalar.h"
#include "engine/physics/Body.h"
#include "player/actors/IHealthBarTargetControllActor.h"
#include "services/radio/IRadioManager.h"
#include "services/sound/ISoundManager.h"
#include "services/stats/StatTypes.h"
#include "traffic/cars/ITrafficManager.h"
#include "ui/hud/vehicles/ICarView.h"
#include "vehicles/car/CarInfo.h"
#include "vehicles/car/CarSounds.h"
#include "vehicles/car/CarStatus.h"
#include "vehicles/car/HumanoidInVehicleIKController.h"
#include "vehicles/car/ICarPlayerActor.h"
#include "vehicles/car/ICarPresenter.h"
#include "vehicles/car/IGetOutFromCarPlayerActor.h"
#include "vehicles/car/VehicleClosestNPCSelector.h"
#include "vehicles/driving/DrivingPlayerActor.h"
#include "vehicles/effects/IVehicleEffectManager.h"
#include "vehicles/physics/CarVehicleParent.h"
#include "vehicles/vehicle/VehicleSit.h"
#include "world/pdo/IPDOManager.h"

namespace Vontra::Zan::Mission::Vehicle {

/// A car, a motorcycle or a bicycle. He can shoot out of it with what he holds in his hand.
class CarPlayerActor final : public DrivingPlayerActor,
                             public virtual ICarPlayerActor,
                             public IHealthBarTargetControllActor,
                             public ITriggerEnter {
    COMPONENT()

    Inject<ICarView> carView;
    Inject<IGetOutFromCarPlayerActor> getOutFromCarPlayerActor;
    Inject<IPDOManager> pdoManager;
    Inject<IRadioManager> radioManager;
    Inject<ISoundManager> soundManager;
    Inject<IUniversalDialer> universalDialer;
    Inject<IVehicleEffectManager> vehicleEffectManager;

    Ref<IComplexCarPresenter> car;  // the same vehicle
    const CarInfo* carInfo = nullptr;
    HumanoidInVehicleIKController vehicleIkController;
    CarSounds sounds;
    VehicleClosestNPCSelector closestNPCSelector;

    float xAxis = 0, yAxis = 0, pitch = 0;
    float carSpeedLimit = 0;  // km/h
    float accInputLimit = 0;
    bool hasRangeWeapon = false, isAimed = false;
    float aimInput = 0, shootInput = 0;

    void Play(std::unique_ptr<CarStatus> newStatus, IComplexCarPresenter& presenter) override {
        car = &presenter;
        carInfo = dynamic_cast<const CarInfo*>(newStatus->Info);
        xAxis = yAxis = pitch = aimInput = shootInput = 0;
        Begin(std::move(newStatus), presenter);
        HoldOn();
        carView->SetVehicleControlPanel(carInfo->prototype);
        Obey(InputType::HorizontalMove, On<&CarPlayerActor::OnHorizontal>(this));
        Obey(InputType::VerticalMove, On<&CarPlayerActor::OnVertical>(this));
        Obey(InputType::Lean, On<&CarPlayerActor::OnLean>(this));
        Obey(InputType::VehicleJump, On<&CarPlayerActor::OnJump>(this));
        Obey(InputType::Aim, On<&CarPlayerActor::OnAim>(this));
        Obey(InputType::Shoot, On<&CarPlayerActor::OnShoot>(this));
        subscriptions.Listen<ChangeCurrentWeaponEvent>(*inventoryManager, On<&CarPlayerActor::OnWeaponChanged>(this));
        subscriptions.Listen<StartReloadEvent>(*inventoryManager, On<&CarPlayerActor::OnReloadStarted>(this));
        subscriptions.Listen<EndReloadEvent>(*inventoryManager, On<&CarPlayerActor::OnReloadEnded>(this));
        radioManager->SetActiveRadio(true);
        presenter.ActivatePedestrianSensor(*this, *carInfo);
        // Nobody pedals until his tyres smoke.
        if (carInfo->prototype != VehiclePrototype::Bicycle) {
            vehicleEffectManager->AddEffectCreator(&presenter, EffectPriority::Player);
        }
        sounds.Start(*carInfo, *root);
        const int id = status->VehicleID;
        TellOfGettingIn();
        if (IsContainsID(id)) TellHealth(id);  // a quest may want it whole
    }
    void HoldOn() {
        constexpr float IKWeightSmoothTime = 0.5f;  // s
        constexpr float HandTurn = 10 * ToRadians;
        vehicleIkController.Init(Player().GetAnimator(), DriverSeat().humanoidIKFollowTargets);
        vehicleIkController.SetIKWeight(IKWeightSmoothTime, 0, 1);
        playerShootManager->SetBoundAngels(HandTurn, HandTurn);
        ApplyWeapon();
    }
    void ReadSkills() override {
        constexpr float DefaultAccelerationLimit = 0.85f;
        const float speed = statsManager->GetStatValue(StatTypes::CarSpeed);
        carSpeedLimit = carInfo->MinSpeedLimit + speed * (carInfo->MaxSpeedLimit - carInfo->MinSpeedLimit);
        accInputLimit = statsManager->GetStatValue(StatTypes::CarAcceleration) + DefaultAccelerationLimit;
    }

    void OnHorizontal(float value) { xAxis = value; }
    void OnVertical(float value) { yAxis = Clamp(value, -accInputLimit, accInputLimit); }
    void OnLean(float value) { pitch = value; }
    void OnJump(float value) {
        if (value <= 0 || !carInfo->IsAbleToJump || !IsOnGround()) return;
        const float speed = OwnBody().Velocity().Length();
        ApplyJumperForce(status->VehicleID, Vec3::Up() * (carInfo->JumpForce * value * speed));
    }
    void OnAim(float value) {
        aimInput = value;
        RaiseGun();
    }
    void OnShoot(float value) {
        shootInput = value;
        RaiseGun();
    }
    /// Not when it is the car's own gun that fires.
    void RaiseGun() {
        isAimed = hasRangeWeapon && (aimInput > 0 || (shootInput > 0 && !carInfo->mainGunAvailable));
        vehicleIkController.ToggleShooting(isAimed);
    }
    void OnWeaponChanged() {
        soundManager->Play("Weapon/ChooseGun", Player().GetTransform());
        ApplyWeapon();
    }
    void OnReloadStarted() {
        Player().GetAnimator().SetTrigger("Recharge");
        const auto* const gun = dynamic_cast<const RangeWeaponInfo*>(inventoryManager->GetCurrentWeaponInfo());
        if (gun) soundManager->Play(gun->rechargeSound, Player().GetTransform());
    }
    void OnReloadEnded() { Player().GetAnimator().ResetTrigger("Recharge"); }
    void ApplyWeapon() {
        const IWeapon* const weapon = inventoryManager->GetCurrentWeapon();
        const auto* const gun = dynamic_cast<const IRangeWeapon*>(weapon);
        hasRangeWeapon = gun && weapon->Values().canShootFromCar;
        Player().GetAnimator().SetBool("HasWeapon", hasRangeWeapon);
        Player().ShowWeapon(hasRangeWeapon);
        if (hasRangeWeapon) vehicleIkController.SetRangeWeaponConfig(*gun);
        if (carInfo->mainGunAvailable) return;  // the crosshair and its button are those of the car's gun
        carView->CrossHairToggle(hasRangeWeapon);
        carView->MainShootButtonToggle(hasRangeWeapon);
    }

    bool IsBike() const {
        return carInfo->prototype == VehiclePrototype::Moto || carInfo->prototype == VehiclePrototype::Bicycle;
    }
    void Move() override {
        CarVehicleParent& wheels = car->GetCarVehicle();
        const float speed = GetVehicleSpeed();
        const bool isTooFast = std::abs(speed) >= carSpeedLimit && (speed < 0) == (yAxis < 0);
        const bool canLean = !IsBike() || (wheels.groundedWheels > 0 && !wheels.reversing && yAxis >= 0);
        const bool isDriven = CanDrive() && !isTooFast && !IsStoppedHard();
        wheels.VehicleEnv = isInWater ? VehicleEnvironment::Water : VehicleEnvironment::None;
        wheels.SetAccel(isDriven ? yAxis : 0, IsStoppedHard() || (speed > 0.1f && yAxis < 0));
        wheels.SetSteer(isPlayerDead ? 0 : xAxis);
        wheels.SetRoll(canLean ? xAxis : 0);
        wheels.SetPitch(canLean ? pitch : 0);
        wheels.pedalInput = yAxis;
        car->GetBackLights().SetActivePart(wheels.ebrakeInput > 0 || (yAxis < 0 && wheels.localVelocity.z > 0));
        wheels.FixedUpdateProcess();
    }
    void CountTheWay(float way) override {
        achievementManager->SendEvent(AchievementType::Driving, way);
        if (carInfo->prototype == VehiclePrototype::Car) {
            achievementManager->SendEvent(IsOnGround() ? AchievementType::DriveCar : AchievementType::FlyInCar, way);
        } else if (carInfo->prototype == VehiclePrototype::Moto) {
            achievementManager->SendEvent(IsOnGround() ? AchievementType::DriveMoto : AchievementType::FlyInMoto, way);
        }
    }

    void WaterChanged() override { radioManager->SetActiveRadio(!isInWater); }
    void MakeSounds(float delta) override {
        sounds.Process(car->GetCarVehicle(), delta);
        Aim();
    }
    void ProcessPlayerAnimatorIK(int) override {
        vehicleIkController.ProcessPlayerAnimatorIK(inventoryManager->WeaponIsReloading());
    }
    void Aim() {
        const Transform& body = Player().GetTransform().Pose();
        const bool looksRound = isAimed && cameraManager->IsCurrentModeForPlayer();
        const Vec3 local = looksRound ? body.DirectionToLocal(cameraManager->GetGameCameraForward()) : Vec3::Forward();
        Vec3 ahead = local.Flat().Normalized();
        if (ahead.z < 0) {  // he can't turn farther than 120 degrees
            const float side = ahead.x < 0 ? -1.0f : 1.0f;
            ahead = {side * Clamp(std::abs(ahead.x), 0.5f, 1.0f), 0, Max(ahead.z, -0.5f)};
        }
        vehicleIkController.SetPlayerLookAtDirection(body.DirectionToWorld({ahead.x, local.y, ahead.z}));
        Player().GetAnimator().SetFloat("SideAimInput", ahead.x);
        Player().GetAnimator().SetFloat("ForwardAimInput", ahead.z);
    }

    void GetOutFromVehicle(bool instantly) override {
        if (instantly || IsStopped()) return DrivingPlayerActor::GetOutFromVehicle(instantly);
        if (isPlayerDead || !vehicle) return;
        Stop();
        vehicle = {};
        getOutFromCarPlayerActor->Play(StatusAs<CarStatus>(std::move(status)), *car, vehicleIkController);
    }
    void Stop() override {
        if (IsStopped()) return;
        vehicleEffectManager->RemoveEffectCreator(car.Get());
        car->DeactivatePedestrianSensor();
        vehicleIkController.ToggleShooting(false);
        sounds.Stop();
        radioManager->SetActiveRadio(false);
        DrivingPlayerActor::Stop();
    }
    void PlayerDie() override {
        DrivingPlayerActor::PlayerDie();
        if (vehicle) DriverSeat().Open(true);
        vehicleIkController.SetIKWeight(0, 1, 0);
        sounds.Stop();
    }

    /// What gives way doesn't make it spin.
    void CollisionEnter(int ownerID, int otherID, const Collision& collision) override {
        if (IsContainsID(ownerID) && pdoManager->IsContainsID(otherID)) OwnBody().SetAngularVelocity({});
        DrivingPlayerActor::CollisionEnter(ownerID, otherID, collision);
    }
    bool CanBeThrownOut() const override { return true; }
    bool HasGuns() const { return carInfo && (carInfo->mainGunAvailable || carInfo->secondGunAvailable); }
    bool NeedProcessHealthBarByCameraFocus() const override { return HasGuns(); }
    bool NeedCheckHealthBarTargetVision() const override { return !HasGuns(); }
    std::optional<int> IsHaveSpecificHealthBarTarget() const override {
        if (!vehicle || HasGuns()) return {};
        return closestNPCSelector.GetClosestNPC(root->Pose(), OwnBody().Velocity());
    }

    void FlyOut(Vec3 velocity) override {
        if (carInfo->prototype == VehiclePrototype::Moto) {
            achievementManager->SendEvent(AchievementType::FallOffAMotorcycle, 1);
        }
        StepOut(root->Pose().Position() + root->Pose().Up() * (carInfo->vehicleDimensions.y + 0.3f));
        ragdollPlayerActor->Play(*defaultPlayerActor, velocity);
    }
    /// Who stands before a fast car jumps aside.
    void TriggerEnterReceived(Collider& collider) override {
        constexpr float CarSpeedForJumpAside = 35;  // km/h
        const int id = collider.IsTrigger() ? -1 : EntityIdOf(collider);
        if (id == -1 || GetVehicleSpeed() < CarSpeedForJumpAside) return;
        universalDialer->Dial<IEvadeCarCollision>(id).JumpAside(id, root->Pose().Forward(), false);
    }

    IVehicleView& View() const override { return *carView; }
    IVehicleManager& NextOwner() const override { return *trafficManager; }
    const char* CameraMode() const override { return CameraBehaviourNames::ThirdPersonCarCameraName; }
    AchievementType DrownAchievement() const override { return AchievementType::DrownCar; }
    float DamagePerSpeed() const override { return 1; }
    Vec3 ExitPlace() const override { return DriverSeat().openPosition->Pose().Position(); }
    bool IsOnGround() const override { return vehicle && car->GetCarVehicle().groundedWheels > 0; }
    bool IsCanShoot() const override { return hasRangeWeapon || DrivingPlayerActor::IsCanShoot(); }
    bool IsCarIDPlayer(int id) const override { return IsContainsID(id); }
};

}  // namespace Vontra::Zan::Mission::Vehicle
