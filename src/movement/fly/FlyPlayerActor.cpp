#include "combat/camera/behaviour/CameraBehaviourNames.h"
#include "core/Manager.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Collision.h"
#include "movement/fly/FlyPlayerMovementController.h"
#include "movement/fly/IFlyPlayerActor.h"
#include "movement/fly/WornJetpack.h"
#include "movement/swimming/ISwimmingPlayerActor.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "player/actors/MovingPlayerActor.h"
#include "player/actors/PlayerActorUtils.h"
#include "player/humanoid/ImpactTest.h"
#include "player/presenters/ComplexPlayerPresenter.h"
#include "services/stats/IStatsManager.h"
#include "services/stats/StatTypes.h"
#include "traffic/cars/ITrafficManager.h"
#include "traffic/smartcars/ISmartCarManager.h"
#include "ui/hud/IDefaultView.h"
#include "vehicles/special/ISpecialVehicleManager.h"

namespace Vontra::Zan::Mission::Actor::FlyActor {

class FlyPlayerActor final : public MovingPlayerActor, public virtual IFlyPlayerActor {
    COMPONENT()
    AnimatorController FIELD(animatorController);
    FlyParametrs FIELD(flyParametrs);
    Template FIELD(spareJetpack);  ///< for who can fly without having bought one

    Inject<IDefaultPlayerActor> defaultPlayerActor;
    Inject<ISwimmingPlayerActor> swimmingPlayerActor;
    Inject<IDefaultView> defaultView;
    Inject<IStatsManager> statsManager;
    Inject<ITrafficManager> trafficManager;
    Inject<ISmartCarManager> smartCarManager;
    Inject<ISpecialVehicleManager> specialVehicleManager;

    FlyPlayerMovementController movementController;
    WornJetpack jetpack;
    bool sprintInput = false;
    CollisionDetection oldCollisionDetectionMode{};

    void Play() override {
        auto& presenter = playerManager->ChangePlayerPresenter<ComplexPlayerPresenter>();
        playerPresenter = &presenter;
        presenter.SetAnimatorController(animatorController);
        presenter.GetAnimator().rootMotion = false;
        presenter.ShowWeapon(false);
        OwnBody().SetGravity(false);
        OwnBody().SetFrozenAxes(Body::TurnX | Body::TurnY | Body::TurnZ);
        oldCollisionDetectionMode = OwnBody().Detection();
        OwnBody().SetDetection(CollisionDetection::Continuous);
        PlayerActorUtils::LieOnAir(presenter, true);
        movementController.Init(OwnBody(), presenter.GetAnimator());
        cameraManager->SetMode(CameraBehaviourNames::ThirdPersonCameraName, ThirdPersonConfigType::Fly);
        defaultView->Open();
        defaultView->ToggleCrosshair(false);
        defaultView->ChangeRightContollPanel(RightControllPanelType::Fly);
        defaultView->ToggleJetpackButton(true);
        ObeyStick();
        Obey(InputType::Sprint, On<&FlyPlayerActor::OnSprint>(this), LastInput::Told);
        Obey(InputType::Jetpack, On<&FlyPlayerActor::OnJetpack>(this));
        subscriptions.Listen<StatsRecalculateEvent>(*statsManager, On<&FlyPlayerActor::OnStats>(this));
        OnRedressFinished();
        BecomeCurrent();
    }
    void Stop() override {
        if (!EndMode()) return;
        jetpack.TakeOff();
        playerPresenter->ShowWeapon(true);
        OwnBody().SetGravity(true);
        OwnBody().SetDetection(oldCollisionDetectionMode);
        PlayerActorUtils::LieOnAir(*playerPresenter, false);
        defaultView->ToggleJetpackButton(false);
    }
    void StopFly() override { HandOverTo(*defaultPlayerActor); }

    void OnSprint(float value) { sprintInput = value > 0; }
    void OnJetpack(float value) {
        if (value >= 1) StopFly();
    }
    void OnStats() {
        if (statsManager->GetStatValue(StatTypes::AbilityFly) == 0) StopFly();
    }
    /// New clothes have taken it off.
    void OnRedressFinished() override { jetpack.PutOn(playerPresenter->GetModelHelper(), spareJetpack); }

    void ProcessFixedUpdate() override {
        constexpr float UsualThrust = 1, SprintThrust = 1.35f, HoverThrust = 0.85f;  // the pitch of its sound
        movementController.MoveProcess({keyInput.y, keyInput.x, sprintInput, LookDirection()}, flyParametrs,
                                       *playerManager);
        jetpack.SetThrust(sprintInput ? SprintThrust : keyInput == Vec2() ? HoverThrust : UsualThrust);
        if (waterManager->GetWaterInteraction(GetPlayerPosition()).IsDeep()) HandOverTo(*swimmingPlayerActor);
    }

    void OnPlayerCollisionEnter(int ownerID, int otherID, const Collision& collision) override {
        const Impact impact = IsEnoughForceForRagdoll(collision, BodyPose().Forward(), KnockDown);
        const bool isVehicle = trafficManager->IsContainsID(otherID) || smartCarManager->IsContainsID(otherID) ||
                               specialVehicleManager->IsContainsID(otherID);
        if (!impact.knocksDown && !isVehicle) return;
        HurtBy(ownerID, otherID, collision, impact);
        GoLimp();
    }

    Vec3 GetNPCTargetOffset() const override { return BodyPose().Up(); }
    void PlayerStepOnJumper(Vec3) override {}
    bool TeleportPlayer(Vec3 pos, Quat rot, bool isForceTeleport) override {
        StopFly();
        return defaultPlayerActor->TeleportPlayer(pos, rot, isForceTeleport);
    }
};

}  // namespace Vontra::Zan::Mission::Actor::FlyActor
