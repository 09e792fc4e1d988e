#include "combat/weapon/WeaponType.h"
#include "npc/INPCManager.h"
#include "npc/NPCStatus.h"
#include "npc/mind/NPCBehaviourController.h"
#include "npc/people/NPCController.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/manager/IPlayerManager.h"

// What people do.
namespace Vontra::Zan::Mission::NPC::NPCBehaviour::Actions {

namespace {

ENUM(ChaseTargetType, Player = 0, ClosestEnemy = 1)
ENUM(FightTargetType, None = 0, Player = 1, ClosestEnemy = 2)
ENUM(SelectIconType, Prefered = 0, Selected = 1)
ENUM(RunDirection, Back = 0, Forward = 1, Right = 2, Left = 3)

}  // namespace

using Mind = NPCBehaviourController;

struct ChangeWeaponAction final : NPCAction {
    RECORD()
    WeaponType FIELD(needWeapon);
    void DoAction(Mind& mind) const override { mind.GetNPCController().ChangeWeapon(needWeapon); }
};

struct ChaseAction final : NPCAction {
    RECORD()
    ChaseTargetType FIELD(targetType);
    float FIELD(MoveInput, 1);

    void DoAction(Mind& mind) const override {
        NPCController& body = mind.GetNPCController();
        body.SetForwardInputWithoutAim(MoveInput);
        if (targetType == ChaseTargetType::Player) {
            return body.SetMovementPoint(mind.Around().playerManager.GetPlayerPosition());
        }
        const Object* const target = mind.BestTarget().Transform;
        body.SetMovementPoint(target ? target->Pose().Position() : body.GetNPCPosition());
    }
};

struct ChooseBestWeaponAction final : NPCAction {
    RECORD()
    void DoAction(Mind& mind) const override {
        NPCController& body = mind.GetNPCController();
        const NPCTarget target = mind.BestTarget();
        const bool wantsLauncher = target && target.TargetState == NPCTargetState::InVehicle &&
                                   body.IsHaveWeaponWithType(WeaponType::Projectile);
        body.ChangeWeapon(wantsLauncher ? WeaponType::Projectile : WeaponType::Range);
    }
};

struct DrawMapIcon final : NPCAction {
    RECORD()
    SelectIconType FIELD(selectIconType);
    MapIconType FIELD(mapIcon);
    void DoAction(Mind& mind) const override {
        NPCController& body = mind.GetNPCController();
        body.CurrentMapIcon = selectIconType == SelectIconType::Selected
                                  ? mapIcon
                                  : mind.Around().npcSettings.GetMapIconTypeForNPC(body.Status().NPCID);
    }
};

/// It stands last: every step elsewhere ends the fight.
struct MeleeFight final : NPCAction {
    RECORD()
    void DoAction(Mind& mind) const override { mind.GetNPCController().MeleeFight(); }
};

struct RolloutAction final : NPCAction {
    RECORD()
    void DoAction(Mind& mind) const override { mind.GetNPCController().JumpAside(); }
};

struct RunAwayAction final : NPCAction {
    RECORD()
    RunDirection FIELD(direction);
    float FIELD(MoveInput, 1);

    void DoAction(Mind& mind) const override {
        constexpr float RunPointDistance = 100, MinDistanceForNewWaypoint = 5;  // m
        NPCController& body = mind.GetNPCController();
        body.SetForwardInputWithoutAim(MoveInput);
        const Vec3 position = body.GetNPCPosition();
        if (!mind.CacheVector) {
            mind.CacheVector = position + body.GetNPCRotation() * Way() * RunPointDistance;
            body.SetMovementPoint(mind.CacheVector);
        } else if (body.LastWaypointReached() || Distance(position, *mind.CacheVector) < MinDistanceForNewWaypoint) {
            mind.CacheVector.reset();
        }
    }
    Vec3 Way() const {
        switch (direction) {
            case RunDirection::Back:
                return -Vec3::Forward();
            case RunDirection::Right:
                return Vec3::Right();
            case RunDirection::Left:
                return -Vec3::Right();
            default:
                return Vec3::Forward();
        }
    }
};

struct SetMeleeFightAction final : NPCAction {
    RECORD()
    FightTargetType FIELD(targetType);
    void DoAction(Mind& mind) const override {
        NPCController& body = mind.GetNPCController();
        const Mind::Surroundings& around = mind.Around();
        if (targetType == FightTargetType::Player) {
            return body.SetMeleeTarget(around.playerManager.GetPlayerID(),
                                       around.playerManager.GetNPCTargetTransform());
        }
        const NPCTarget target = targetType == FightTargetType::ClosestEnemy ? mind.BestTarget() : NPCTarget();
        body.SetMeleeTarget(target ? std::optional(target.ID) : std::nullopt, target.Transform);
    }
};

struct SetShootTargetAction final : NPCAction {
    RECORD()
    FightTargetType FIELD(targetType);
    void DoAction(Mind& mind) const override {
        NPCController& body = mind.GetNPCController();
        const Mind::Surroundings& around = mind.Around();
        if (targetType == FightTargetType::Player) {
            return body.SetShootTarget(around.playerManager.GetNPCTargetTransform(),
                                       around.currentActorProcessor.GetNPCTargetOffset());
        }
        const NPCTarget target = targetType == FightTargetType::ClosestEnemy ? mind.BestTarget() : NPCTarget();
        body.SetShootTarget(target.Transform, target.ShootOffset);
    }
};

struct ShootAction final : NPCAction {
    RECORD()
    void DoAction(Mind& mind) const override { mind.GetNPCController().ShootInTarget(); }
};

struct StopMoveAction final : NPCAction {
    RECORD()
    void DoAction(Mind& mind) const override { mind.GetNPCController().SetMovementPoint({}); }
};

}  // namespace Vontra::Zan::Mission::NPC::NPCBehaviour::Actions
