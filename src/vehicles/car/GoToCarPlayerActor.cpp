#include <algorithm>
#include <utility>

#include "combat/camera/CameraFocusParameters.h"
#include "combat/camera/ICameraManager.h"
#include "combat/camera/behaviour/CameraBehaviourNames.h"
#include "engine/animation/Animator.h"
#include "engine/math/Scalar.h"
#include "engine/navigation/NavAgent.h"
#include "engine/objects/Time.h"
#include "engine/physics/Body.h"
#include "player/presenters/ComplexPlayerPresenter.h"
#include "services/achievements/IAchievementManager.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "traffic/cars/ITrafficManager.h"
#include "traffic/smartcars/ISmartCarManager.h"
#include "vehicles/car/BoardingPlayerActor.h"
#include "vehicles/car/CarInfo.h"
#include "vehicles/car/CarStatus.h"
#include "vehicles/car/ICarPlayerActor.h"
#include "vehicles/car/IGoToCarPlayerActor.h"
#include "vehicles/car/ThrownOut.h"
#include "vehicles/driving/CarriedPlayer.h"
#include "vehicles/owner/ShowVehicle.h"
#include "vehicles/physics/CarVehicleParent.h"
#include "vehicles/physics/VehicleAssist.h"

namespace Vontra::Zan::Mission::Vehicle {

/// Between the moment when the player wants a car and the one when he drives it.
class GoToCarPlayerActor final : public BoardingPlayerActor, public virtual IGoToCarPlayerActor {
    COMPONENT()

    Template FIELD(carPresenter);
    Template FIELD(occupantPresenter);
    float FIELD(stopChaseDistance, 0.3f, "m");  // from the door
    float FIELD(longestChase, 5, "s");          // then he is in his seat anyway
    float FIELD(longestWait, 6, "s");           // for a car that turns over
    float FIELD(openDoorTime, 0.4f, "s");
    float FIELD(ejectTime, 0.75f, "s");
    float FIELD(sitTime, 1.1f, "s");

    Inject<IInputManager> inputManager;
    Inject<ITrafficManager> trafficManager;
    Inject<ISmartCarManager> smartCarManager;
    Inject<ICarPlayerActor> carPlayerActor;
    Inject<ICameraManager> cameraManager;
    Inject<IAchievementManager> achievementManager;
    Inject<ICanvasManager> canvasManager;

    enum class State { Wait, Chase, OpenDoor, Eject, Sit, Control };
    State state = State::Chase;
    double stateStart = 0, playStart = 0;  // s of game time
    double lastRoom = 0, lastStep = 0;     // s, when one of the doors was free, and when he got on

    IVehicleManager* lastVehicleManager = nullptr;  // gets it back if he changes his mind
    ThrownOut thrownOut;
    Vec2 input;
    std::vector<int> vehicleIDs;  // of all that he has ever entered

    const CarInfo& Info() const { return dynamic_cast<const CarInfo&>(*held.Status->Info); }
    float StateTime() const { return static_cast<float>(GetTime().Now() - stateStart); }
    void Enter(State next) {
        state = next;
        stateStart = GetTime().Now();
    }

    void Play(int vehicleId, bool forceTeleportInside) override {
        lastVehicleManager = OwnerOf(vehicleId);
        auto status =
            lastVehicleManager ? StatusAs<CarStatus>(lastVehicleManager->RemoveVehicleControl(vehicleId)) : nullptr;
        if (!status) return defaultPlayerActor->Play();
        auto* const presenter = dynamic_cast<IComplexCarPresenter*>(ShowVehicle(*poolManager, carPresenter, *status));
        if (!presenter) {
            lastVehicleManager->AddVehicleControl(std::move(status));
            return defaultPlayerActor->Play();
        }
        ShowCar(std::move(status), *presenter);
        playerPresenter = &playerManager->ChangePlayerPresenter<ComplexPlayerPresenter>();
        Player().SetAnimatorController(Info().gotoVehiclePlayerAnimator);
        Player().GetAnimator().rootMotion = true;  // not so on a skateboard
        input = {};
        subscriptions.Subscribe(*inputManager, InputType::HorizontalMove, On<&GoToCarPlayerActor::OnHorizontal>(this));
        subscriptions.Subscribe(*inputManager, InputType::VerticalMove, On<&GoToCarPlayerActor::OnVertical>(this));
        playStart = lastRoom = lastStep = GetTime().Now();
        Enter(TurnsOver() ? State::Wait : State::Chase);
        BecomeCurrent();
        if (forceTeleportInside || Info().isNotAnimateSitProcess) TeleportInside();
        // He may have been far away, and sees at once where he drives.
        if (forceTeleportInside)
            cameraManager->FocusOnTarget({.TargetDirection = car->GetRootGameObject().Pose().Forward()});
    }
    IVehicleManager* OwnerOf(int vehicleId) const {
        if (trafficManager->IsContainsID(vehicleId)) return &*trafficManager;
        return smartCarManager->IsContainsID(vehicleId) ? &*smartCarManager : nullptr;
    }
    /// The same, with wheels that turn.
    void ShowCar(std::unique_ptr<VehicleStatus> status, IComplexCarPresenter& presenter) {
        Hold(std::move(status), presenter);
        occupants.Seat(held, occupantPresenter);
        if (!ThrownOut::IsAnybodyIn(held)) return;
        held.Status->EngineSoundID = soundManager->Play(Info().TrafficEngineSound, car->GetRootGameObject());
    }

