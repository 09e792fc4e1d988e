#include "combat/weapon/WeaponType.h"
#include "core/chance/Ranged.h"
#include "engine/math/Random.h"
#include "engine/physics/Physics.h"
#include "npc/NPCInfo.h"
#include "npc/NPCStatus.h"
#include "npc/mind/NPCBehaviourController.h"
#include "npc/people/NPCController.h"
#include "npc/police/IPoliceManager.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/manager/IPlayerManager.h"

// What people decide by.
namespace Vontra::Zan::Mission::NPC::NPCBehaviour::Decisions {

namespace {

ENUM(RangeTargetType, Player = 0, BestTarget = 1, SelectedShootTarget = 2)
ENUM(VisionTargetType, ShootTarget = 0, BestTarget = 1)

}  // namespace

using Mind = NPCBehaviourController;

struct CurrentWeaponIsRange final : NPCDecision {
    RECORD()
    bool GetDecision(Mind& mind) const override { return mind.GetNPCController().CurrentWeaponIsRanged(); }
};

struct DamagePercentForSecondDecision final : NPCDecision {
    RECORD()
    float FIELD(targetPercent);  ///< of the person's health, 0 to 1

    bool GetDecision(Mind& mind) const override {
        NPCStatus& status = mind.GetNPCController().Status();
        return targetPercent <= status.GetDamageForLastSecond(mind.Now()) / status.Info->maxHealth;
    }
};

struct HaveTargetDecision final : NPCDecision {
    RECORD()
    bool GetDecision(Mind& mind) const override { return static_cast<bool>(mind.BestTarget()); }
};

struct HaveWeaponTypeDecision final : NPCDecision {
    RECORD()
    WeaponType FIELD(weaponType);
    bool GetDecision(Mind& mind) const override { return mind.GetNPCController().IsHaveWeaponWithType(weaponType); }
};

struct IsRechargeStateDecision final : NPCDecision {
    RECORD()
    bool GetDecision(Mind& mind) const override { return mind.GetNPCController().IsRechargeState(); }
};

/// Whoever hides the target can be walked round: going on would only lead up to it. Without a target it is false.
struct OnlyPeopleBetweenDecision final : NPCDecision {
    RECORD()
    LayerMask FIELD(sight);  ///< what else hides it

    bool GetDecision(Mind& mind) const override {
        const NPCTarget target = mind.BestTarget();
        if (!target) return false;
        const NPCController& body = mind.GetNPCController();
        const Vec3 from = body.GetNPCPosition() + body.Status().Info->npcShootOffset;
        const Vec3 way = target.Transform->Pose().Position() + target.ShootOffset - from;
        return !mind.Around().world.Get<Physics>().Raycast({from, way.Normalized()}, way.Length(),
                                                           {sight, Triggers::Ignored});
    }
};

struct PlayerInVehicleDecision final : NPCDecision {
    RECORD()
    bool GetDecision(Mind& mind) const override {
        return mind.Around().currentActorProcessor.IsCurrentActorHasVehicle();
    }
};

struct PoliceStarsGraterThanDecision final : NPCDecision {
    RECORD()
    int FIELD(policeStars);
    bool GetDecision(Mind& mind) const override {
        return mind.Around().policeManager.CurrentCriminalStars() > policeStars;
    }
};

struct RandomDecision final : NPCDecision {
    RECORD()
    RangedFloat FIELD(minMaxRandom, {0, 1}, nullptr, {0, 1});
    bool GetDecision(Mind& mind) const override {
        return minMaxRandom.InRange(mind.Around().world.GetRandom().Share());
    }
};

struct RangeToTargetDecision final : NPCDecision {
    RECORD()
    RangeTargetType FIELD(targetType);
    float FIELD(targetRange, 0, "m");
    bool FIELD(isGreater);
    bool FIELD(excludeYCoord);

    /// Without a target it is 0.
    bool GetDecision(Mind& mind) const override {
        const float distance = DistanceTo(TargetPoint(mind), mind.GetNPCController().GetNPCPosition());
        return isGreater ? distance > targetRange : distance <= targetRange;
    }
    float DistanceTo(std::optional<Vec3> point, Vec3 position) const {
        if (!point) return 0;
        return excludeYCoord ? Distance(point->Flat(), position.Flat()) : Distance(*point, position);
    }
    std::optional<Vec3> TargetPoint(Mind& mind) const {
        if (targetType == RangeTargetType::Player) return mind.Around().playerManager.GetPlayerPosition();
        const Object* const target = targetType == RangeTargetType::BestTarget
                                         ? mind.BestTarget().Transform
                                         : mind.GetNPCController().GetShootTarget();
        return target ? std::optional(target->Pose().Position()) : std::nullopt;
    }
};

struct RolloutAvailableDecision final : NPCDecision {
    RECORD()
    bool GetDecision(Mind& mind) const override { return mind.GetNPCController().IsCanRollout(); }
};

struct TargetInVehicleDecision final : NPCDecision {
    RECORD()
    bool GetDecision(Mind& mind) const override {
        const NPCTarget target = mind.BestTarget();
        return target && target.TargetState == NPCTargetState::InVehicle;
    }
};

struct TargetInVisionDecision final : NPCDecision {
    RECORD()
    VisionTargetType FIELD(targetType);
    bool GetDecision(Mind& mind) const override {
        if (targetType == VisionTargetType::ShootTarget) return mind.GetNPCController().IsShootTargetInVision();
        const NPCTarget target = mind.BestTarget();
        return mind.GetNPCController().IsTargetInVision(target.Transform, target.ShootOffset);
    }
};

struct TrueDecision final : NPCDecision {
    RECORD()
    bool GetDecision(Mind&) const override { return true; }
};

struct VisionCheckAndShootDecision final : NPCDecision {
    RECORD()
    bool GetDecision(Mind& mind) const override {
        const bool isSeen = mind.GetNPCController().IsShootTargetInVision();
        if (isSeen) mind.GetNPCController().ShootInTarget();
        return isSeen;
    }
};

struct WaitTimeDecision final : NPCDecision {
    RECORD()
    float FIELD(waitTime, 2, "s");
    bool GetDecision(Mind& mind) const override {
        if (mind.WaitTimeFloat == Mind::NotWaiting) mind.WaitTimeFloat = mind.Now();
        return waitTime < mind.Now() - mind.WaitTimeFloat;
    }
};

}  // namespace Vontra::Zan::Mission::NPC::NPCBehaviour::Decisions
