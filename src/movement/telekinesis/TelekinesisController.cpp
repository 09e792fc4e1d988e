#include "combat/camera/ICameraManager.h"
#include "combat/universaldialing/ITelekinesisReactable.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "engine/animation/Animator.h"
#include "movement/ability/BaseAbility.h"
#include "movement/ability/LastingEffect.h"
#include "player/actors/ModeSubscriptions.h"
#include "player/shoot/IPlayerShootManager.h"

namespace Vontra::Zan::Mission::Ability::Telekinesis {

namespace {

enum class TelekinesisState { Waiting, Process, EndTelekinesis };

}  // namespace

/// Lifts what he looks at and moves it with his eyes, until he taps again, walks away or fights.
class TelekinesisController final : public BaseAbility {
    RECORD()

    static constexpr const char* TelekinesisAnimation = "Telekinesis";  // trigger and state
    static constexpr const char* TelekinesisExitAnimation = "TelekinesisExit";
    static constexpr const char* PowerLayer = "Power Layer";
    static constexpr float WaitAnimTime = 0.5f;            // s
    static constexpr float TelekinesisLength = 10;         // m
    static constexpr float TelekinesisCoolDown = 0.2f;     // s
    static constexpr float MaxVelocity = 15;               // m/s
    static constexpr float DistanceVelocityCoef = 5;       // 1/s
    static constexpr float MinDistanceToCrosshair = 0.5f;  // m
    static constexpr int NoTarget = -1;

    Inject<IUniversalDialer> universalDialer;
    Inject<ICameraManager> cameraManager;
    Inject<IPlayerShootManager> playerShootManager;

    ModeSubscriptions subscriptions;
    LastingEffect power{"Power/Telekinesis", "Power/Telekinesis"};
    TelekinesisState currentState = TelekinesisState::Waiting;
    bool tkInput = false;
    float tkStartTime = 0, tkCoolDownStartTime = -TelekinesisCoolDown;  // s
    CameraRayResult lastResult;
    int currentTargetID = NoTarget;
    float distanceToTarget = 0;  // m from the camera, as it was taken
    bool grabbed = false;

    void Activate() override {
        subscriptions.Listen<PlayerShootEvent>(*playerShootManager, On<&TelekinesisController::OnShot>(this));
    }
    void Deactivate(bool) override {
        subscriptions.End();
        LetGo();
    }
    void OnShot() { currentState = TelekinesisState::EndTelekinesis; }
    void SetInput(float value) override { tkInput = value >= 1; }
    bool IsCanUseAbility() const override { return IsTargetInRange() && lastResult.GotObject; }

    ITelekinesisReactable& Holder() const { return universalDialer->Dial<ITelekinesisReactable>(currentTargetID); }
    Object* Target() const { return Holder().GetTransformForGrab(currentTargetID); }
    bool IsTargetInRange() const {
        const Object* const target = currentTargetID == NoTarget ? nullptr : Target();
        return target && target->IsActiveInHierarchy() &&
               Distance(target->Pose().Position(), PlayersPose().Position()) <= TelekinesisLength;
    }

    void ProcessFixedUpdate() override {
        if (currentState == TelekinesisState::Waiting) Wait();
        if (currentState == TelekinesisState::Process) Process();
        if (currentState == TelekinesisState::EndTelekinesis) LetGo();
    }
    void Wait() {
        lastResult = cameraManager->GetCameraFocus();
        if (lastResult.GotObject && lastResult.HittedId != CameraRayResult::Nobody) {
            currentTargetID = lastResult.HittedId;
        }
        const bool isRested = Now() - tkCoolDownStartTime >= TelekinesisCoolDown;
        if (!tkInput || !isRested || !IsCanUseAbility()) return;
        distanceToTarget = Distance(cameraManager->GetGameCameraPosition(), Target()->Pose().Position());
        Presenter().GetAnimator().SetTrigger(TelekinesisAnimation);
        Presenter().GetAnimator().ResetTrigger(TelekinesisExitAnimation);
        tkStartTime = Now();
        currentState = TelekinesisState::Process;
    }
    void Process() {
        const Animator& animator = Presenter().GetAnimator();
        if (playerManager->IsAttacking()) {
            currentState = TelekinesisState::EndTelekinesis;
        } else if (animator.State(animator.LayerIndex(PowerLayer)).tag == TelekinesisAnimation) {
            const bool isOnGround = currentActorProcessor->GetCurrentActor()->IsOnGround();
            isOnGround ? Grab() : OnShot();
        } else if (grabbed) {
            currentState = TelekinesisState::EndTelekinesis;
        }
    }
    void Grab() {
        Object* const target = Target();
        if (!target) return OnShot();
        const Vec3 ahead = cameraManager->GetGameCameraForward();
        const Vec3 aim = cameraManager->GetGameCameraPosition() + ahead * distanceToTarget;
        const Vec3 place = target->Pose().Position();
        const float distanceToCrosshair = Distance(place, aim);
        SetPowerLayer(1);
        Vec3 velocity;
        if (distanceToCrosshair > MinDistanceToCrosshair) {
            velocity = (aim + ahead - place) * (DistanceVelocityCoef * distanceToCrosshair);
        }
        if (velocity.Length() > MaxVelocity) velocity = velocity.Normalized() * MaxVelocity;
        Holder().Grab(currentTargetID, velocity);
        grabbed = true;
        if (Object* const held = Target()) power.Start(*held);
        const bool isOver = tkInput || !IsCanUseAbility();
        if (isOver && Now() - tkStartTime >= WaitAnimTime) currentState = TelekinesisState::EndTelekinesis;
    }
    void LetGo() {
        power.Stop();
        Holder().GrabEnd(currentTargetID);
        LowerArm();
        grabbed = false;
        currentState = TelekinesisState::Waiting;
        tkCoolDownStartTime = Now();
        currentTargetID = NoTarget;
    }
    void SetPowerLayer(float weight) const {
        Animator& animator = Presenter().GetAnimator();
        animator.SetLayerWeight(animator.LayerIndex(PowerLayer), weight);
    }
    /// Unless he is doing something else by now, which knows no such movement.
    void LowerArm() const {
        Animator& animator = Presenter().GetAnimator();
        if (animator.LayerIndex(PowerLayer) == -1) return;
        SetPowerLayer(0);
        animator.ResetTrigger(TelekinesisAnimation);
        animator.SetTrigger(TelekinesisExitAnimation);
    }
};

}  // namespace Vontra::Zan::Mission::Ability::Telekinesis