    void OnHorizontal(float value) { input.x = value; }
    void OnVertical(float value) { input.y = value; }
    bool ChangesHisMind() const {
        constexpr double MinTimeForAbortGoToCar = 0.5;  // s
        constexpr float DeadZone = 0.1f;
        const bool moves = std::abs(input.x) >= DeadZone || std::abs(input.y) >= DeadZone;
        return moves && GetTime().Now() - playStart > MinTimeForAbortGoToCar;
    }

    void ProcessUpdate() override {
        switch (state) {
            case State::Wait:
                return Wait();
            case State::Chase:
                return Chase();
            case State::OpenDoor:
                return OpenDoor();
            case State::Eject:
                return Eject();
            case State::Sit:
                return Sit();
            case State::Control:
                return Control();
        }
    }
    void ProcessFixedUpdate() override {
        if (!car) return;
        car->GetCarVehicle().SetAccel(0, true);
        car->GetCarVehicle().SetSteer(0);
        car->GetCarVehicle().FixedUpdateProcess();
    }

    /// It lies on its side or roof, and gets up by itself.
    bool TurnsOver() const {
        const VehicleAssist& assist = *car->GetCarVehicle().VehicleAssistForUpdate;
        return assist.autoRollOver && assist.IsUpsideDown();
    }
    void Wait() {
        if (ChangesHisMind()) return GiveUp();
        const CarVehicleParent& wheels = car->GetCarVehicle();
        const bool stands =
            std::cmp_equal(wheels.groundedWheels, wheels.WheelsForUpdate.size()) && wheels.velMag < 0.3f;
        if (!stands && StateTime() < longestWait) return;
        lastRoom = lastStep = GetTime().Now();
        Enter(State::Chase);
    }
    void Chase() {
        if (ChangesHisMind()) return GiveUp();
        constexpr double Patience = 0.5;      // s: between a wall and another car he would only be squeezed
        constexpr double StepPatience = 1.2;  // s: whoever stands in his way mostly walks on
        constexpr float Slowest = 0.5f;       // m/s
        const double now = GetTime().Now();
        if (SelectDoor()) lastRoom = now;
        if (Player().GetRigidbody()->Velocity().Flat().Length() > Slowest) lastStep = now;
        const bool isStuck = now - lastRoom > Patience || now - lastStep > StepPatience;
        if (isStuck || !IsUpright() || StateTime() > longestChase) return TeleportInside();
        Walk();
        const Vec3 left = Door().openPosition->Pose().Position() - GetPlayerPosition();
        if (left.Flat().Length() > stopChaseDistance) return;
        StandStill();
        StopEngine();
        CarriedPlayer::Carry(Player(), car->GetRootGameObject());
        CarriedPlayer::Put(Player(), *Door().openPosition);
        Door().Open(true);
        Enter(State::OpenDoor);
    }
    /// The nearer one that is free. False while none is.
    bool SelectDoor() {
        bool isBlocked[2];
        float way[2];  // m
        for (const size_t side : {0, 1}) {
            UseDoor(side);
            isBlocked[side] = IsDoorBlocked();
            way[side] = Distance(Door().openPosition->Pose().Position(), GetPlayerPosition());
        }
        UseDoor(isBlocked[0] != isBlocked[1] ? isBlocked[0] : way[1] < way[0]);
        return !isBlocked[0] || !isBlocked[1];
    }
    /// His clips carry him.
    void Walk() {
        constexpr float TurnSpeed = 540;  // degrees/s
        NavAgent* const agent = Player().GetNavMeshAgent();
        const Vec3 entrance = Door().openPosition->Pose().Position();
        Vec3 next = entrance;
        if (agent) {
            agent->SetEnabled(true);
            if (agent->SetDestination(entrance) && agent->HasPath()) next = agent->SteeringTarget();
        }
        Transform& pose = Player().GetTransform().Pose();
        Vec3 way = (next - pose.Position()).Flat();
        if (way.Length() < stopChaseDistance) way = (entrance - pose.Position()).Flat();
        const float turn = SignedAngle(pose.Forward().Flat(), way, Vec3::Up());
        const float most = TurnSpeed * GetTime().Delta();
        pose.SetRotation(Quat::AngleAxis(Clamp(turn, -most, most), Vec3::Up()) * pose.Rotation());
        Player().GetAnimator().SetFloat("Forward", std::abs(turn) < 60 ? Clamp(way.Length(), 0.5f, 1.0f) : 0.3f);
    }
    void StandStill() {
        Player().GetAnimator().SetFloat("Forward", 0);
        Player().GetAnimator().SetFloat("Side", 0);
    }

