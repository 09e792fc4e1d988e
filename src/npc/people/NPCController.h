#pragma once

#include <optional>
#include <vector>

#include "combat/shoot/BodyPartType.h"
#include "engine/math/Curve.h"
#include "engine/objects/Object.h"
#include "npc/people/NPCFightController.h"
#include "npc/presenters/SmartNPCPresenter.h"
#include "npc/shoot/INPCShootManager.h"
#include "npc/shoot/NPCWeaponConfig.h"
#include "player/humanoid/HumanoidMovementController.h"
#include "world/map/MapIconType.h"

namespace Vontra::Zan::Mission::NPC {

class INPCPaths;
struct NPCStatus;

/// The body of someone who fights or flees. His mind says where to, at whom and with what; this walks, steers round
/// what is in the way, changes weapons, aims a little behind who runs, and shoots.
class NPCController final : public Tracked, public ISensorReceiver {
public:
    /// What all of them share.
    struct Surroundings {
        HumanoidMovementController::Surroundings movement;
        HumanoidFightController::Surroundings fight;
        INPCShootManager& shootManager;
        INPCPaths& paths;
        const Curve& reactionCurve;  ///< s, at a random place between 0 and 1
    };
    NPCController(const Surroundings& surroundings, std::shared_ptr<NPCStatus> status,
                  std::vector<NPCWeaponConfig> usedWeapons);

    void SetPresenter(SmartNPCPresenter& newPresenter);
    void ForgetPresenter() { presenter = {}; }
    bool IsHavePresenter() const { return static_cast<bool>(presenter); }
    /// One step of his body.
    void Process();
    void PathCalculated(std::vector<Vec3> waypoints);

    // What happens to him.
    void MeleeHitted();
    void RangeHitted(DamageType damageType, BodyPartType bodyPartType);
    void NPCStepOnJumper(Vec3 force);
    void SensorBlocked(CollisionSensorType sensorType) override { blocked[static_cast<size_t>(sensorType)] = true; }
    /// How fast he came down, once after each landing that hurts; m/s.
    std::optional<float> TakeHardLanding() { return std::exchange(hardLanding, std::nullopt); }

    // What his mind wants.
    void SetMovementPoint(std::optional<Vec3> point);
    std::optional<Vec3> GetMovementPoint() const { return movementPoint; }
    bool LastWaypointReached() const { return lastWaypointReached; }
    void SetForwardInputWithoutAim(float input) { forwardInputWithoutAim = input; }
    void SetShootTarget(Object* target, Vec3 offset);
    Object* GetShootTarget() const { return shootTarget.Get(); }
    void SetMeleeTarget(std::optional<int> id, Object* target) { fightController.SetMeleeTarget(id, target); }
    void MeleeFight() { inFightState = true; }
    void ShootInTarget();
    bool IsCanRollout() const;
    void JumpAside();
    bool IsShootTargetInVision() { return IsTargetInVision(shootTarget.Get(), targetOffset); }
    bool IsTargetInVision(Object* target, Vec3 offset);

    void ChangeWeapon(WeaponType type);  ///< throws when he has none that he may use
    void ForceUseWeapon(const std::string& weaponName);
    void ToggleWeapon(const std::string& weaponName, bool isAvailable);
    bool IsHaveWeaponWithType(WeaponType type) const { return FindWeapon(type) != -1; }
    /// True for all but plain guns.
    bool CurrentWeaponIsRanged() const { return CurrentWeaponType() != WeaponType::Range; }
    bool IsRechargeState();

    Vec3 GetNPCPosition() const { return presenter->Pose().Position(); }
    Quat GetNPCRotation() const { return presenter->Pose().Rotation(); }
    NPCStatus& Status() const { return *status; }

    MapIconType CurrentMapIcon{};

private:
    struct Waypoints {
        std::vector<Vec3> points;
        size_t next = 0;
        double getTime = 0;  // s
    };

    double Now() const;
    Animator& GetAnimator() const;
    bool IsBlocked(CollisionSensorType sensor) const { return blocked[static_cast<size_t>(sensor)]; }

    std::optional<Vec3> SteeringPoint();
    Vec3 LookDirection(std::optional<Vec3> point) const;
    void SetInputs(HumanoidMovementInput& input, Vec3 point) const;
    void AvoidObstacles(HumanoidMovementInput& input, Vec3 point);
    void Locomotion(const HumanoidMovementInput& input);
    void FollowShootTarget();

    WeaponType CurrentWeaponType() const;
    int FindWeapon(WeaponType type) const;
    void SelectWeapon(int index);
    void TakeWeaponInHand();
    void Taunt();
    bool IsTargetOnSightLine(Vec3 muzzle) const;
    void Fire(Vec3 muzzle);
    Vec3 RememberedTarget() const;

    const Surroundings around;
    const std::shared_ptr<NPCStatus> status;
    std::vector<NPCWeaponConfig> weapons;
    int currentWeapon = -1;
    bool delayedChangeWeapon = false;
    CheckAvailableShootResult lastShootResult{};

    Ref<SmartNPCPresenter> presenter;
    HumanoidMovementController movementController;
    NPCFightController fightController;

    std::optional<Vec3> movementPoint, lastPointForPath;
    std::optional<Waypoints> path;
    bool lastWaypointReached = false;
    float forwardInputWithoutAim = 1;

    bool blocked[3] = {};             // by sensor, since the last step
    std::optional<float> avoidAngle;  // degrees
    double avoidStartTime = 0, lastAvoidTurn = 0;

    Ref<Object> shootTarget;
    Vec3 targetOffset;
    std::vector<Vec3> targetPositions;  // one for each step, the newest last
    size_t rememberedPositions;

    Ref<Object> seenTarget;
    double lastVisionCheck = -1e9;
    bool lastVision = false;

    bool inFightState = false, inAirFromJumper = false, wantsToJumpAside = false;
    double lastRolloutTime = -1e9;
    std::optional<float> hardLanding;
};

}  // namespace Vontra::Zan::Mission::NPC
