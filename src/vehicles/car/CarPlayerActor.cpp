#include "combat/camera/ICameraManager.h"
#include "combat/camera/behaviour/CameraBehaviourNames.h"
#include "combat/inventory/IInventoryManager.h"
#include "combat/playershoot/IPlayerShootManager.h"
#include "combat/playershoot/ShootUtils.h"
#include "combat/stats/StatTypes.h"
#include "combat/universaldialing/EntityId.h"
#include "combat/universaldialing/ITriggerEnter.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "combat/weapon/WeaponInfo.h"
#include "core/pool/IPoolManager.h"
#include "engine/animation/Animator.h"
#include "engine/math/Random.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Time.h"
#include "engine/physics/Collision.h"
#include "movement/ragdoll/IRagdollPlayerActor.h"
#include "npc/IEvadeCarCollision.h"
#include "npc/police/IPoliceManager.h"
#include "player/actors/BasePlayerActor.h"
#include "player/actors/HitDisplay.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "player/actors/IPlayerActorWithVehicle.h"
#include "player/actors/PlayerActorUtils.h"
#include "player/dontdie/IDontDieManager.h"
#include "progression/achievements/IAchievementManager.h"
#include "quests/questmanager/IQuestManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/radio/IRadioManager.h"
#include "services/stats/IStatsManager.h"
#include "traffic/cars/ITrafficManager.h"
#include "ui/hud/ICarView.h"
#include "vehicles/car/CarInfo.h"
#include "vehicles/car/CarSounds.h"
#include "vehicles/car/CarStatus.h"
#include "vehicles/car/CarriedPlayer.h"
#include "vehicles/car/CrashDisplay.h"
#include "vehicles/car/HumanoidInVehicleIKController.h"
#include "vehicles/car/ICarPlayerActor.h"
#include "vehicles/car/ICarPresenter.h"
#include "vehicles/car/IGetOutFromCarPlayerActor.h"
#include "vehicles/effects/IVehicleEffectManager.h"
#include "vehicles/physics/CarVehicleParent.h"
#include "vehicles/vehicle/IDestroyedVehiclesManager.h"
#include "vehicles/vehicle/VehicleSit.h"
#include "vehicles/vehicle/VehicleUtils.h"
#include "world/jumper/IJumperReactableManager.h"
#include "world/water/IWaterManager.h"

