#include <optional>

#include "combat/camera/behaviour/CameraBehaviourNames.h"
#include "combat/universaldialing/ISourceWithID.h"
#include "core/Manager.h"
#include "engine/animation/Animator.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/physics/Physics.h"
#include "movement/skateboard/ISkateBoardPlayerActor.h"
#include "movement/skateboard/SkateBoardInfo.h"
#include "movement/skateboard/SkateBoardMovementController.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "player/actors/MovingPlayerActor.h"
#include "player/presenters/ComplexPlayerPresenter.h"
#include "player/presenters/PlayerModelHelper.h"
#include "player/slots/ISlotsManager.h"
#include "services/stats/IStatsManager.h"
#include "services/stats/StatTypes.h"
#include "ui/hud/skateboard/ISkateboardUIController.h"
#include "ui/hud/skateboard/ISkateboardView.h"
#include "vehicles/driving/OfferedVehicle.h"

namespace Vontra::Zan::Mission::Actor::SkateBoardActor {

class SkateBoardPlayerActor final : public MovingPlayerActor,
                                    public virtual ISkateBoardPlayerActor,
                                    public virtual IPostResolved {
    COMPONENT()
    AnimatorController FIELD(animatorController);
    Asset<PhysicsMaterial> FIELD(skateBoardFrictionMaterial);
    Asset<PhysicsMaterial> FIELD(highFrictionMaterial);

    Inject<ISlotsManager> slotsManager;
    Inject<IStatsManager> statsManager;
    Inject<IDefaultPlayerActor> defaultPlayerActor;
    Inject<ISkateboardView> skateboardView;
    Inject<ISkateboardUIController> skateboardUIController;

    std::optional<SkateBoardMovementController> controller;
    OfferedVehicle offeredVehicle;  // where he goes once he is off the board
    Ref<Animator> skateBoardAnimator;
    bool jumpInput = false;
    bool inAirFromJumper = false;
    bool isUnEquipping = false;  // he is getting off
    int rideSoundID = ISoundManager::NoPlayback;

    const TypeList* PostResolveDependency() const override { return Dependencies<IPlayerManager>(); }
    void PostResolved() override {
        controller.emplace(GetWorld().Get<Physics>(), playerManager->GetGroundedLayerMask(), skateBoardFrictionMaterial,
                           highFrictionMaterial);
    }

    void Play() override {
        if (!WornBoard() || !CanEquip()) return defaultPlayerActor->Play();
        jumpInput = inAirFromJumper = isUnEquipping = false;
        auto& presenter = playerManager->ChangePlayerPresenter<ComplexPlayerPresenter>();
        playerPresenter = &presenter;
        presenter.SetAnimatorController(animatorController);
        presenter.GetAnimator().rootMotion = false;
        presenter.ShowWeapon(false);
        OwnBody().SetFrozenAxes(Body::TurnX | Body::TurnY | Body::TurnZ);
        cameraManager->SetMode(CameraBehaviourNames::ScateboardCameraName);
        FitCamera();
        skateboardView->Open();
        offeredVehicle.Forget();
        ShowInteractButton(InteractButtonType::SkateBoard);
        TakeBoard("Equip");
        controller->Init(OwnBody(), *presenter.GetMainCollider(), presenter.GetAnimator(),
                         statsManager->GetStatValue(StatTypes::AbilitySkateBoarding));
        rideSoundID = soundManager->Play("SkateBoard/Ride", presenter.GetTransform());
        soundManager->SetVolume(rideSoundID, 0);
        ObeyStick();
        Obey(InputType::Interact, On<&SkateBoardPlayerActor::OnInteract>(this));
        Obey(InputType::Jump, On<&SkateBoardPlayerActor::OnJump>(this));
        BecomeCurrent();
    }
    void Stop() override {
        if (!EndMode()) return;
        if (!isUnEquipping) PutBoardAway();
        controller->DeInit();
        soundManager->Stop(std::exchange(rideSoundID, ISoundManager::NoPlayback));
        playerPresenter->ShowWeapon(true);
        skateboardUIController->ToggleInteractButton(false);
    }

    /// Not on steep ground, nor in the air.
    bool CanEquip() const {
        constexpr float RayStart = 0.1f, MaxDistanceToGround = 5;  // m
        const Transform& pose = playerManager->GetCurrentPlayerPresenter().GetTransform().Pose();
        const auto ground = GetWorld().Get<Physics>().Raycast(
            {pose.Position() + Vec3(0, RayStart, 0), -Vec3::Up()}, MaxDistanceToGround,
            {playerManager->GetGroundedLayerMask(), Triggers::Ignored});
        return ground && SkateBoardMovementController::IsSteady(ground->normal, pose, 1);
    }
    const SkateBoardInfo* WornBoard() const {
        return dynamic_cast<const SkateBoardInfo*>(slotsManager->GetClothInSlot(ClothesSlot::SkateBoardChest));
    }

    // The board goes from his back to his feet, and back.
    void TakeBoard(const char* trigger) {
        const Object* const back = Place(ClothesSlot::SkateBoardChest);
        skateBoardAnimator = back ? FindComponentBelow<Animator>(*back, Inactive::Included) : nullptr;
        if (!skateBoardAnimator) return;
        skateBoardAnimator->SetController(WornBoard()->animatorController);
        MoveBoard(ClothesSlot::SkateBoardFoot, trigger);
    }
    void PutBoardAway() {
        isUnEquipping = true;
        MoveBoard(ClothesSlot::SkateBoardChest, "UnEquip");
    }
    void MoveBoard(ClothesSlot slot, const char* trigger) const {
        if (!skateBoardAnimator) return;
        skateBoardAnimator->Owner().SetParent(Place(slot), Keep::LocalPose);
        skateBoardAnimator->SetTrigger(trigger);
    }
    Object* Place(ClothesSlot slot) const { return playerPresenter->GetModelHelper().GetPlaceholder(slot); }
    /// He may wear another board now, or none.
    void OnRedressFinished() override {
        if (!WornBoard()) {
            isUnEquipping = true;
            return HandOverTo(*defaultPlayerActor);
        }
        if (!isUnEquipping) TakeBoard("FastEquip");
    }

    void OnJump(float value) { jumpInput = value == 1; }
    void OnInteract(float value) {
        if (value != 1 || !IsOnGround()) return;
        if (!offeredVehicle.IsUsableFrom(GetPlayerPosition())) offeredVehicle.Forget();
        GetOff();
    }
    void GetOff() {
        if (isUnEquipping) return;
        OwnBody().SetGravity(false);
        OwnBody().SetVelocity({});
        soundManager->SetVolume(rideSoundID, 0);
        BodyPose().SetRotation(Quat::Euler(0, BodyPose().Rotation().EulerAngles().y, 0));
        Animator& animator = playerPresenter->GetAnimator();
        animator.ResetTrigger("IsPushing");  // or he is on the board again, and never off it
        animator.ResetTrigger("Jump");
        animator.SetTrigger("UnEquip");
        PutBoardAway();
    }
    void ProcessUpdate() override {
        const bool canGetIn = offeredVehicle.IsUsableFrom(GetPlayerPosition());
        ShowInteractButton(canGetIn ? InteractButtonType::Car : InteractButtonType::SkateBoard);
        if (!isUnEquipping || playerPresenter->GetAnimator().State().tag != "Stop") return;
        if (canGetIn) offeredVehicle.GetIn(false, [this] { Stop(); });
        if (!IsStopped()) HandOverTo(*defaultPlayerActor);
    }

    void ProcessFixedUpdate() override {
        if (isUnEquipping || !controller->CanMove()) return GetOff();
        const bool wasOnGround = IsOnGround();
        const float verticalSpeed = GetPlayerVelocity().y;
        controller->MoveProcess({keyInput.y, keyInput.x, LookDirection(), jumpInput, inAirFromJumper});
        MakeNoise(wasOnGround, verticalSpeed);
        if (!wasOnGround && IsOnGround() && !std::exchange(inAirFromJumper, false)) OnLanding(verticalSpeed);
        if (!IsStopped() && waterManager->IsInWater(GetPlayerPosition())) HandOverTo(*defaultPlayerActor);
    }
    /// Wheels roll, and the board clacks when it leaves the ground and when it comes down.
    void MakeNoise(bool wasOnGround, float speedBefore) const {
        constexpr float LoudestSpeed = 9, SoftestClack = 2;  // m/s
        const float share = IsOnGround() ? Clamp01(GetPlayerVelocity().Length() / LoudestSpeed) : 0;
        soundManager->SetParams(rideSoundID, share, 0.7f + 0.5f * share);
        const float thrust = wasOnGround ? GetPlayerVelocity().y : -speedBefore;
        if (wasOnGround != IsOnGround() && thrust > SoftestClack)
            soundManager->Play("SkateBoard/Clack", GetPlayerPosition());
    }
    void OnLanding(float verticalSpeed) {
        constexpr float MinVelocityToHardLanding = -15;  // m/s
        constexpr float DamageCoefficient = 2;
        if (verticalSpeed >= MinVelocityToHardLanding) return;
        HurtHimself(-verticalSpeed * DamageCoefficient);
        GoLimp();
    }
    void OnPlayerCollisionEnter(int ownerID, int otherID, const Collision& collision) override {
        FallWhenHit(ownerID, otherID, collision);
    }
    void PlayerStepOnJumper(Vec3 force) override {
        controller->ApplyAdditionalJump(force);
        inAirFromJumper = true;
    }

    // A car beside him
    void OnPlayerTriggerEnter(Collider& col) override {
        auto* const source = FindComponent<ISourceWithID>(col.Owner());
        if (!source || source->GetSourceOwnerType() != SourceOwnerType::Vehicle) return;
        if (!offeredVehicle.IsUsable(source->GetID())) return;
        offeredVehicle.Offer(source->GetID());
    }
    void OnPlayerTriggerExit(Collider& col) override {
        auto* const source = FindComponent<ISourceWithID>(col.Owner());
        if (source && source->GetSourceOwnerType() == SourceOwnerType::Vehicle) offeredVehicle.Left(source->GetID());
    }
    void ShowInteractButton(InteractButtonType type) {
        skateboardUIController->ChangeInteractButtonType(type);
        skateboardUIController->ToggleInteractButton(true);
    }

    bool IsOnGround() const override { return controller->IsOnGround(); }
    bool TeleportPlayer(Vec3 pos, Quat rot, bool isForceTeleport) override {
        HandOverTo(*defaultPlayerActor);
        return defaultPlayerActor->TeleportPlayer(pos, rot, isForceTeleport);
    }
};

}  // namespace Vontra::Zan::Mission::Actor::SkateBoardActor
