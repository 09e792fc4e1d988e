#include "engine/math/Vec3.h"
#include "npc/boss/BaseBossController.h"
#include "npc/boss/mind/BossBehaviourController.h"
#include "player/manager/IPlayerManager.h"

// What bosses decide by.
namespace Vontra::Zan::Mission::Boss::BossBehaviour::Decisions {

using Mind = BossBehaviourController;

struct ActionsOverDecision final : BossDecision {
    RECORD()
    bool GetDecision(Mind& mind) const override { return mind.CurrentActionsIsOver(); }
};

struct HealthDecision final : BossDecision {
    RECORD()
    float FIELD(healthProcent);  ///< of the boss's health, 0 to 1
    bool FIELD(isGreater);
    bool GetDecision(Mind& mind) const override {
        const float share = mind.GetBossController().GetBossStatus().HealthShare();
        return isGreater ? share >= healthProcent : share <= healthProcent;
    }
};

struct MovePointReachedDecision final : BossDecision {
    RECORD()
    float FIELD(stopDistance, 1, "m");
    bool GetDecision(Mind& mind) const override {
        const BaseBossController& boss = mind.GetBossController();
        return Distance(boss.GetBossPosition(), boss.GetMovementPoint()) <= stopDistance;
    }
};

struct RangeToPlayerDecision final : BossDecision {
    RECORD()
    float FIELD(targetRange, 0, "m");
    bool FIELD(isGreater);
    bool GetDecision(Mind& mind) const override {
        const BaseBossController& boss = mind.GetBossController();
        const float distance = Distance(boss.Around().playerManager.GetPlayerPosition(), boss.GetBossPosition());
        return isGreater ? distance >= targetRange : distance <= targetRange;
    }
};

struct RepeatsOutOfLimitDecision final : BossDecision {
    RECORD()
    bool GetDecision(Mind& mind) const override { return mind.CurrentActionsOutOfRepeatLimit(); }
};

}  // namespace Vontra::Zan::Mission::Boss::BossBehaviour::Decisions
