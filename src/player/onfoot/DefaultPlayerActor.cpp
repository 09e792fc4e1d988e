#include <cmath>
#include <optional>

#include "combat/camera/ICameraManager.h"
#include "combat/camera/behaviour/CameraBehaviourNames.h"
#include "combat/fraction/IFractionManager.h"
#include "combat/universaldialing/ISourceWithID.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "combat/weapon/WeaponInfo.h"
#include "core/Manager.h"
#include "engine/animation/Animator.h"
#include "engine/math/Scalar.h"
#include "engine/objects/World.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collision.h"
#include "engine/physics/Physics.h"
#include "movement/climb/IWallClimbPlayerActor.h"
#include "movement/fly/IFlyPlayerActor.h"
#include "movement/freefall/IFreeFallPlayerActor.h"
#include "movement/parachute/IParachutePlayerActor.h"
#include "movement/rope/IRopeFlyActor.h"
#include "movement/selfie/ISelfieStickPlayerActor.h"
#include "movement/skateboard/ISkateBoardPlayerActor.h"
#include "movement/swimming/ISwimmingPlayerActor.h"
#include "player/actors/BasePlayerActor.h"
#include "player/actors/HitDisplay.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "player/actors/IHealthBarTargetControllActor.h"
#include "player/fight/IMeleeTargetManager.h"
#include "player/fight/PlayerFightController.h"
#include "player/humanoid/ImpactTest.h"
#include "player/humanoid/Steering.h"
#include "player/inventory/IInventoryManager.h"
#include "player/inventory/ResultingWeapon.h"
#include "player/onfoot/DefaultPlayerActorIKController.h"
#include "player/onfoot/Flinch.h"
#include "player/onfoot/PlayerMovementController.h"
#include "player/presenters/ComplexPlayerPresenter.h"
#include "player/presenters/PlayerModelHelper.h"
#include "player/ragdoll/IRagdollPlayerActor.h"
#include "player/shoot/IPlayerShootManager.h"
#include "quests/minigames/IMiniGameActor.h"
#include "services/achievements/IAchievementManager.h"
#include "services/sound/ISoundManager.h"
#include "services/stats/IStatsManager.h"
#include "services/stats/StatTypes.h"
#include "traffic/smartcars/ISmartCarManager.h"
#include "ui/hud/IDefaultUIController.h"
#include "ui/hud/IDefaultView.h"
#include "vehicles/driving/OfferedVehicle.h"
#include "world/water/IWaterManager.h"

