#include "combat/camera/CameraFocusParameters.h"
#include "combat/camera/ICameraManager.h"
#include "engine/animation/Animator.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Time.h"
#include "quests/questmanager/IQuestAction.h"
#include "quests/questmanager/IQuestManager.h"
#include "traffic/cars/ITrafficManager.h"
#include "vehicles/car/BoardingPlayerActor.h"
#include "vehicles/car/CarInfo.h"
#include "vehicles/car/CarStatus.h"
#include "vehicles/car/HumanoidInVehicleIKController.h"
#include "vehicles/car/IGetOutFromCarPlayerActor.h"
#include "vehicles/driving/CarriedPlayer.h"
#include "vehicles/physics/CarVehicleParent.h"

namespace Vontra::Zan::Mission::Vehicle {

class GetOutFromCarPlayerActor final : public BoardingPlayerActor, public virtual IGetOutFromCarPlayerActor {
    COMPONENT()

    float FIELD(openDoorTime, 0.3f, "s");
    float FIELD(timeWaitBeforeStanding, 1, "s");
    float FIELD(timeWaitBeforeRagdoll, 0.45f, "s");
    float FIELD(jumpOutSpeedThreshold, 5, "m/s");  // faster cars are left with a leap
    float FIELD(maxSpeedForRagdoll, 5, "m/s");

    Inject<ITrafficManager> trafficManager;
    Inject<ICameraManager> cameraManager;

    enum class State { OpenDoor, GetOut, JumpOut };
    State state = State::OpenDoor;
    double stateStart = 0;  // s of game time

    HumanoidInVehicleIKController* vehicleIkController = nullptr;

    float StateTime() const { return static_cast<float>(GetTime().Now() - stateStart); }
    void Enter(State next) {
        state = next;
        stateStart = GetTime().Now();
    }

    void Play(std::unique_ptr<CarStatus> status, IComplexCarPresenter& presenter,
              HumanoidInVehicleIKController& controller) override {
        constexpr float IKWeightSmoothTime = 0.4f;  // s
        Hold(std::move(status), presenter);
        vehicleIkController = &controller;
        controller.SetIKWeight(IKWeightSmoothTime, 1, 0);
        playerPresenter = &playerManager->GetCurrentPlayerPresenter();
        BecomeCurrent();
        if (IsDoorBlocked()) UseDoor(1);
        if (!IsUpright() || held.Status->Info->isNotAnimateSitProcess || IsDoorBlocked()) return StandBeside();
        Door().Open(true);
        Enter(State::OpenDoor);
    }
    void StandBeside() {
        Player().GetTransform().Pose().SetPosition(carExitObstacleChecker.GetFreeAroundExitPoint());
        GiveUp();
    }

    void ProcessUpdate() override {
        if (state == State::OpenDoor) {
            if (StateTime() >= openDoorTime) Climb();
            return;
        }
        const bool leaps = state == State::JumpOut;
        const float share = Clamp01(StateTime() / (leaps ? timeWaitBeforeRagdoll : timeWaitBeforeStanding));
        VehicleSit::PutOnWayIn(Player().GetTransform().Pose(), *Door().openPosition, *Seat(0).sitPosition, 1 - share);
        if (leaps && IsDoorBlocked()) {  // a wall has come beside the car
            Player().GetTransform().Pose().SetPosition(carExitObstacleChecker.GetFreeAroundExitPoint());
            return Tumble();
        }
        if (share < 1) return;
        leaps ? Tumble() : GiveUp();
    }
    void Climb() {
        const bool leaps = car->GetRigidBody().Velocity().Length() > jumpOutSpeedThreshold;
        Player().GetAnimator().SetBool("GetOutMirror", door != 0);
        Player().GetAnimator().SetTrigger(leaps ? "JumpOut" : "GetOut");
        Enter(leaps ? State::JumpOut : State::GetOut);
        if (!leaps && Door().doorJoint) LookFromHisSide();
    }
    /// The car would hide him, or vanish before him: the view comes round to go along it.
    void LookFromHisSide() {
        constexpr float Inwards = 0.2f, Down = 0.14f;  // shares of the way ahead
        const Vec3 in = Door().openPosition->Pose().Forward().Flat().Normalized();
        const Vec3 ahead = car->GetRootGameObject().Pose().Forward().Flat().Normalized();
        const Vec3 view = cameraManager->GetGameCameraForward();
        if (Dot(view, in) > -Inwards) return;
        const Vec3 along = ahead * (Dot(view, ahead) < 0 ? -1.0f : 1.0f);
        cameraManager->FocusOnTarget({.TargetDirection = along + in * Inwards - Vec3::Up() * Down,
                                      .TransferTime = timeWaitBeforeStanding,
                                      .IsOffer = true});
    }
    void ProcessPlayerAnimatorIK(int) override { vehicleIkController->ProcessPlayerAnimatorIK(); }
    void ProcessFixedUpdate() override {
        if (!car) return;
        CarVehicleParent& wheels = car->GetCarVehicle();
        if (car->GetRigidBody().Velocity().Length() < jumpOutSpeedThreshold) wheels.SetAccel(0, true);
        wheels.SetSteer(0);
        wheels.FixedUpdateProcess();
    }

    /// He stands beside it.
    void GiveUp() override {
        const Vec3 place = car->GetPosition();
        StepOut();
        defaultPlayerActor->Play(true);
        questManager->GetActionReceiver().PlayerGetOutVehicleQuestAction(place);
    }
    void Tumble() {
        const Vec3 velocity = car->GetRigidBody().Velocity(), place = car->GetPosition();
        StepOut();
        ragdollPlayerActor->Play(*defaultPlayerActor,
                                 velocity.Normalized() * Min(velocity.Length(), maxSpeedForRagdoll));
        questManager->GetActionReceiver().PlayerGetOutVehicleQuestAction(place);
    }
    /// The car stays behind as one of the street.
    void StepOut() {
        ShutDoors();
        trafficManager->AddVehicleControl(LetGo());
    }
    void PlayerDie() override {
        PutBeside();
        StepOut();
        ragdollPlayerActor->Play();
    }
};

}  // namespace Vontra::Zan::Mission::Vehicle