namespace Vontra::Zan::Mission::Vehicle {

/// The player at the wheel of a car, a motorcycle or a bicycle.
class CarPlayerActor final : public BasePlayerActor,
                             public virtual ICarPlayerActor,
                             public virtual IPlayerActorWithVehicle,
                             public virtual IHitReceiverManager,
                             public virtual ICollisionEnterManager,
                             public virtual IExplodableManager,
                             public virtual IJumperReactableManager,
                             public virtual IVoidZoneReactable,
                             public virtual IPostResolved,
                             public ITriggerEnter {
    COMPONENT()

    float FIELD(underWaterDPS, 5, "1/s");                   // of his health
    float FIELD(damageProbability, 0.5f, nullptr, {0, 1});  // that a shot misses who sits in a car that protects him

    static constexpr float KmhPerMs = 3.6f;

    Inject<IInputManager> inputManager;
    Inject<ICameraManager> cameraManager;
    Inject<IPoolManager> poolManager;
    Inject<ICarView> carView;
    Inject<IGetOutFromCarPlayerActor> getOutFromCarPlayerActor;
    Inject<IDefaultPlayerActor> defaultPlayerActor;
    Inject<IRagdollPlayerActor> ragdollPlayerActor;
    Inject<IDestroyedVehiclesManager> destroyedVehiclesManager;
    Inject<IWaterManager> waterManager;
    Inject<ITrafficManager> trafficManager;
    Inject<IVFXManager> vfxManager;
    Inject<IQuestManager> questManager;
    Inject<IStatsManager> statsManager;
    Inject<IRadioManager> radioManager;
    Inject<IPoliceManager> policeManager;
    Inject<IInventoryManager> inventoryManager;
    Inject<IPlayerShootManager> playerShootManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<IDontDieManager> dontDieManager;
    Inject<IAchievementManager> achievementManager;
    Inject<IUniversalDialer> universalDialer;
    Inject<IVehicleEffectManager> vehicleEffectManager;
    Inject<Random> random;

    std::unique_ptr<CarStatus> carStatus;  // null once it is destroyed
    Ref<IComplexCarPresenter> car;
    Ref<Object> carRoot;  // or that of the wreck
    const CarInfo* carInfo = nullptr;
    HumanoidInVehicleIKController vehicleIkController;
    CarSounds sounds;
    CrashDisplay crashDisplay;
    HitDisplay hitDisplay;
    ParentedVFXParameters damageEffect{VisualEffectType::None, nullptr};
    SimpleDirectedVFXParameters hitSparks{VisualEffectType::HitSparks};

    float xAxis = 0, yAxis = 0, pitch = 0;
    float carSpeedLimit = 0;  // km/h
    float accInputLimit = 0;
    float healthShare = 1;  // of the usual health of such a car, which the player's skills raise
    bool hasRangeWeapon = false, isAimed = false, isInWater = false, drownAchievementWasSent = false;
    bool isPlayerDead = false;
    float deadTime = 0;  // s since he died
    Vec3 lastPosition;
    double lastPoliceCrash = -1e9, hardStopStartTime = -1;  // s of game time; -1: it may roll

    const TypeList* PostResolveDependency() const override { return Dependencies<>(); }
    void PostResolved() override {}

    IPlayerPresenter& Player() const { return *playerPresenter; }
    Body& CarBody() const { return car->GetRigidBody(); }
    float CarSpeed() const { return Dot(CarBody().Velocity(), CarBody().Pose().Forward()) * KmhPerMs; }
    VehicleSit& DriverSeat() const { return car->GetSeats()[0]; }
    void ShowDamage() {
        VehicleUtils::ProcessDamageEffect(*carStatus, damageEffect, *vfxManager, car->GetDamageParticlePoint());
    }

    void Play() override { defaultPlayerActor->Play(); }
    void Play(std::unique_ptr<CarStatus> status, IComplexCarPresenter& presenter) override {
        carStatus = std::move(status);
        car = &presenter;
        carRoot = &presenter.GetRootGameObject();
        carInfo = dynamic_cast<const CarInfo*>(carStatus->Info);
        isPlayerDead = isInWater = false;
        xAxis = yAxis = pitch = 0;
        hardStopStartTime = -1;
        lastPosition = carRoot->Pose().Position();
        playerPresenter = &playerManager->GetCurrentPlayerPresenter();
        ReadSkills();
        Listen();
        ShowControls();
        HoldOn();
        presenter.ActivatePedestrianSensor(*this, *carInfo);
        vehicleEffectManager->AddEffectCreator(&presenter, EffectPriority::Player);
        sounds.Start(*carInfo, *carRoot);
        ShowDamage();
        BecomeCurrent();
    }
    void Listen() {
        using Self = CarPlayerActor;
        const auto obey = [&](InputType type, const ListenerOf<float>& action, LastInput last = LastInput::Skipped) {
            subscriptions.Subscribe(*inputManager, type, action, last);
        };
        obey(InputType::HorizontalMove, On<&Self::OnHorizontal>(this), LastInput::Told);
        obey(InputType::VerticalMove, On<&Self::OnVertical>(this), LastInput::Told);
        obey(InputType::Lean, On<&Self::OnLean>(this));
        obey(InputType::VehicleJump, On<&Self::OnJump>(this));
        obey(InputType::Interact, On<&Self::OnInteract>(this));
        obey(InputType::Aim, On<&Self::OnAim>(this));
        subscriptions.Listen<ChangeCurrentWeaponEvent>(*inventoryManager, On<&Self::ApplyWeapon>(this));
        subscriptions.Listen<StatsRecalculateEvent>(*statsManager, On<&Self::ReadSkills>(this));
    }
    void ShowControls() {
        const Vec3 size = carInfo->vehicleDimensions;
        cameraManager->SetFollowTarget(carRoot.Get(), false);
        cameraManager->SetMode(CameraBehaviourNames::ThirdPersonCarCameraName, carInfo->GetName());
        cameraManager->SetFollowTargetBounds({0, size.y / 2, 0}, size * 0.9f);
        carView->SetVehicleControlPanel(carInfo->prototype);
        VehicleUtils::SetupGuns(*playerShootManager, *inventoryManager, *databaseManager, *carView, *car, *carInfo);
        carView->Open();
        carView->ToggleInteractButton(true);
        radioManager->SetActiveRadio(true);
        playerShootManager->SetBoundVolume({{0, size.y / 2, 0}, size / 2});
        constexpr float handTurn = 10 * ToRadians;
        playerShootManager->SetBoundAngels(handTurn, handTurn);
    }
    void HoldOn() {
        constexpr float IKWeightSmoothTime = 0.5f;  // s
        if (carInfo->hidePlayerModelInVehicle) Player().ToggleActiveModel(false);
        vehicleIkController.Init(Player().GetAnimator(), DriverSeat().humanoidIKFollowTargets);
        vehicleIkController.SetIKWeight(IKWeightSmoothTime, 0, 1);
        vehicleIkController.SetPlayerLookAtDirection(carRoot->Pose().Forward());
        ApplyWeapon();
    }
    /// Without skills a car is as its record says.
    void ReadSkills() {
        constexpr float DefaultAccelerationLimit = 0.85f;
        const float usual = static_cast<float>(carInfo->defaultHealth);
        healthShare = (usual + statsManager->GetStatValue(StatTypes::CarHealth)) / usual;
        const float speed = statsManager->GetStatValue(StatTypes::CarSpeed);
        carSpeedLimit = carInfo->MinSpeedLimit + speed * (carInfo->MaxSpeedLimit - carInfo->MinSpeedLimit);
        accInputLimit = statsManager->GetStatValue(StatTypes::CarAcceleration) + DefaultAccelerationLimit;
    }

    // What the player wants.
    void OnHorizontal(float value) { xAxis = value; }
    void OnVertical(float value) { yAxis = Clamp(value, -accInputLimit, accInputLimit); }
    void OnLean(float value) { pitch = value; }
    void OnInteract(float value) {
        if (value == 1) GetOutFromVehicle(false);
    }
    void OnJump(float value) {
        if (value <= 0 || !carInfo->IsAbleToJump || !IsOnGround() || !car) return;
        ApplyJumperForce(carStatus->VehicleID,
                         Vec3::Up() * (carInfo->JumpForce * value * CarBody().Velocity().Length()));
    }
    void OnAim(float value) {
        isAimed = value > 0 && hasRangeWeapon;
        vehicleIkController.ToggleShooting(isAimed);
    }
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

    void ProcessFixedUpdate() override {
        if (!car) return;
        CarVehicleParent& wheels = car->GetCarVehicle();
        const float speed = CarSpeed();
        const bool isTooFast = std::abs(speed) >= carSpeedLimit && (speed < 0) == (yAxis < 0);
        const float throttle = isInWater || isPlayerDead || isTooFast ? 0 : yAxis;
        const bool isBike =
            carInfo->prototype == VehiclePrototype::Moto || carInfo->prototype == VehiclePrototype::Bicycle;
        const bool canLean = !isBike || (wheels.groundedWheels > 0 && !wheels.reversing && yAxis >= 0);
        wheels.VehicleEnv = isInWater ? VehicleEnvironment::Water : VehicleEnvironment::None;
        wheels.SetAccel(throttle, speed > 0.1f && yAxis < 0);
        wheels.SetSteer(isPlayerDead ? 0 : xAxis);
        wheels.SetRoll(canLean ? xAxis : 0);
        wheels.SetPitch(canLean ? pitch : 0);
        wheels.carPlayerActor_yAxis = yAxis;
        car->GetBackLights().SetActivePart(wheels.ebrakeInput > 0 || (yAxis < 0 && wheels.localVelocity.z > 0));
        wheels.FixedUpdateProcess();
        CountTheWay(wheels.groundedWheels > 0);
        VehicleUtils::SetAimGuns(*cameraManager, *car, Time::Step);
        if (hardStopStartTime >= 0) StopHard(wheels);
    }
    void StopHard(CarVehicleParent& wheels) const {
        constexpr float HardStopPeriod = 0.5f;  // s
        wheels.SetAccel(0, true);
        const Vec3 velocity = CarBody().Velocity();
        const float share = Clamp01(static_cast<float>(GetTime().Now() - hardStopStartTime) / HardStopPeriod);
        CarBody().SetVelocity(Lerp(velocity, {0, velocity.y, 0}, share));
    }
    void CountTheWay(bool isOnWheels) {
        const Vec3 position = carRoot->Pose().Position();
        const float way = Distance(std::exchange(lastPosition, position), position);
        achievementManager->SendEvent(AchievementType::Driving, way);
        if (carInfo->prototype == VehiclePrototype::Car) {
            achievementManager->SendEvent(isOnWheels ? AchievementType::DriveCar : AchievementType::FlyInCar, way);
        } else if (carInfo->prototype == VehiclePrototype::Moto) {
            achievementManager->SendEvent(isOnWheels ? AchievementType::DriveMoto : AchievementType::FlyInMoto, way);
        }
    }

    void ProcessUpdate() override {
        if (isPlayerDead && carInfo->ragdollDelayAfterDeathInVehicle > 0) {
            deadTime += GetTime().Delta();
            if (deadTime > carInfo->ragdollDelayAfterDeathInVehicle) return Leave(*ragdollPlayerActor);
        }
        if (!car) return;
        sounds.Process(car->GetCarVehicle(), GetTime().Delta());
        Aim();
        CheckWater();
    }
    void ProcessPlayerAnimatorIK(int) override { vehicleIkController.ProcessPlayerAnimatorIK(); }
    void Aim() {
        const Transform& body = Player().GetTransform().Pose();
        const bool looksRound = isAimed && cameraManager->IsCurrentModeForPlayer();
        const Vec3 direction = looksRound ? cameraManager->GetGameCameraForward() : body.Forward();
        const Vec3 local = body.DirectionToLocal(direction);
        Vec3 ahead = local.Flat().Normalized();
        if (ahead.z < 0) {  // he can't turn farther than 120 degrees
            const float side = ahead.x < 0 ? -1.0f : 1.0f;
            ahead = {side * Clamp(std::abs(ahead.x), 0.5f, 1.0f), 0, Max(ahead.z, -0.5f)};
        }
        vehicleIkController.SetPlayerLookAtDirection(body.DirectionToWorld({ahead.x, local.y, ahead.z}));
        Player().GetAnimator().SetFloat("SideAimInput", ahead.x);
        Player().GetAnimator().SetFloat("ForwardAimInput", ahead.z);
    }
    void CheckWater() {
        const bool wasInWater =
            std::exchange(isInWater, waterManager->GetWaterInteraction(GetPlayerPosition()).IsDeep());
        waterManager->ToggleUnderwaterEffect(isInWater);
        if (isInWater != wasInWater) {
            cameraManager->SetMode(
                isInWater ? CameraBehaviourNames::CarInWaterCameraName : CameraBehaviourNames::ThirdPersonCarCameraName,
                isInWater ? std::string() : carInfo->GetName());
            radioManager->SetActiveRadio(!isInWater);
        }
        if (!isInWater) return;
        if (!std::exchange(drownAchievementWasSent, true)) achievementManager->SendEvent(AchievementType::DrownCar, 1);
        playerManager->Hit(playerManager->GetPlayerID(), -1, underWaterDPS * GetTime().Delta(), DamageType::Water, {},
                           {}, BodyPartType::Body);
    }

    // Ways out.
    void GetOutFromVehicle(bool instantly) override {
        if (IsStopped()) return;
        if (instantly)
            return Leave(isPlayerDead ? static_cast<IPlayerActor&>(*ragdollPlayerActor) : *defaultPlayerActor);
        if (isPlayerDead || !car) return;
        IComplexCarPresenter& presenter = *car;
        Stop();
        car = {};
        getOutFromCarPlayerActor->Play(std::move(carStatus), presenter, vehicleIkController);
    }
    /// At once, by the driver's door.
    void Leave(IPlayerActor& next) {
        StepOut();
        next.Play();
    }
    void StepOut() {
        if (car) CarriedPlayer::Put(Player(), *DriverSeat().openPosition);
        CarriedPlayer::Release(Player());
        CarriedPlayer::ToggleAccessories(Player(), *carInfo, true);
        Stop();
        GiveCarBack();
    }
    void GiveCarBack() {
        if (!carStatus) return;
        carStatus->SaveData(*car);
        poolManager->ReturnToPool(&std::exchange(car, {})->GetRootGameObject());
        trafficManager->AddVehicleControl(std::move(carStatus));
    }
    void Stop() {
        if (!EndMode()) return;
        waterManager->ToggleUnderwaterEffect(false);
        if (car) {
            vehicleEffectManager->RemoveEffectCreator(car.Get());
            car->DeactivatePedestrianSensor();
        }
        if (damageEffect.EffectType != VisualEffectType::None) vfxManager->StopEffect(damageEffect);
        damageEffect.EffectType = VisualEffectType::None;
        vehicleIkController.ToggleShooting(false);
        Player().ShowWeapon(true);
        if (carInfo->hidePlayerModelInVehicle) Player().ToggleActiveModel(true);
        sounds.Stop();
        radioManager->SetActiveRadio(false);
        inventoryManager->UnequipVehicleWeapon();
        playerShootManager->ResetBoundVolume();
    }

    void PlayerDie() override {
        isPlayerDead = true;
        deadTime = 0;
        if (car) DriverSeat().Open(true);
        vehicleIkController.SetIKWeight(0, 1, 0);
        Player().GetAnimator().SetTrigger("Die");
    }
    void PlayerResurrect() override { Leave(*defaultPlayerActor); }

    // What happens to the car, and through it to him.
    bool IsContainsID(int id) const override { return !IsStopped() && carStatus && carStatus->VehicleID == id; }
    bool IsCarIDPlayer(int id) const override { return IsContainsID(id); }
    bool IsHitTargetLivelyAndNotDead(int, Vec3, Vec3) override { return false; }
    void Hit(int ownerID, int otherID, float damage, DamageType damageType, Vec3 hitPos, Vec3 hitDir,
             BodyPartType) override {
        if (!IsContainsID(ownerID)) return;
        const VehicleSit& seat = DriverSeat();
        const Transform& place = seat.damageCheckSitPosition->Pose();
        const bool isOpen = carInfo->prototype == VehiclePrototype::Bicycle;
        std::optional<Vec3> onBody;
        if (isOpen) {
            onBody = place.Position();
        } else if (damageType != DamageType::Simple && damageType != DamageType::Collision) {
            onBody = PlayerShoot::ShootUtils::CheckBodyAtPositionHitted(
                hitPos, hitDir, place, seat.damageCheckCylinderRadius, seat.damageCheckCylinderHeight);
        }
        const bool isLucky = carInfo->DamagePlayerByProbability && random->Share() <= damageProbability;
        const bool hurtsHim = onBody && !isLucky;
        if (hurtsHim) {
            playerManager->Hit(playerManager->GetPlayerID(), otherID, damage, damageType, *onBody, hitDir,
                               BodyPartType::Body);
        }
        if ((isOpen || !hurtsHim) && IsContainsID(ownerID)) HitCar(damage, damageType, hitPos, hitDir);
    }
    void HitByVoidZone(int targetID, int zoneOwnerID, float damage, DamageType damageType, Vec3 closestPoint, bool,
                       Vec3) override {
        Hit(targetID, zoneOwnerID, damage, damageType, closestPoint, Vec3::Up(), BodyPartType::Body);
    }
    void HitCar(float damage, DamageType damageType, Vec3 hitPos, Vec3 hitDir) {
        if (damageType == DamageType::Bullet) {
            hitSparks.Set(hitPos, -hitDir);
            vfxManager->PlayEffect(hitSparks);
        }
        DamageCar(damage, true);
    }
    void DamageCar(float damage, bool canBeSaved) {
        if (dontDieManager->IsGodMode() || carInfo->invulnerable || !carStatus) return;
        if (damage >= GetVehicleHP()) {
            const int id = carStatus->VehicleID;  // by then he may drive another one
            const auto goOn = [this, damage, id] {
                if (IsContainsID(id)) DamageCar(damage, false);
            };
            if (canBeSaved && (dontDieManager->TrySavePlayer(goOn) || questManager->TryToSavePlayer(goOn))) return;
        }
        carStatus->CurrentHealth -= damage / healthShare;
        ShowDamage();
        if (carStatus->CurrentHealth <= 0) DestroyCar();
    }
    /// He dies in it.
    void DestroyCar() {
        Player().GetTransform().SetParent(nullptr);
        vehicleEffectManager->RemoveEffectCreator(car.Get());
        car->DeactivatePedestrianSensor();
        sounds.Stop();
        carStatus->SaveData(*car);
        poolManager->ReturnToPool(&std::exchange(car, {})->GetRootGameObject());
        carRoot = &destroyedVehiclesManager->DestroyVehicle(std::move(carStatus));
        cameraManager->SetFollowTarget(carRoot.Get(), false);
        Player().GetTransform().SetParent(carRoot.Get());
        achievementManager->SendEvent(AchievementType::ExplodeInCar, 1);
        playerManager->CallDie();
        if (playerManager->IsAlive() && !IsStopped()) Leave(*ragdollPlayerActor);
    }

    void CollisionEnter(int ownerID, int otherID, const Collision& collision) override {
        constexpr float MinSpeedForCollisionDestruction = 2;  // m/s
        constexpr double CollisionCooldown = 2;               // s
        if (!IsContainsID(ownerID)) return;
        const double now = GetTime().Now();
        crashDisplay.Show(otherID, collision, now);
        if (now - lastPoliceCrash > CollisionCooldown && trafficManager->IsIDPoliceman(otherID)) {
            policeManager->PlayerCreateCriminal(Criminal::KnockCarOnCar, otherID, GetPlayerPosition());
            lastPoliceCrash = now;
        }
        Vec3 normal;
        for (const CollisionPoint& point : collision.points) normal += point.normal;
        const float damage = Dot(collision.relativeVelocity, normal.Normalized());
        const bool isThrown = VehicleUtils::NeedDropToRagdoll(collision, *carInfo, *car);
        if (damage > MinSpeedForCollisionDestruction) DamageCar(damage, true);
        if (isThrown && IsContainsID(ownerID) && !isPlayerDead) FlyOut(-collision.relativeVelocity);
    }
    void FlyOut(Vec3 velocity) {
        if (carInfo->prototype == VehiclePrototype::Moto) {
            achievementManager->SendEvent(AchievementType::FallOffAMotorcycle, 1);
        }
        StepOut();
        ragdollPlayerActor->Play(*defaultPlayerActor, velocity);
    }
    void Explode(int id, int initiatorID, Vec3 closestPoint, Vec3 explosionDirection, float damage,
                 DamageType damageType, float force, ForceMode applyForceMode) override {
        if (!IsContainsID(id)) return;
        if (carInfo->prototype == VehiclePrototype::Moto || carInfo->prototype == VehiclePrototype::Bicycle) {
            playerManager->Explode(playerManager->GetPlayerID(), initiatorID, closestPoint, explosionDirection, damage,
                                   damageType, force, applyForceMode);
        }
        DamageCar(damage, true);
        if (!car) return;
        CarBody().AddForceAt(explosionDirection * (force * carInfo->explosionForceMultiplier), closestPoint,
                             applyForceMode);
    }
    bool NeedDefferedExplodeDamage() const override { return true; }
    void ApplyJumperForce(int, Vec3 force) override {
        if (car && !IsStopped()) CarBody().AddForce(force, ForceMode::VelocityChange);
    }
    /// Who stands before a fast car jumps aside.
    void TriggerEnterReceived(Collider& collider) override {
        constexpr float CarSpeedForJumpAside = 35;  // km/h
        const int id = collider.IsTrigger() ? -1 : EntityIdOf(collider);
        if (id == -1 || !car || CarSpeed() < CarSpeedForJumpAside) return;
        universalDialer->Dial<IEvadeCarCollision>(id).JumpAside(id, carRoot->Pose().Forward(), false);
    }

    void PlayerHit(float, DamageType damageType, Vec3 hitPos, Vec3 hitDir) override {
        hitDisplay.Show(damageType, hitPos, hitDir);
    }
    void PlayerExplode(Vec3, DamageType, float, ForceMode) override {}
    void PlayerStepOnJumper(Vec3) override {}

    Vec3 GetPlayerPosition() const override { return carRoot->Pose().Position(); }
    Quat GetPlayerRotation() const override { return carRoot->Pose().Rotation(); }
    Vec3 GetPlayerVelocity() const override { return car ? CarBody().Velocity() : Vec3(); }
    Vec3 GetNPCTargetOffset() const override {
        if (!car) return {};
        const VehicleSit& seat = DriverSeat();
        return seat.damageCheckSitPosition->Pose().Position() + Vec3::Up() * (seat.damageCheckCylinderHeight / 2) -
               Player().GetTransform().Pose().Position();
    }
    bool IsOnGround() const override { return car && car->GetCarVehicle().groundedWheels > 0; }
    bool IsPlayerCarDrive() const override { return true; }
    bool IsCanShoot() const override {
        return carInfo && (carInfo->mainGunAvailable || carInfo->secondGunAvailable || hasRangeWeapon);
    }
    bool IsCanRegenStamina() const override { return true; }
    bool IsCanTeleportPlayer(Vec3, Quat, bool isForceTeleport) const override { return isForceTeleport; }
    bool TeleportPlayer(Vec3 pos, Quat rot, bool isForceTeleport) override {
        return isForceTeleport && Player::PlayerActorUtils::TeleportPlayerVehicle(car.Get(), pos, rot);
    }

    int GetVehicleID() const override { return !IsStopped() && carStatus ? carStatus->VehicleID : -1; }
    bool IsVehicleInited() const override { return !IsStopped(); }
    bool IsVehicleAlive() const override { return carStatus != nullptr; }
    float GetVehicleHP() const override { return carStatus ? carStatus->CurrentHealth * healthShare : 0; }
    float GetVehicleMaxHP() const override {
        return carInfo ? static_cast<float>(carInfo->defaultHealth) * healthShare : 0;
    }
    void RepairVehicle(float amount) override {
        if (!carStatus) return;
        carStatus->CurrentHealth = Clamp(GetVehicleHP() + amount, 0.0f, GetVehicleMaxHP()) / healthShare;
        ShowDamage();
    }
    void SetCarRemovableInactiveSector(int idCar, bool removable) override {
        if (IsContainsID(idCar)) carStatus->RemovableInactiveSector = removable;
    }
    void ToggleHardStopVehicle(bool state) override { hardStopStartTime = state ? GetTime().Now() : -1; }
    float GetVehicleSpeed() const override { return car ? CarSpeed() : 0; }
    void ToggleInteractionButton(bool enable) override { carView->ToggleInteractButton(enable); }
};

}  // namespace Vontra::Zan::Mission::Vehicle
