#include "core/pool/IPoolManager.h"
#include "engine/animation/Animator.h"
#include "engine/math/Random.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Time.h"
#include "npc/INPCManager.h"
#include "npc/NPCStatus.h"
#include "player/manager/IPlayerManager.h"
#include "services/sound/ISoundManager.h"
#include "traffic/smartcars/CarContainer.h"
#include "vehicles/physics/CarVehicleParent.h"
#include "vehicles/vehicle/BeaconLights.h"
#include "vehicles/vehicle/VehicleSit.h"
#include "vehicles/vehicle/VehicleUtils.h"
#include "world/map/IMapMarks.h"

// What drivers do.
namespace Vontra::Zan::Mission::SmartCars::Behaviour::Actions {

using Mind = CarBehaviourController;

struct DamageCar final : CarAction {
    RECORD()
    float FIELD(damage, 0, "1/s");
    void DoAction(Mind& mind) const override {
        VehicleStatus& status = *mind.Car().Status;
        if (!status.IsDead) status.CurrentHealth -= damage * mind.Around().world.GetTime().Delta();
    }
};

struct DrawMapIcon final : CarAction {
    RECORD()
    MapIconType FIELD(mapIcon);
    void DoAction(Mind& mind) const override {
        const CarContainer& car = mind.Car();
        mind.Around().mapMarks.SetMapIcon(car.Status->VehicleID, mapIcon, car.Presenter->GetPosition(),
                                          car.Presenter->GetRotation(), MapIconTemplateType::Common);
    }
};

struct EnableLightBeacons final : CarAction {
    RECORD()
    bool FIELD(isActivation, true);
    void DoAction(Mind& mind) const override {
        BeaconLights* const beacons = mind.Car().Presenter->GetVehicleBeaconLights();
        if (beacons && beacons->Owner().IsActive() != isActivation) beacons->Owner().SetActive(isActivation);
    }
};

/// Straight on, whatever is there.
struct FullThrottleAction final : CarAction {
    RECORD()
    void DoAction(Mind& mind) const override {
        constexpr float Far = 50;  // m
        const CarContainer& car = mind.Car();
        const Vec3 ahead = car.Car->GetWayPointSensorTransform().Pose().Forward();
        car.Autopilot->SetWayPoints({car.Presenter->GetPosition() + ahead * Far});
    }
};

struct PlaySpecificCarProcessSound final : CarAction {
    RECORD()
    std::string FIELD(sound, "None", "SoundTypes");
    void DoAction(Mind& mind) const override {
        int& playback = mind.Car().Status->SpecificProcessSoundID;
        if (playback > 0) return;
        playback = mind.Around().soundManager.Play(sound, mind.Car().Presenter->GetRootGameObject());
    }
};
struct StopSpecificCarProcessSound final : CarAction {
    RECORD()
    void DoAction(Mind& mind) const override {
        int& playback = mind.Car().Status->SpecificProcessSoundID;
        if (playback > 0) mind.Around().soundManager.Stop(std::exchange(playback, ISoundManager::NoPlayback));
    }
};

struct RotateToPlayer final : CarAction {
    RECORD()
    float FIELD(angle, 10, "degrees");  ///< that it may look past him
    void DoAction(Mind& mind) const override {
        const CarContainer& car = mind.Car();
        const Vec3 way = mind.Around().playerManager.GetPlayerPosition() - car.Presenter->GetPosition();
        const float past = SignedAngle(way, car.Presenter->GetRotation() * Vec3::Forward(), Vec3::Up());
        if (std::abs(past) <= angle) return;
        car.Car->GetCarVehicle().SetAccel(1, false);
        car.Car->GetCarVehicle().SetSteer(past > 0 ? -1.0f : 1.0f);
        car.Autopilot->SkipNextStep();
    }
};

struct ShootingFromGuns final : CarAction {
    RECORD()
    void DoAction(Mind& mind) const override {
        const Mind::Surroundings& around = mind.Around();
        VehicleWeaponController* const weapon = mind.Car().WeaponController.get();
        if (!weapon) return;
        const Vec3 target =
            around.playerManager.GetNPCTargetTransform()->Pose().Position() + around.playerManager.GetNPCTargetOffset();
        weapon->Fire(target, mind.Now(), around.world.GetRandom());
    }
};

struct StopCar final : CarAction {
    RECORD()
    void DoAction(Mind& mind) const override { mind.Car().Autopilot->StopMoveClearPath(); }
};

/// All who live get out; from a fast car, or one that hangs in the air, with a leap.
struct EjectNPCFromCar final : CarAction {
    RECORD()
    void DoAction(Mind& mind) const override {
        constexpr float ExitNPCDuration = 2, JumpOutNPCDuration = 0.8f;  // s
        CarContainer& car = mind.Car();
        if (car.NPCSits.empty()) return;
        if (car.EjectType == NpcEjectFromCarType::None) car.EjectType = ChooseWay(car);
        const bool leaps = car.EjectType == NpcEjectFromCarType::JumpOut;
        if (car.EjectProgress < 0) Begin(car, leaps);
        if (car.EjectProgress < (leaps ? JumpOutNPCDuration : ExitNPCDuration)) {
            car.EjectProgress += mind.Around().world.GetTime().Delta();
            return MoveOut(car, leaps ? 0.5f * car.EjectProgress / JumpOutNPCDuration
                                      : Clamp01(car.EjectProgress / ExitNPCDuration));
        }
        for (size_t i = 0; i < car.NPCSits.size(); ++i) {
            if (IsThere(car, i)) LetOut(mind.Around(), car, i, leaps);
        }
        car.EjectType = NpcEjectFromCarType::None;
    }

private:
    static NpcEjectFromCarType ChooseWay(const CarContainer& car) {
        constexpr float JumpOutSpeedThreshold = 10;  // m/s
        const bool isOffRoad = car.Status->IsTelekinesisActive || car.Status->AerostatController;
        return isOffRoad || car.Car->GetCarVehicle().velMag > JumpOutSpeedThreshold ? NpcEjectFromCarType::JumpOut
                                                                                    : NpcEjectFromCarType::GoOut;
    }
    static bool IsThere(const CarContainer& car, size_t seat) {
        return car.NPCSits[seat].Presenter && car.Status->NpcStatus[seat] && !car.Status->NpcStatus[seat]->IsDead;
    }
    static void Begin(CarContainer& car, bool leaps) {
        car.EjectProgress = 0;
        for (size_t i = 0; i < car.NPCSits.size(); ++i) {
            if (!IsThere(car, i)) continue;
            Animator& animator = car.NPCSits[i].Presenter->GetAnimator();
            animator.SetBool("mirror", i != 0);
            animator.SetTrigger(leaps ? "JumpOut" : "exit");
            car.Presenter->GetSeats()[i].Open(true);
        }
    }
    /// `share` of the way from the seat to the ground beside it.
    static void MoveOut(const CarContainer& car, float share) {
        for (size_t i = 0; i < car.NPCSits.size(); ++i) {
            if (!IsThere(car, i)) continue;
            const VehicleSit& seat = car.Presenter->GetSeats()[i];
            VehicleSit::PutOnWayIn(car.NPCSits[i].Presenter->GetTransform().Pose(), *seat.openPosition,
                                   *seat.sitPosition, 1 - share);
        }
    }
    static void LetOut(const Mind::Surroundings& around, CarContainer& car, size_t i, bool leaps) {
        constexpr float RagdollKickForce = 15;
        const VehicleSit& seat = car.Presenter->GetSeats()[i];
        const Transform& outside = seat.openPosition->Pose();
        const Vec3 way = outside.Position() - seat.sitPosition->Pose().Position();
        if (!leaps) {
            car.NPCSits[i].Presenter->GetTransform().Pose().SetPose(outside.Position(), outside.Rotation());
        }
        const int npc = VehicleUtils::LetNPCOutOfVehicle(i, car.NPCSits, *car.Status, *car.Presenter, around.npcManager,
                                                         around.poolManager);
        if (leaps) around.npcManager.DropNPCToRagdoll(npc, way * RagdollKickForce);
    }
};

}  // namespace Vontra::Zan::Mission::SmartCars::Behaviour::Actions
