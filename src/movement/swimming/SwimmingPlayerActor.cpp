#include <cmath>
#include <optional>

#include "combat/camera/behaviour/CameraBehaviourNames.h"
#include "core/Manager.h"
#include "engine/animation/Animator.h"
#include "engine/math/Scalar.h"
#include "engine/objects/World.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "movement/fly/IFlyPlayerActor.h"
#include "movement/swimming/ISwimmingPlayerActor.h"
#include "movement/swimming/SwimingController.h"
#include "movement/swimming/WaterExitPointFinder.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "player/actors/MovingPlayerActor.h"
#include "player/presenters/ComplexPlayerPresenter.h"
#include "services/achievements/IAchievementManager.h"
#include "services/stats/IStatsManager.h"
#include "services/stats/StatTypes.h"
#include "ui/hud/IDefaultView.h"

namespace Vontra::Zan::Mission::Actor::SwimmingActor {

class SwimmingPlayerActor final : public MovingPlayerActor,
                                  public virtual ISwimmingPlayerActor,
                                  public virtual IPostResolved,
                                  public IAvailableToFlyActor {
    COMPONENT()
    AnimatorController FIELD(animatorController);
    Asset<PhysicsMaterial> FIELD(highFrictionMaterial);
    Asset<PhysicsMaterial> FIELD(zeroFrictionMaterial);
    LayerMask FIELD(exitLayerMask);
    // Of the climb out of the water: what of him comes to the edge when, in shares of the movement.
    HumanBone FIELD(avatarTarget, HumanBone::RightFoot);
    float FIELD(startNormalizedTime, 0.2f, nullptr, {0, 1});
    float FIELD(targetNormalizedTime, 0.84f, nullptr, {0, 1});
    float FIELD(jumpFromWaterTimeTime, 1.2f, "s");
    float FIELD(zeroStaminaDamage, 5, "1/s");

    Inject<IDefaultPlayerActor> defaultPlayerActor;
    Inject<IFlyPlayerActor> flyPlayerActor;
    Inject<IStatsManager> statsManager;
    Inject<IVFXManager> vfxManager;
    Inject<IAchievementManager> achievementManager;
    Inject<IDefaultView> defaultView;

    SwimingController controller;
    std::optional<WaterExitPointFinder> exitPointFinder;
    float diveInput = 0;
    bool sprintInput = false;
    WaterInteraction water;         // where he is
    std::optional<Vec3> exitPoint;  // that he could climb on to
    Vec3 lastPosition;
    int swimSoundID = ISoundManager::NoPlayback;
    SimpleDirectedVFXParameters hitVFXParams{VisualEffectType::HitBlood};
    SimpleDirectedVFXParameters swimVFXParameters{VisualEffectType::SwimWaterEffect};

    void PostResolved() override { exitPointFinder.emplace(GetWorld().Get<Physics>(), exitLayerMask); }

    void Play() override {
        diveInput = 0;
        sprintInput = false;
        auto& presenter = playerManager->ChangePlayerPresenter<ComplexPlayerPresenter>();
        playerPresenter = &presenter;
        presenter.SetAnimatorController(animatorController);
        presenter.ShowWeapon(false);
        cameraManager->SetMode(CameraBehaviourNames::SwimmingCameraName);
        cameraManager->SetFollowTarget(&presenter.GetCameraTarget(), false);
        OwnBody().SetGravity(false);
        OwnBody().SetFrozenAxes(Body::TurnX | Body::TurnY | Body::TurnZ);
        presenter.GetMainCollider()->SetMaterial(zeroFrictionMaterial);
        controller.Init(OwnBody(), presenter.GetAnimator(), waterManager->GetWorldOceanLevel(), HasPlunged());
        ObeyStick();
        Obey(InputType::Dive, On<&SwimmingPlayerActor::OnDive>(this));
        Obey(InputType::Sprint, On<&SwimmingPlayerActor::OnSprint>(this), LastInput::Told);
        Obey(InputType::Jump, On<&SwimmingPlayerActor::OnJump>(this));
        Obey(InputType::Jetpack, On<&SwimmingPlayerActor::OnJetpack>(this));
        defaultView->Open();
        defaultView->ChangeRightContollPanel(RightControllPanelType::Swimming);
        defaultView->ToggleCrosshair(false);
        defaultView->ToggleJumpInWaterButton(false);
        exitPoint.reset();
        subscriptions.Listen<StatsRecalculateEvent>(*statsManager, On<&SwimmingPlayerActor::ReadSkills>(this));
        ReadSkills();
        swimSoundID = soundManager->Play("Player/Swim", presenter.GetTransform());
        lastPosition = GetPlayerPosition();
        BecomeCurrent();
    }
    void Stop() override {
        if (!EndMode()) return;
        vfxManager->StopEffect(swimVFXParameters);
        controller.DeInit();
        playerPresenter->ShowWeapon(true);
        OwnBody().SetGravity(true);
        playerPresenter->GetMainCollider()->SetMaterial(highFrictionMaterial);
        defaultView->ToggleJumpInWaterButton(false);
        defaultView->ToggleJetpackButton(false);
        soundManager->Stop(std::exchange(swimSoundID, ISoundManager::NoPlayback));
    }
    /// Whoever leaves a car on the bottom hasn't.
    bool HasPlunged() const {
        constexpr float DeepestPlunge = 1;  // m below a swimmer, by the fastest fall
        return !waterManager->GetWaterInteraction(GetPlayerPosition() + Vec3(0, DeepestPlunge, 0)).IsDeep();
    }
    void ReadSkills() {
        controller.SetAdditionalSpeed(statsManager->GetStatValue(StatTypes::SwimmingSpeed));
        defaultView->ToggleJetpackButton(CanFly());
    }
    bool CanFly() const { return statsManager->GetStatValue(StatTypes::AbilityFly) > 0; }

    void OnDive(float value) { diveInput = value; }
    void OnSprint(float value) { sprintInput = value == 1; }
    void OnJump(float value) {
        if (value != 1 || controller.IsJumping() || !exitPoint) return;
        constexpr Vec3 AnkleHeight(0, 0.08f, 0);  // m
        controller.Jump({.part = avatarTarget,
                         .position = *std::exchange(exitPoint, {}) + AnkleHeight,
                         .from = startNormalizedTime,
                         .to = targetNormalizedTime},
                        jumpFromWaterTimeTime);
    }
    void OnJetpack(float value) {
        if (value >= 1 && CanFly()) StartFly();
    }

    void ProcessUpdate() override {
        const float delta = GetTime().Delta();
        const Vec3 place = GetPlayerPosition();
        SwimMovementInput input;
        input.ForwardInput = sprintInput ? 1 : keyInput.y;
        input.SideInput = keyInput.x;
        input.SprintInput = sprintInput;
        input.DiveInput = diveInput;
        input.LookDirection = LookDirection();
        input.IsDeepAbove = waterManager->GetWaterInteraction(place + Vec3(0, delta, 0)).IsDeep();
        controller.MoveProcess(input, water.type, delta);
        defaultView->ToggleJumpInWaterButton(exitPoint.has_value());
        achievementManager->SendEvent(AchievementType::Swimming, Distance(std::exchange(lastPosition, place), place));
        if (controller.IsJumping()) return;
        ProcessWater();
        soundManager->SetPitch(swimSoundID, Clamp(2 * Max(input.ForwardInput, input.SideInput), 0.9f, 1.1f));
    }
    void ProcessWater() {
        constexpr float SwimmingEffectHeightOffset = 0.02f;  // m
        const Vec3 place = GetPlayerPosition();
        water = waterManager->GetWaterInteraction(place);
        const bool isAfloat = water.type == WaterInteractionType::Swiming;
        const bool isUnderwater = water.type == WaterInteractionType::Underwater;
        cameraManager->SetConfig(isUnderwater ? ThirdPersonConfigType::SwimUnderwater
                                              : ThirdPersonConfigType::SwimAfloat);
        if (isAfloat) {
            swimVFXParameters.Set({place.x, water.waterHeight + SwimmingEffectHeightOffset, place.z}, Vec3::Forward());
            vfxManager->PlayEffect(swimVFXParameters);
        } else {
            vfxManager->StopEffect(swimVFXParameters);
        }
        const bool isAshore =
            water.type == WaterInteractionType::None ||
            (water.type == WaterInteractionType::Walking && place.y > water.waterHeight - waterManager->GetOutOffset());
        if (isAshore) return HandOverTo(*defaultPlayerActor);
        exitPoint = isAfloat ? exitPointFinder->CheckExitOverWater(BodyPose(), water.waterHeight) : std::nullopt;
    }

    void ProcessFixedUpdate() override {
        const bool isUnderwater = water.type == WaterInteractionType::Underwater;
        if (sprintInput && !isUnderwater) {
            if (Exert(StaminaActionType::FastSwimming)) return;
            sprintInput = false;
        }
        if (Exert(StaminaActionType::Swimming)) return;
        playerManager->Hit(playerManager->GetPlayerID(), -1, zeroStaminaDamage * Time::Step, DamageType::Water, {}, {},
                           BodyPartType::Body);
    }
    bool Exert(StaminaActionType action) {
        const bool isEnough = playerManager->IsEnoughStaminaForAction(action);
        if (isEnough) playerManager->ConfirmStaminaAction(action);
        return isEnough;
    }

    void PlayerHit(float, DamageType damageType, Vec3 hitPos, Vec3 hitDir) override {
        if (damageType != DamageType::Bullet) return;
        hitVFXParams.Set(hitPos, -hitDir);
        vfxManager->PlayEffect(hitVFXParams);
    }
    void PlayerExplode(Vec3, DamageType, float, ForceMode) override {}
    void PlayerStepOnJumper(Vec3 force) override { OwnBody().AddForce(force, ForceMode::VelocityChange); }

    Vec3 GetNPCTargetOffset() const override { return {}; }
    bool IsCanRegenStamina() const override { return false; }

    bool IsCanStartFly() const override {
        return water.type == WaterInteractionType::Walking || water.type == WaterInteractionType::Swiming;
    }
    void StartFly() override {
        constexpr float AdditionalUpHeightOnStartFly = 0.2f;  // m
        BodyPose().SetPosition(GetPlayerPosition() + BodyPose().Up() * AdditionalUpHeightOnStartFly);
        HandOverTo(*flyPlayerActor);
    }
};

}  // namespace Vontra::Zan::Mission::Actor::SwimmingActor
