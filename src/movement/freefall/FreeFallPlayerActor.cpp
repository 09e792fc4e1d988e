#include <cmath>
#include <optional>

#include "combat/camera/behaviour/CameraBehaviourNames.h"
#include "core/Manager.h"
#include "engine/animation/Animator.h"
#include "engine/math/Scalar.h"
#include "engine/objects/World.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Collision.h"
#include "engine/physics/Physics.h"
#include "movement/fly/IFlyPlayerActor.h"
#include "movement/freefall/FreeFallMovementController.h"
#include "movement/freefall/IFreeFallPlayerActor.h"
#include "movement/impactlanding/IImpactLandingPlayerActor.h"
#include "movement/parachute/IParachutePlayerActor.h"
#include "movement/swimming/ISwimmingPlayerActor.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "player/actors/MovingPlayerActor.h"
#include "player/presenters/ComplexPlayerPresenter.h"
#include "player/presenters/PlayerModelHelper.h"
#include "services/achievements/IAchievementManager.h"
#include "services/stats/IStatsManager.h"
#include "services/stats/StatTypes.h"
#include "ui/hud/ICommonGameUIController.h"
#include "ui/hud/IDefaultView.h"

namespace Vontra::Zan::Mission::Actor::FreeFallActor {

class FreeFallPlayerActor final : public MovingPlayerActor,
                                  public virtual IFreeFallPlayerActor,
                                  public virtual IPostResolved,
                                  public IAvailableToFlyActor {
    COMPONENT()
    AnimatorController FIELD(animatorController);

    Inject<IStatsManager> statsManager;
    Inject<IAchievementManager> achievementManager;
    Inject<IDefaultView> defaultView;
    Inject<ICommonGameUIController> commonGameUIController;
    Inject<IParachutePlayerActor> parachutePlayerActor;
    Inject<ISwimmingPlayerActor> swimmingPlayerActor;
    Inject<IDefaultPlayerActor> defaultPlayerActor;
    Inject<IFlyPlayerActor> flyPlayerActor;
    Inject<IImpactLandingPlayerActor> impactLandingPlayerActor;

    std::optional<FreeFallMovementController> controller;
    CollisionDetection oldCollisionDetectionMode{};
    Vec3 lastPosition;
    int windSoundID = ISoundManager::NoPlayback;

    const TypeList* PostResolveDependency() const override { return Dependencies<IPlayerManager>(); }
    void PostResolved() override {
        controller.emplace(GetWorld().Get<Physics>(), playerManager->GetGroundedLayerMask());
    }

    void Play() override {
        auto& presenter = playerManager->ChangePlayerPresenter<ComplexPlayerPresenter>();
        playerPresenter = &presenter;
        presenter.SetAnimatorController(animatorController);
        Animator& animator = presenter.GetAnimator();
        animator.rootMotion = false;
        animator.SetTrigger("StartFreeFall");
        presenter.ShowWeapon(false);
        SwitchHipsCollider(true);
        OwnBody().SetFrozenAxes(Body::TurnX | Body::TurnY | Body::TurnZ);
        oldCollisionDetectionMode = OwnBody().Detection();
        OwnBody().SetDetection(CollisionDetection::Continuous);
        controller->Init(OwnBody(), animator);
        cameraManager->SetMode(CameraBehaviourNames::ThirdPersonCameraName);
        defaultView->ChangeRightContollPanel(RightControllPanelType::Ragdoll);
        ObeyStick();
        Obey(InputType::Parachute, On<&FreeFallPlayerActor::OnParachute>(this));
        Obey(InputType::Jetpack, On<&FreeFallPlayerActor::OnJetpack>(this));
        subscriptions.Listen<StatsRecalculateEvent>(*statsManager, On<&FreeFallPlayerActor::ShowButtons>(this));
        ShowButtons();
        windSoundID = soundManager->Play("Player/Wind", presenter.GetTransform());
        lastPosition = GetPlayerPosition();
        BecomeCurrent();
    }
    void Stop() override {
        if (!EndMode()) return;
        OwnBody().SetDetection(oldCollisionDetectionMode);
        SwitchHipsCollider(false);
        controller->DeInit();
        playerPresenter->GetAnimator().ResetTrigger("StartFreeFall");
        playerPresenter->ShowWeapon(true);
        soundManager->Stop(std::exchange(windSoundID, ISoundManager::NoPlayback));
        defaultView->ToggleParachuteButton(false);
        defaultView->ToggleJetpackButton(false);
    }
    /// Of a body that lies on the air.
    void SwitchHipsCollider(bool isOn) const {
        Collider* const collider = playerPresenter->GetModelHelper().GetHipsOrientedCollider();
        if (collider) collider->SetEnabled(isOn);
    }

    bool CanGlide() const {
        constexpr float MinGlideStatValueToParachute = 0.5f;
        return statsManager->GetStatValue(StatTypes::AbilityGlide) >= MinGlideStatValueToParachute;
    }
    bool CanFly() const { return statsManager->GetStatValue(StatTypes::AbilityFly) > 0; }
    void ShowButtons() {
        defaultView->ToggleParachuteButton(CanGlide());
        defaultView->ToggleJetpackButton(CanFly());
    }
    void OnParachute(float) {
        if (CanGlide()) HandOverAtSpeedTo(*parachutePlayerActor);
    }
    void OnJetpack(float value) {
        if (value >= 1 && CanFly()) StartFly();
    }

    void ProcessUpdate() override {
        constexpr float LoudestSpeed = 25;  // m/s
        const float speed = GetPlayerVelocity().Length();
        commonGameUIController->RefreshAirEffect(speed);
        const float share = Clamp01(speed / LoudestSpeed);
        soundManager->SetParams(windSoundID, share, 0.7f + 0.6f * share);
    }
    void ProcessFixedUpdate() override {
        const float verticalSpeed = GetPlayerVelocity().y;
        cameraManager->SetConfig(ThirdPersonConfigType::Default);
        controller->MoveProcess({keyInput.y, keyInput.x, LookDirection()});
        if (controller->IsOnGround()) OnLanding(verticalSpeed);
        const Vec3 position = playerManager->GetPlayerPosition();
        achievementManager->SendEvent(AchievementType::FreeFall, std::abs(lastPosition.y - position.y));
        lastPosition = position;
        if (!IsStopped() && waterManager->GetWaterInteraction(position).IsDeep()) HandOverTo(*swimmingPlayerActor);
    }

    void OnLanding(float verticalSpeed) {
        LieOnFloor();
        constexpr float LandingDamagePercentForSpeed = 0.02f;  // of his health, for each m/s
        Crash(std::abs(verticalSpeed * LandingDamagePercentForSpeed * playerManager->GetPlayerMaxHP()));
    }
    /// So fast, he has come a little into it.
    void LieOnFloor() const {
        constexpr float DeepestStep = 1;  // m
        const Vec3 above = BodyPose().Position() + Vec3(0, DeepestStep, 0);
        const auto floor = GetWorld().Get<Physics>().Raycast(
            {above, -Vec3::Up()}, 2 * DeepestStep, {playerManager->GetGroundedLayerMask(), Triggers::Ignored});
        if (floor) BodyPose().SetPosition(floor->point);
    }
    void Crash(float damage) {
        soundManager->Play("Hit/Melee/Body", GetPlayerPosition());
        HurtHimself(damage);
        GoLimp();
    }
    void OnPlayerCollisionEnter(int, int, const Collision& collision) override {
        constexpr float DotResultForIgnoreCollision = 0.9f;  // it is below him
        constexpr float MinVelocityToRagdoll = 15;           // m/s
        const float speed = collision.relativeVelocity.Length();
        if (Dot(collision.points.front().normal, Vec3::Up()) >= DotResultForIgnoreCollision) {
            OnLanding(collision.relativeVelocity.y);
        } else if (speed >= MinVelocityToRagdoll) {
            Crash(2 * speed);
        }
    }

    void PlayerStepOnJumper(Vec3 force) override {
        HandOverTo(*defaultPlayerActor);
        defaultPlayerActor->PlayerStepOnJumper(force);
    }
    bool TeleportPlayer(Vec3 pos, Quat rot, bool isForceTeleport) override {
        HandOverTo(*defaultPlayerActor);
        return defaultPlayerActor->TeleportPlayer(pos, rot, isForceTeleport);
    }

    bool IsCanStartFly() const override { return true; }
    void StartFly() override { HandOverTo(*flyPlayerActor); }
    void StartImpactLanding() override { HandOverAtSpeedTo(*impactLandingPlayerActor); }
};

}  // namespace Vontra::Zan::Mission::Actor::FreeFallActor