namespace Vontra::Zan::Mission::Player {

/// The player on foot.
class DefaultPlayerActor final : public BasePlayerActor,
                                 public virtual IDefaultPlayerActor,
                                 public virtual IPostResolved,
                                 public IHealthBarTargetControllActor,
                                 public IAvailableToFlyActor,
                                 public IAvailableToClimbActor,
                                 public IAvailableToRopeShootActor,
                                 public IAvailableToMiniGame {
    COMPONENT()
    AnimatorController FIELD(animatorController);
    Asset<PhysicsMaterial> FIELD(highFrictionMaterial);
    Asset<PhysicsMaterial> FIELD(zeroFrictionMaterial);

    static constexpr ForceCheckParametrs KnockDown{3, 2};
    static constexpr float MinAbility = 0.5f;  // from here on he can do it

    Inject<IWaterManager> waterManager;
    Inject<IInventoryManager> inventoryManager;
    Inject<IStatsManager> statsManager;
    Inject<IInputManager> inputManager;
    Inject<ICameraManager> cameraManager;
    Inject<IDefaultView> defaultView;
    Inject<IDefaultUIController> defaultUIController;
    Inject<IMeleeTargetManager> meleeTargetManager;
    Inject<IUniversalDialer> dialer;
    Inject<ISoundManager> soundManager;
    Inject<IPlayerShootManager> playerShootManager;
    Inject<IAchievementManager> achievementManager;
    Inject<ISmartCarManager> smartCarManager;
    Inject<ISwimmingPlayerActor> swimmingPlayerActor;
    Inject<ISkateBoardPlayerActor> skateBoardPlayerActor;
    Inject<IRagdollPlayerActor> ragdollPlayerActor;
    Inject<IFreeFallPlayerActor> fallPlayerActor;
    Inject<IParachutePlayerActor> parachutePlayerActor;
    Inject<IFlyPlayerActor> flyPlayerActor;
    Inject<IRopeFlyActor> ropeFlyActor;
    Inject<IWallClimbPlayerActor> wallClimbPlayerActor;
    Inject<ISelfieStickPlayerActor> selfiePlayerActor;
    InjectAll<IMiniGameActor> miniGameActors;

    OfferedVehicle offeredVehicle;
    HitDisplay hitDisplay;
    Flinch flinch;
    DefaultPlayerActorIKController ikController;
    std::optional<PlayerMovementController> movementController;
    std::optional<PlayerFightController> fightController;

    Vec2 keyInput;
    bool jumpInput = false, sprintInput = false, aimInput = false, shootInput = false;
    bool hasRangeWeapon = false, hasSelfieStick = false;
    bool inAirFromJumper = false;  // a jump pad has thrown him
    bool hasLookedRound = false;
    Vec3 lastPosition;
    bool isCanSkating = false, isInRopeState = false, immuneToRagdollByCollision = false;

    const TypeList* PostResolveDependency() const override {
        return Dependencies<IPlayerManager, ICameraManager, IInventoryManager, IDefaultView, IDefaultUIController>();
    }
    void PostResolved() override {
        const LayerMask ground = playerManager->GetGroundedLayerMask();
        movementController.emplace(PlayerMovementController::Surroundings{GetWorld(), *soundManager, ground,
                                                                          highFrictionMaterial, zeroFrictionMaterial},
                                   *playerManager);
        fightController.emplace(PlayerFightController::Surroundings{GetWorld(), *dialer, *soundManager, ground},
                                *meleeTargetManager);
        playerManager->AddListener<PlayerStaminaChangeEvent>(On<&DefaultPlayerActor::OnStamina>(this));
    }
    void OnStamina(const PlayerEventParametrs& parametrs) {
        movementController->SetExhausted(parametrs.StaminaParametrs.IsExhausted);
    }

    IPlayerPresenter& Presenter() const { return *playerPresenter; }
    Body& OwnBody() const { return *playerPresenter->GetRigidbody(); }

    void Play() override { Play(false); }
    void Play(bool interpolate) override {
        jumpInput = sprintInput = aimInput = shootInput = false;
        keyInput = {};
        playerPresenter = &playerManager->ChangePlayerPresenter<ComplexPlayerPresenter>();
        Presenter().SetAnimatorController(animatorController);
        cameraManager->SetMode(CameraBehaviourNames::ThirdPersonCameraName);
        cameraManager->SetFollowTarget(&Presenter().GetTransform(), interpolate);
        Animator& animator = Presenter().GetAnimator();
        ikController.Init(animator);
        OwnBody().SetKinematic(false);
        movementController->Init(OwnBody(), *Presenter().GetMainCollider(), animator);
        fightController->Init(OwnBody(), animator, playerManager->GetPlayerID(), Presenter().GetModelHelper());
        animator.SetTrigger("Reset");
        ApplyWeapon();
        Listen();
        ReadSkills();
        offeredVehicle.Forget();
        ShowInteractButton(isCanSkating ? InteractButtonType::SkateBoard : InteractButtonType::None);
        defaultView->Open();
        defaultView->ChangeRightContollPanel(RightControllPanelType::Walking);
        defaultView->ToggleCrosshair(true);
        for (Collider* const collider : Presenter().GetPlayerColliders(true)) collider->SetEnabled(true);
        lastPosition = GetPlayerPosition();
        hasLookedRound = false;
        BecomeCurrent();
    }
    void Listen() {
        using Self = DefaultPlayerActor;
        subscriptions.Listen<ChangeCurrentWeaponEvent>(*inventoryManager, On<&Self::OnWeaponChanged>(this));
        subscriptions.Listen<StartReloadEvent>(*inventoryManager, On<&Self::OnReloadStarted>(this));
        subscriptions.Listen<EndReloadEvent>(*inventoryManager, On<&Self::OnReloadEnded>(this));
        subscriptions.Listen<PlayerShootEvent>(*playerShootManager, On<&Self::OnShot>(this));
        subscriptions.Listen<StatsRecalculateEvent>(*statsManager, On<&Self::ReadSkills>(this));
        const auto obey = [&](InputType type, const ListenerOf<float>& action, LastInput last = LastInput::Skipped) {
            subscriptions.Subscribe(*inputManager, type, action, last);
        };
        obey(InputType::Interact, On<&Self::OnInteract>(this));
        obey(InputType::HorizontalMove, On<&Self::OnHorizontal>(this), LastInput::Told);
        obey(InputType::VerticalMove, On<&Self::OnVertical>(this), LastInput::Told);
        obey(InputType::Jump, On<&Self::OnJump>(this));
        obey(InputType::Sprint, On<&Self::OnSprint>(this), LastInput::Told);
        obey(InputType::Aim, On<&Self::OnAim>(this));
        obey(InputType::Shoot, On<&Self::OnShoot>(this));
        obey(InputType::Parachute, On<&Self::OnParachute>(this));
        obey(InputType::Jetpack, On<&Self::OnJetpack>(this));
        obey(InputType::SelfieStick, On<&Self::OnSelfieStick>(this));
    }
    void Stop() {
        if (!EndMode()) return;
        ikController.DeInit();
        movementController->DeInit();
        fightController->Release();
        fightController->Reset();
        jumpInput = aimInput = isInRopeState = false;
        defaultUIController->ToggleParachuteButton(false);
        defaultView->ToggleJetpackButton(false);
        ShowInteractButton(InteractButtonType::None);
        defaultUIController->ToggleSelfieStickButton(false);
        SetWeaponDelay(0);
    }
    void HandOverTo(IPlayerActor& next) {
        Stop();
        next.Play();
    }

    void ShowInteractButton(InteractButtonType type) {
        if (type != InteractButtonType::None) defaultUIController->ChangeInteractButtonType(type);
        defaultUIController->ToggleInteractButton(type != InteractButtonType::None);
    }
    void ReadSkills() {
        isCanSkating = statsManager->GetStatValue(StatTypes::AbilitySkateBoarding) >= MinAbility;
        defaultView->ToggleJetpackButton(statsManager->GetStatValue(StatTypes::AbilityFly) > 0);
    }
    bool CanGlide() const { return statsManager->GetStatValue(StatTypes::AbilityGlide) >= MinAbility; }

    // What the player wants.
    void OnHorizontal(float value) { keyInput.x = WithDeadZone(value); }
    void OnVertical(float value) { keyInput.y = WithDeadZone(value); }
    void OnJump(float value) { jumpInput = value == 1; }
    void OnSprint(float value) { sprintInput = value == 1; }
    void OnAim(float value) { aimInput = value == 1; }
    void OnShoot(float value) { shootInput = value == 1; }
    void OnInteract(float value) {
        if (value != 1 || !IsOnGround()) return;
        if (offeredVehicle.IsUsableFrom(GetPlayerPosition())) return SitInCar(false);
        offeredVehicle.Forget();
        if (isCanSkating && !waterManager->IsInWater(GetPlayerPosition())) HandOverTo(*skateBoardPlayerActor);
    }
    void OnParachute(float) {
        if (!CanGlide()) return;
        const Vec3 velocity = GetPlayerVelocity();
        HandOverTo(*parachutePlayerActor);
        if (Body* const body = playerManager->GetCurrentPlayerPresenter().GetRigidbody()) body->SetVelocity(velocity);
    }
    void OnJetpack(float value) {
        if (value >= 1 && statsManager->GetStatValue(StatTypes::AbilityFly) > 0) StartFly();
    }
    void OnSelfieStick(float) {
        if (!IsStopped()) HandOverTo(*selfiePlayerActor);
    }

    void SitInCar(bool forceSit) {
        offeredVehicle.GetIn(forceSit, [this] { Stop(); });
    }
    void ForceSitInCar(int id) override {
        if (IsStopped()) return;
        offeredVehicle.Offer(id);
        SitInCar(true);
    }

    bool IsMoving() const { return keyInput != Vec2(); }
    bool IsShooting() const { return playerShootManager->IsShooting(); }
    /// With his fists up, waiting for someone. Both mouse buttons raise them: there is nothing to shoot with.
    bool IsInMeleeStance() const { return !hasRangeWeapon && (aimInput || shootInput) && IsOnGround() && !IsMoving(); }

    void ProcessUpdate() override {
        const bool isLanding = movementController->IsLandingState();
        const bool isFree = !IsInMeleeStance() && !fightController->IsProcessed();
        const bool isAiming = !isLanding && (IsInMeleeStance() || aimInput || IsShooting());
        if (offeredVehicle.IsUsableFrom(GetPlayerPosition())) {
            ShowInteractButton(InteractButtonType::Car);
        } else {
            const bool canSkate = IsOnGround() && isCanSkating && !isAiming;
            ShowInteractButton(canSkate ? InteractButtonType::SkateBoard : InteractButtonType::None);
        }
        if (isFree) {
            if (hasRangeWeapon) {
                ikController.ProcessUpdate();
                ikController.SetIKWeight(isAiming || Presenter().GetAnimator().GetBool("Aim") ? 1 : 0);
            }
            ikController.SetPlayerLookAtDirection(cameraManager->IsCurrentModeForPlayer()
                                                      ? cameraManager->GetGameCameraForward()
                                                      : Presenter().GetTransform().Pose().Forward());
        }
        defaultUIController->ToggleSelfieStickButton(IsOnGround() && isFree && !isAiming && hasSelfieStick);
    }
    void ProcessPlayerAnimatorIK(int) override { ikController.ProcessPlayerAnimatorIK(); }

    void ProcessFixedUpdate() override {
        if (!std::exchange(hasLookedRound, true)) LookRound();
        const bool wasOnGround = IsOnGround();
        const Vec3 position = GetPlayerPosition();
        if (IsMoving() && wasOnGround) {
            achievementManager->SendEvent(AchievementType::Walking, Distance(lastPosition, position));
        }
        lastPosition = position;
        if (IsInMeleeStance() || fightController->IsProcessed()) {
            Fight();
        } else {
            if (IsMoving() || !wasOnGround) fightController->Release();
            Move(wasOnGround);
        }
        if (!IsStopped() && waterManager->GetWaterInteraction(GetPlayerPosition()).IsDeep()) {
            HandOverTo(*swimmingPlayerActor);
        }
    }
    void Fight() {
        if (IsMoving() && fightController->IsChase()) {
            fightController->Release();
        } else {
            fightController->MoveProcess();
        }
    }
    void Move(bool wasOnGround) {
        const float verticalSpeed = GetPlayerVelocity().y;
        const bool isRaised = Presenter().GetAnimator().GetBool("Aim") && hasRangeWeapon;
        cameraManager->SetConfig(isRaised ? ThirdPersonConfigType::Aim : ThirdPersonConfigType::Default);
        HumanoidMovementInput input;
        input.ForwardInput = keyInput.y;
        input.SideInput = keyInput.x;
        input.LookDirection = cameraManager->GetGameCameraRotation() * Vec3::Forward();
        input.JumpInput = jumpInput;
        input.JumperMovement = inAirFromJumper;
        input.AimInput = hasRangeWeapon && (aimInput || IsShooting()) && !movementController->IsLandingState();
        input.SprintInput = sprintInput;
        movementController->MoveProcess(input);
        if (input.AimInput) fightController->SetCurrentTime(GetTime().Now());
        if (wasOnGround) return;
        if (IsOnGround()) {
            Land(verticalSpeed);
        } else {
            Fall(verticalSpeed);
        }
    }

    void Land(float verticalSpeed) {
        constexpr float MinVelocityToDamanageLanding = -9, MinVelocityToHardLanding = -20;  // m/s
        constexpr float LandingDamagePercentForSpeed = 0.025f;  // of his health, for each m/s
        if (std::exchange(inAirFromJumper, false)) return defaultUIController->ToggleParachuteButton(false);
        if (verticalSpeed >= MinVelocityToDamanageLanding) return;
        const float damage = std::abs(verticalSpeed * LandingDamagePercentForSpeed * playerManager->GetPlayerMaxHP());
        playerManager->Hit(playerManager->GetPlayerID(), -1, damage, DamageType::Simple, GetPlayerPosition(),
                           -Vec3::Up(), BodyPartType::Body);
        soundManager->Play("Hit/Melee/Body", GetPlayerPosition());
        if (verticalSpeed < MinVelocityToHardLanding) GoLimp();
    }
    void Fall(float verticalSpeed) {
        constexpr float MinFreeDistanceForGliding = 10;  // m
        constexpr float MinYVelocityForGliding = -8;     // m/s
        const auto& physics = GetWorld().Get<Physics>();
        if (physics.Raycast({GetPlayerPosition(), -Vec3::Up()}, MinFreeDistanceForGliding,
                            playerManager->GetGroundedLayerMask())) {
            return;
        }
        if (inAirFromJumper) {
            if (verticalSpeed <= 0) defaultUIController->ToggleParachuteButton(CanGlide());
        } else if (verticalSpeed < MinYVelocityForGliding) {
            HandOverTo(*fallPlayerActor);
        }
    }

    /// The hit before may have done that already.
    void GoLimp() {
        if (!IsStopped()) HandOverTo(*ragdollPlayerActor);
    }
    void OnPlayerCollisionEnter(int ownerID, int otherID, const Collision& collision) override {
        constexpr float DotResultForIgnoreCollision = 0.9f;  // he stands on it
        const auto& contact = collision.points.front();
        if (immuneToRagdollByCollision || Dot(contact.normal, Vec3::Up()) >= DotResultForIgnoreCollision) return;
        const Impact impact =
            IsEnoughForceForRagdoll(collision, Presenter().GetTransform().Pose().Forward(), KnockDown);
        if (!impact.knocksDown) return;
        playerManager->Hit(ownerID, otherID, impact.relativeSpeed, DamageType::Collision, contact.point,
                           collision.relativeVelocity.Normalized(), BodyPartType::Body);
        if (smartCarManager->IsContainsID(otherID)) {
            achievementManager->SendEvent(AchievementType::BeHitByCar, 1);
            soundManager->Play("Hit/Car/Light", GetPlayerPosition());
        }
        soundManager->Play("Hit/Melee/Body", GetPlayerPosition());
        GoLimp();
    }

    void PlayerHit(float, DamageType damageType, Vec3 hitPos, Vec3 hitDir) override {
        flinch.Play(Presenter().GetAnimator(), hasRangeWeapon, hitDir);
        hitDisplay.Show(damageType, hitPos, hitDir);
    }
    void PlayerExplode(Vec3 direction, DamageType damageType, float force, ForceMode forceMode) override {
        GoLimp();
        ragdollPlayerActor->PlayerExplode(direction, damageType, force, forceMode);
    }
    void PlayerDie() override { GoLimp(); }
    void PlayerStepOnJumper(Vec3 force) override {
        movementController->ApplyAdditionalJump(force);
        inAirFromJumper = true;
    }
    void SetRagdollImmune(bool immune) override { immuneToRagdollByCollision = immune; }

    /// Triggers tell of whom he comes to. He may have stood there already when he did something else.
    void LookRound() {
        constexpr float Radius = 0.3f, Height = 1.8f;  // m
        const Vec3 foot = GetPlayerPosition();
        const Capsule body{foot + Vec3::Up() * Radius, foot + Vec3::Up() * (Height - Radius), Radius};
        const Queries& physics = GetWorld().Get<Physics>();
        for (Collider* const each : physics.Overlap(body)) {
            if (each->IsTrigger()) OnPlayerTriggerEnter(*each);
        }
    }
    void OnPlayerTriggerEnter(Collider& col) override {
        auto* const source = FindComponent<ISourceWithID>(col.Owner());
        if (!source) return;
        fightController->SourceInFrontPlayer(*source);
        if (source->GetSourceOwnerType() == SourceOwnerType::Vehicle && offeredVehicle.IsUsable(source->GetID())) {
            offeredVehicle.Offer(source->GetID());
        }
    }
    void OnPlayerTriggerExit(Collider& col) override {
        auto* const source = FindComponent<ISourceWithID>(col.Owner());
        if (!source) return;
        fightController->SourceOutFrontPlayer(*source);
        if (source->GetSourceOwnerType() == SourceOwnerType::Vehicle) offeredVehicle.Left(source->GetID());
    }

    // What he holds.
    void OnWeaponChanged() {
        soundManager->Play("Weapon/ChooseGun", GetPlayerPosition());
        ApplyWeapon();
    }
    void ApplyWeapon() {
        const IWeapon* const weapon = inventoryManager->GetCurrentWeapon();
        if (!weapon) return;
        hasRangeWeapon = weapon->Values().weaponType != WeaponType::Melee;
        Presenter().GetAnimator().SetBool("HasWeapon", hasRangeWeapon);
        const WeaponInfo* const info = inventoryManager->GetCurrentWeaponInfo();
        hasSelfieStick = info && info->weaponAbility == WeaponAbilityType::SelfieStick;
        const auto* const gun = dynamic_cast<const IRangeWeapon*>(weapon);
        if (hasRangeWeapon && gun) {
            constexpr float DelayAimTime = 1.5f;  // s
            SetWeaponDelay(Max(2 * gun->Range().throwUpDelay, DelayAimTime));
            fightController->Release();  // the blow ends with the weapon that it was struck with
            fightController->SetWeapon(nullptr);
            ikController.SetRangeWeaponConfig(*gun);
        } else {
            fightController->SetWeapon(weapon);
            if (const auto* const melee = dynamic_cast<const MeleeWeaponInfo*>(info)) {
                fightController->SetMeleeFightMoveInfos(melee->meleeFightMoveInfos);
                fightController->SetKickSound(melee->kickSound);
            }
            SetWeaponDelay(0);
            ikController.SetIKWeight(0);
        }
    }
    void SetWeaponDelay(float delay) {
        movementController->SetWeaponDelay(delay);
        fightController->SetWeaponDelay(delay);
    }
    void OnShot(const PlayerShootEventParametrs& parametrs) {
        Presenter().GetAnimator().SetTrigger("Shoot");
        ikController.SetHitPosition(parametrs.HitPosition);
        ikController.PlayerShoot();
    }
    void OnReloadStarted() {
        Presenter().GetAnimator().SetTrigger("Recharge");
        ikController.PlayerRecharge();
        const auto* const gun = dynamic_cast<const RangeWeaponInfo*>(inventoryManager->GetCurrentWeaponInfo());
        if (gun) soundManager->Play(gun->rechargeSound, Presenter().GetTransform());
    }
    void OnReloadEnded() { Presenter().GetAnimator().ResetTrigger("Recharge"); }

    Vec3 GetPlayerVelocity() const override { return OwnBody().Velocity(); }
    bool IsOnGround() const override { return movementController->IsOnGround(); }
    bool IsCanShoot() const override { return !movementController->IsLandingState(); }
    bool IsCanRegenStamina() const override { return true; }
    bool IsSprinting() const override { return movementController->IsSprinting() && !playerManager->IsExhausted(); }
    bool IsAttacking() const override { return (IsOnGround() && aimInput) || fightController->IsProcessed(); }

    // Other modes that begin here.
    bool IsCanStartFly() const override { return !isInRopeState; }
    void StartFly() override { HandOverTo(*flyPlayerActor); }
    bool IsCanStartClimb() const override { return true; }
    void StartClimb(const WallClimbAbilityParametrs& parametrs) override {
        Stop();
        wallClimbPlayerActor->Play(parametrs);
    }
    void SetInRopeState(bool state) override { isInRopeState = state; }
    bool IsCanStartRopeShoot() const override { return IsOnGround(); }
    void StartRopeShoot(Vec3 target, Action<void()> onEnd) override {
        Stop();
        ropeFlyActor->Play(target + Vec3::Up(), std::move(onEnd));
        ropeFlyActor->ProcessFixedUpdate();
    }
    void LaunchMiniGame(bool (*isThatOne)(IMiniGameActor&), const IMiniGameSettings* settings) override {
        for (IMiniGameActor& actor : miniGameActors) {
            if (!isThatOne(actor)) continue;
            Stop();
            return actor.Play(settings);
        }
    }

    bool NeedProcessHealthBarByCameraFocus() const override { return true; }
    std::optional<int> IsHaveSpecificHealthBarTarget() const override {
        return fightController->IsProcessed() ? fightController->GetCurrentTarget() : std::nullopt;
    }
    bool NeedCheckHealthBarTargetVision() const override { return false; }
};

}  // namespace Vontra::Zan::Mission::Player
