#include "combat/camera/ICameraManager.h"
#include "combat/camera/behaviour/CameraBehaviourNames.h"
#include "engine/math/Curve.h"
#include "engine/objects/World.h"
#include "engine/physics/Body.h"
#include "player/input/IInputManager.h"
#include "quests/minigames/MiniGameActor.h"
#include "quests/minigames/treadmill/ITreadmillActor.h"
#include "quests/minigames/treadmill/TreadmillObject.h"
#include "quests/minigames/treadmill/TreadmillSettings.h"
#include "ui/hud/ICommonGameView.h"
#include "ui/hud/treadmill/ITreadmillUIController.h"
#include "ui/hud/treadmill/ITreadmillView.h"

namespace Vontra::Zan::Mission::MiniGame::TrainerTreadmill {

/// The player runs on a belt: each tap is a step, and the belt throws off who is too slow.
class TreadmillActor final : public MiniGameActor<TreadmillObject, TreadmillSettings>, public virtual ITreadmillActor {
    COMPONENT()
    float FIELD(stopChaseDistance, 0.05f, "m, in which he stands on the belt", {0.001, 1});
    float FIELD(stopChaseRotation, 2, "degrees", {0.1, 90});
    Curve FIELD(runValueCurve);  // how fast he seems to run, by taps/s

    Inject<IInputManager> inputManager;
    Inject<ITreadmillView> treadmillView;
    Inject<ITreadmillUIController> treadmillUIController;
    Inject<ICommonGameView> commonGameView;
    Inject<ICameraManager> cameraManager;

    enum class TreadmillActorState { None, Enter, Progress } currentState = TreadmillActorState::None;

    // Each period is paid when it is over.
    int momentScore = 0, lastScoreAddition = 0;                   // taps of this one and the one before
    double lastScoreAdditionTime = 0, nextScoreAdditionTime = 0;  // s, where this one begins and ends
    double checkBreakTime = 0, finishTime = 0;                    // s

    void BeginGame() override {
        playerPresenter->ShowWeapon(false);
        Animator& animator = playerPresenter->GetAnimator();
        animator.SetBool("OnGround", true);
        animator.SetFloat("Jump", 0);
        animator.SetBool("Aim", false);
        animator.SetLayerWeight(animator.LayerIndex("Weapon Layer"), 0);
        subscriptions.Subscribe(*inputManager, InputType::VerticalMove, On<&TreadmillActor::OnStep>(this));
        subscriptions.Subscribe(*inputManager, InputType::MiniGameEnd, On<&TreadmillActor::OnLeave>(this));
        cameraManager->SetMode(CameraBehaviourNames::HardControllThirdPersonCameraBehaviourName);
        cameraManager->SetFollowTarget(&playerPresenter->GetTransform(), false);
        commonGameView->Close();
        OwnBody().SetKinematic(true);
        ToggleColliders(false);  // the belt's rails are in his way
        currentState = TreadmillActorState::Enter;
    }
    void Stop() override {
        if (IsStopped()) return;
        MiniGameActor::Stop();
        playerPresenter->ShowWeapon(true);
        treadmillView->Close();
        commonGameView->Open();
        currentState = TreadmillActorState::None;
    }
    void FailGame(bool force) override {
        constexpr float BreakForce = 800;  // N s
        if (!force) return MiniGameActor::FailGame(force);
        if (!IsStopped()) PlayerExplode(-BodyPose().Forward(), DamageType::Simple, BreakForce, ForceMode::Impulse);
    }

    void OnStep(float value) {
        if (value == 1) ++momentScore;
    }
    void OnLeave(float value) {
        if (value == 1) FailGame(false);
    }

    void ProcessFixedUpdate() override {
        if (currentState == TreadmillActorState::Enter) Enter();
    }
    void ProcessUpdate() override {
        if (currentState == TreadmillActorState::Enter) {
            Move(Distance(BodyPose().Position(), thing->RunPosition()) > stopChaseDistance ? 0.5f : 0);
        } else if (currentState == TreadmillActorState::Progress) {
            Run();
        }
    }
    void Move(float runValue) {
        constexpr float AnimationDampTime = 0.5f;  // s
        playerPresenter->GetAnimator().SetFloat("Forward", runValue, AnimationDampTime, GetTime().Delta());
        playerPresenter->GetAnimator().SetFloat("Side", 0, AnimationDampTime, GetTime().Delta());
    }

    void Enter() {
        constexpr float AdditionalPlayerRotateSpeed = 60, AdditionalPlayerPositionSpeed = 3;  // degrees/s, m/s
        const Vec3 place = BodyPose().Position();
        const bool isOnBelt = Distance(place, thing->RunPosition()) <= stopChaseDistance;
        const bool isFacing = IsFacing();
        if (isOnBelt && isFacing) return BeginRun();
        OwnBody().MoveTo(MoveTowards(place, thing->RunPosition(), AdditionalPlayerPositionSpeed * Time::Step),
                         isFacing ? BodyPose().Rotation()
                                  : RotateTowards(BodyPose().Rotation(), thing->RunRotation(),
                                                  AdditionalPlayerRotateSpeed * Time::Step));
    }
    bool IsFacing() const {
        constexpr float NearlyRound = 359.9f;  // degrees
        const float turn = (BodyPose().Rotation().Inverse() * thing->RunRotation()).EulerAngles().y;
        return turn < stopChaseRotation || turn >= NearlyRound;
    }

    void BeginRun() {
        const double now = GetTime().Now();
        momentScore = lastScoreAddition = score = 0;
        lastScoreAdditionTime = now;
        nextScoreAdditionTime = now + Settings().profitTime;
        checkBreakTime = now + Settings().delayBreakTime;
        finishTime = now + Settings().totalTime;
        ShowRun(1);
        treadmillView->Open();
        ToggleColliders(true);
        currentState = TreadmillActorState::Progress;
    }
    void Run() {
        const double now = GetTime().Now();
        const auto passed = static_cast<float>(Settings().profitTime + now - lastScoreAdditionTime);
        const float rate = static_cast<float>(lastScoreAddition + momentScore) / passed;
        constexpr float FullSpeed = 5;  // m/s, at which his feet stand on the belt
        Move(runValueCurve.Evaluate(rate));
        thing->Roll(playerPresenter->GetAnimator().GetFloat("Forward") * FullSpeed * GetTime().Delta());
        if (now > checkBreakTime && !Settings().IsRun(rate)) return FailGame(true);
        const int factor = Settings().GetMultiply(static_cast<float>(momentScore) / Settings().profitTime);
        if (now > nextScoreAdditionTime) Pay(factor);
        ShowRun(factor);
        if (now > finishTime) FinishGame();
    }
    void Pay(int factor) {
        treadmillUIController->ShowAddition(Settings().GetCeilIndexMultiplay(factor));
        score += factor * momentScore;
        lastScoreAddition = std::exchange(momentScore, 0);
        lastScoreAdditionTime = nextScoreAdditionTime;
        nextScoreAdditionTime += Settings().profitTime;
    }
    void ShowRun(int factor) {
        treadmillUIController->SetCurrentTime(static_cast<float>(finishTime - GetTime().Now()));
        treadmillUIController->SetTotalCoins(score);
        treadmillUIController->SetCurrentCoins(momentScore);
        treadmillUIController->SetMultiplyCoef(factor);
    }
};

}  // namespace Vontra::Zan::Mission::MiniGame::TrainerTreadmill