    void OpenDoor() {
        if (ChangesHisMind()) return GiveUp();
        if (StateTime() < openDoorTime && !Door().IsOpen()) return;
        if (!ThrownOut::IsAnybodyIn(held)) return BeginToSit();
        thrownOut.Begin(held, door);
        if (ThrownOut::IsSomebodyAt(held, door)) Player().GetAnimator().SetTrigger("Eject");
        Enter(State::Eject);
    }
    void Eject() {
        const float share = Clamp01(StateTime() / ejectTime);
        ThrownOut::Move(held, door, SmoothStep(share));
        if (share < 1) return;
        thrownOut.End(held, door, GetTime().Now());
        BeginToSit();
    }
    void BeginToSit() {
        CarriedPlayer::ToggleAccessories(Player(), Info(), false);
        LookAtCar();
        Player().GetAnimator().SetBool("SitMirror", door != 0);
        Player().GetAnimator().SetBool("Sit", true);
        Enter(State::Sit);
    }
    void Sit() {
        const float share = Clamp01(StateTime() / sitTime);
        VehicleSit::PutOnWayIn(Player().GetTransform().Pose(), *Door().openPosition, *Door().sitPosition, share);
        if (share >= 1) Enter(State::Control);
    }
    void TeleportInside() {
        StandStill();
        StopEngine();
        LookAtCar();
        if (ThrownOut::IsAnybodyIn(held)) thrownOut.EndAtOnce(held, GetTime().Now());
        CarriedPlayer::Carry(Player(), car->GetRootGameObject());
        Enter(State::Control);
    }
    void LookAtCar() {
        const Vec3 size = Info().vehicleDimensions;
        cameraManager->SetMode(CameraBehaviourNames::ThirdPersonCarCameraName, Info().GetName());
        cameraManager->SetFollowTarget(&car->GetRootGameObject(), true);
        cameraManager->SetFollowTargetBounds({0, size.y / 2, 0}, size * 0.9f);
    }

    void Control() {
        const bool isInMenu = canvasManager->IsInGlobalView() && GetTime().Scale() == 0;
        if (isInMenu) return;  // where the wheel's controls would open in vain, and he could never get out again
        ShutDoors();
        CarriedPlayer::ToggleAccessories(Player(), Info(), false);
        CarriedPlayer::Put(Player(), *Seat(0).sitPosition);
        const bool hasClimbedIn = Info().isNotAnimateSitProcess || Player().GetAnimator().GetBool("Sit");
        Player().SetAnimatorController(Info().inVehiclePlayerAnimator);
        if (!hasClimbedIn) Player().GetAnimator().CutPose();  // or he would stand in the roof
        const int id = held.Status->VehicleID;
        if (std::find(vehicleIDs.begin(), vehicleIDs.end(), id) == vehicleIDs.end()) {
            vehicleIDs.push_back(id);
            achievementManager->SendEvent(AchievementType::TheftVehicle, 1);
        }
        EndMode();
        IComplexCarPresenter& presenter = *car;
        carPlayerActor->Play(StatusAs<CarStatus>(HandOn()), presenter);
    }

    /// He goes his own way, and the car back to whom it was.
    void GiveUp() override {
        StandStill();
        lastVehicleManager->AddVehicleControl(LetGo());
        defaultPlayerActor->Play();
    }
    void PlayerDie() override {
        PutBeside();
        lastVehicleManager->AddVehicleControl(LetGo());
        ragdollPlayerActor->Play();
    }
    bool IsPlayerCarDrive() const override { return state == State::Control; }
};

}  // namespace Vontra::Zan::Mission::Vehicle
