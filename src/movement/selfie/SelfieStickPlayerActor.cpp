#include "combat/camera/behaviour/CameraBehaviourNames.h"
#include "core/Manager.h"
#include "engine/animation/Animator.h"
#include "engine/math/Scalar.h"
#include "movement/selfie/ISelfieStickPlayerActor.h"
#include "movement/selfie/ScreenshotHelper.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "player/actors/MovingPlayerActor.h"
#include "player/humanoid/Steering.h"
#include "services/timescale/ITimeScaleManager.h"
#include "ui/hud/ICommonGameUIController.h"
#include "ui/hud/IDefaultView.h"
#include "ui/hud/selfie/ISelfieStickUIController.h"

namespace Vontra::Zan::Mission::Actor::SelfieStickActor {

/// The player holds up a stick with a camera, turns on the spot and takes pictures.
class SelfieStickPlayerActor final : public MovingPlayerActor,
                                     public virtual ISelfieStickPlayerActor,
                                     public virtual IPostResolved,
                                     public ITimeScaleChanger {
    COMPONENT()
    AnimatorController FIELD(animatorController);
    float FIELD(rotateSpeed, 90, "degrees/s");
    float FIELD(activateDelay, 0.25f, "s");  ///< until the stick is up
    float FIELD(rotateSmoothFadeSpeed, 5, "1/s");

    Inject<IDefaultPlayerActor> defaultPlayerActor;
    Inject<ITimeScaleManager> timeScaleManager;
    Inject<ICommonGameUIController> commonGameUIController;
    Inject<ISelfieStickUIController> selfieStickUIController;
    Inject<IDefaultView> defaultView;

    ScreenshotHelper screenshotHelper;
    float activateTimer = 0;  // s
    bool activated = false;
    float turnInput = 0, rotateAngle = 0;
    bool screening = false;  // a picture is being taken
    float screenTimer = 0;   // s

    void PostResolved() override {}

    void Play() override {
        commonGameUIController->CloseView();
        playerPresenter = &playerManager->GetCurrentPlayerPresenter();
        playerPresenter->SetAnimatorController(animatorController);
        playerPresenter->GetAnimator().rootMotion = true;  // his clip stands still
        Obey(InputType::SelfieStick, On<&SelfieStickPlayerActor::OnSelfieStick>(this));
        Obey(InputType::DoSelfie, On<&SelfieStickPlayerActor::OnDoSelfie>(this));
        Obey(InputType::Horizontal, On<&SelfieStickPlayerActor::OnTurn>(this));
        turnInput = rotateAngle = 0;
        screening = activated = false;
        activateTimer = activateDelay;
        BecomeCurrent();
    }
    void Stop() override {
        if (!EndMode()) return;
        EndPicture();
        selfieStickUIController->CloseView();
        commonGameUIController->OpenView();
    }

    void OnSelfieStick(float) { HandOverTo(*defaultPlayerActor); }
    void OnTurn(float value) { turnInput = WithDeadZone(value); }
    void OnDoSelfie(float) {
        constexpr float ScreenTime = 0.75f;  // s
        if (std::exchange(screening, true)) return;
        screenTimer = ScreenTime;
        timeScaleManager->Pause(*this);
        selfieStickUIController->CloseView();
        screenshotHelper.CaptureScreenshot();
    }
    void EndPicture() {
        if (std::exchange(screening, false)) timeScaleManager->Resume(*this);
    }

    void ProcessUpdate() override {
        if (screening) {
            screenTimer -= GetTime().UnscaledDelta();
            if (screenTimer <= 0) {
                EndPicture();
                selfieStickUIController->OpenView();
            }
        } else if (activated && defaultView->IsActive()) {
            // He was in the menu while a picture hid his controls, and has come back to those of somebody on foot.
            selfieStickUIController->OpenView();
        }
        if (activated) return;
        activateTimer -= GetTime().Delta();
        if (activateTimer > 0) return;
        activated = true;
        cameraManager->SetMode(CameraBehaviourNames::SelfieStickCameraName);
        selfieStickUIController->OpenView();
    }
    void ProcessFixedUpdate() override {
        rotateAngle = turnInput != 0 ? -turnInput : Lerp(rotateAngle, 0, Clamp01(Time::Step * rotateSmoothFadeSpeed));
        const float turn = rotateAngle * rotateSpeed * Time::Step;
        if (turn != 0) BodyPose().SetRotation(BodyPose().Rotation() * Quat::Euler(0, turn, 0));
    }

    void OnPlayerCollisionEnter(int ownerID, int otherID, const Collision& collision) override {
        const Impact impact = ImpactOf(collision);
        if (!impact.knocksDown) return;
        GoLimp();  // first: a hit only ends the mode
        HurtBy(ownerID, otherID, collision, impact);
    }
    void PlayerHit(float damage, DamageType damageType, Vec3 hitPos, Vec3 hitDir) override {
        HandOverTo(*defaultPlayerActor);
        defaultPlayerActor->PlayerHit(damage, damageType, hitPos, hitDir);
    }
    bool TeleportPlayer(Vec3 pos, Quat rot, bool isForceTeleport) override {
        HandOverTo(*defaultPlayerActor);
        return defaultPlayerActor->TeleportPlayer(pos, rot, isForceTeleport);
    }
    void PlayerStepOnJumper(Vec3) override {}

    Vec3 GetPlayerVelocity() const override { return {}; }
    bool IsOnGround() const override { return true; }
};

}  // namespace Vontra::Zan::Mission::Actor::SelfieStickActor
