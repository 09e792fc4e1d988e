#include <algorithm>

#include "engine/math/Random.h"
#include "engine/objects/World.h"
#include "npc/boss/BaseBossController.h"
#include "npc/boss/mind/BossBehaviourController.h"
#include "player/manager/IPlayerManager.h"
#include "services/sound/ISoundManager.h"
#include "services/vfx/IVFXManager.h"

// How bosses move, wait and look.
namespace Vontra::Zan::Mission::Boss::BossBehaviour::Actions {

using Mind = BossBehaviourController;

namespace {

Vec3 WayFromPlayer(const BaseBossController& boss) {
    return (boss.GetBossPosition() - boss.Around().playerManager.GetPlayerPosition()).Normalized();
}
float DistanceToKeyPoint(const BaseBossController& boss, int index) {
    return Distance(boss.GetKeyPoints()[index].position, boss.GetBossPosition());
}
/// Those of the numbers that there are here.
std::vector<int> Known(const BaseBossController& boss, std::vector<int> points) {
    std::erase_if(points, [&](int each) {
        return each < 0 || each >= static_cast<int>(boss.GetKeyPoints().size());
    });
    return points;
}

struct Selected {
    int point = -1;
};

}  // namespace

struct ChargeToPlayer final : BossAction {
    RECORD()
    Asset<AnimationClip> FIELD(animation);
    float FIELD(overDistance, 0, "m");  ///< behind the player

    void OnEnterInState(Mind& mind) const override {
        BaseBossController& boss = mind.GetBossController();
        boss.SetCustomAnimation(animation);
        const Vec3 player = boss.Around().playerManager.GetPlayerPosition();
        const Vec3 beyond = player - WayFromPlayer(boss) * overDistance;
        boss.SetMovementPoint({beyond.x, boss.GetBossPosition().y, beyond.z});
    }
    void OnExitFromState(Mind& mind) const override { mind.GetBossController().SetCustomAnimation({}); }
};

struct ClearAllLimitedActions final : BossAction {
    RECORD()
    void DoAction(Mind& mind) const override { mind.ClearAllLimitedActions(); }
};

struct InvulnerabilityAction final : BossAction {
    RECORD()
    Asset<AnimationClip> FIELD(animation);
    std::string FIELD(effect, "None", "VisualEffect");

    void OnEnterInState(Mind& mind) const override {
        BaseBossController& boss = mind.GetBossController();
        boss.SetCustomAnimation(animation);
        boss.SetInvulnerability(true);
        boss.Around().vfxManager.PlayEffect(Effect(boss));
    }
    void OnExitFromState(Mind& mind) const override {
        BaseBossController& boss = mind.GetBossController();
        boss.SetCustomAnimation({});
        boss.SetInvulnerability(false);
        boss.Around().vfxManager.StopEffect(Effect(boss));
    }
    SizedBoxEffectParametrs Effect(const BaseBossController& boss) const {
        constexpr Vec3 Middle(0, 2.2f, 0), Size(4.6f, 5, 4.6f);  // m
        SizedBoxEffectParametrs parameters;
        parameters.Set(effect, &boss.Presenter().Owner(), Middle, Size);
        return parameters;
    }
};

struct LookOnPlayerAction final : BossAction {
    RECORD()
    void DoAction(Mind& mind) const override {
        BaseBossController& boss = mind.GetBossController();
        if (const Object* const player = boss.Around().playerManager.GetNPCTargetTransform())
            boss.RotateOnTarget(*player);
    }
};

struct MoveToKeyPointAction final : BossAction {
    RECORD()
    int FIELD(keyPointIndex);
    void DoAction(Mind& mind) const override { mind.GetBossController().MoveToKeyPoint(keyPointIndex); }
};

struct MoveToNearestKeyPointAction final : BossAction {
    RECORD()
    std::vector<int> FIELD(availablePointsIndex);

    void OnEnterInState(Mind& mind) const override {
        const BaseBossController& boss = mind.GetBossController();
        const std::vector<int> points = Known(boss, availablePointsIndex);
        const auto distance = [&](int each) { return DistanceToKeyPoint(boss, each); };
        const auto nearest = std::ranges::min_element(points, {}, distance);
        mind.NotesOf<Selected>(*this).point = nearest == points.end() ? -1 : *nearest;
    }
    void DoAction(Mind& mind) const override {
        mind.GetBossController().MoveToKeyPoint(mind.NotesOf<Selected>(*this).point);
    }
};

struct MoveToPlayerAction final : BossAction {
    RECORD()
    float FIELD(distance, 0, "m");
    void DoAction(Mind& mind) const override {
        BaseBossController& boss = mind.GetBossController();
        boss.SetMovementPoint(boss.Around().playerManager.GetPlayerPosition() + WayFromPlayer(boss) * distance);
    }
};

struct MoveToRandomKeyPointAction final : BossAction {
    RECORD()
    std::vector<int> FIELD(availablePointsIndex);
    float FIELD(minDistance, 10, "m");

    /// One that is far enough away, else the farthest.
    void OnEnterInState(Mind& mind) const override {
        const BaseBossController& boss = mind.GetBossController();
        const std::vector<int> points = Known(boss, availablePointsIndex);
        int& selected = mind.NotesOf<Selected>(*this).point;
        selected = -1;
        if (points.empty()) return;
        const auto distance = [&](int each) { return DistanceToKeyPoint(boss, each); };
        std::vector<int> far;
        std::ranges::copy_if(points, std::back_inserter(far), [&](int each) { return distance(each) >= minDistance; });
        Random& random = boss.Around().world.GetRandom();
        selected = far.empty() ? *std::ranges::max_element(points, {}, distance)
                               : far[static_cast<size_t>(random.Range(0, static_cast<int>(far.size())))];
    }
    void DoAction(Mind& mind) const override {
        mind.GetBossController().MoveToKeyPoint(mind.NotesOf<Selected>(*this).point);
    }
};

struct RepeatCounterAction final : BossAction {
    RECORD()
    int FIELD(cycleLimit, 1, nullptr, {1, 1000});
    int GetCycleLimit() const override { return cycleLimit; }
};

struct SetCustomAnimationAction final : BossAction {
    RECORD()
    Asset<AnimationClip> FIELD(animationClip);
    std::string FIELD(sound, "None", "SoundTypes");
    void OnEnterInState(Mind& mind) const override {
        BaseBossController& boss = mind.GetBossController();
        boss.SetCustomAnimation(animationClip);
        boss.Around().soundManager.Play(sound, boss.Presenter().Owner());
    }
};

struct SetMovementSpeedAction final : BossAction {
    RECORD()
    float FIELD(speed, 0, "m/s");
    float FIELD(acceleration, 0, "m/s2");
    bool FIELD(returnToDefaultOnExit);
    void OnEnterInState(Mind& mind) const override { mind.GetBossController().SetMovementSpeed({speed, acceleration}); }
    void OnExitFromState(Mind& mind) const override {
        if (returnToDefaultOnExit) mind.GetBossController().SetDefaultMovementSpeed();
    }
};

struct WaitAction final : BossAction {
    RECORD()
    float FIELD(waitTime, 1, "s");

    struct Wait {
        double end = 0;  // s
    };
    void OnEnterInState(Mind& mind) const override {
        mind.NotesOf<Wait>(*this).end = mind.GetBossController().Now() + waitTime;
    }
    bool IsCurrentActionsOver(Mind& mind) const override {
        return mind.GetBossController().Now() > mind.NotesOf<Wait>(*this).end;
    }
};

}  // namespace Vontra::Zan::Mission::Boss::BossBehaviour::Actions
