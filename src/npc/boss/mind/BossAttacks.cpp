#include <algorithm>

#include "combat/camera/ICameraManager.h"
#include "engine/math/Scalar.h"
#include "npc/INPCManager.h"
#include "npc/boss/BaseBossController.h"
#include "npc/boss/mind/BossBehaviourController.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/manager/IPlayerManager.h"
#include "services/sound/ISoundManager.h"
#include "services/vfx/IVFXManager.h"
#include "world/targetmark/ITargetMarkManager.h"

// How bosses hurt, and who helps them.
namespace Vontra::Zan::Mission::Boss::BossBehaviour::Actions {

using Mind = BossBehaviourController;

namespace {

/// When an area attack ends.
ENUM(StopType, None = 0, OneCycle = 1, HitPlayer = 2)

}  // namespace

struct AOEAttackAction final : BossAction {
    RECORD()
    float FIELD(delayBeforeAttacks, 0, "s");
    std::vector<float> FIELD(delaysBeforeDealDamage);  ///< s
    float FIELD(delayBeforeStop, 0, "s");
    Asset<AnimationClip> FIELD(attackAnimation);
    std::string FIELD(animationKeyName);  ///< without a clip
    Bounds FIELD(aoeBounds);              ///< seen from the boss
    StopType FIELD(stopType);
    bool FIELD(hitsOnce);                            ///< whom the boss has run over isn't hit again in the same attack
    std::string FIELD(sound, "None", "SoundTypes");  ///< when it hurts first
    std::string FIELD(effect, "None", "VisualEffect");  ///< the same

    // All times count from the start of the last attack.
    enum class State { None, Attack, PostAttack, Stop };
    struct Attack {
        State state = State::None;
        size_t damageIndex = 0;
        bool hasHit = false;
        double lastStart = -1e9;  // s
    };

    void OnEnterInState(Mind& mind) const override {
        Attack& attack = mind.NotesOf<Attack>(*this);
        attack.state = State::None;
        attack.damageIndex = 0;
    }
    void DoAction(Mind& mind) const override {
        Attack& attack = mind.NotesOf<Attack>(*this);
        BaseBossController& boss = mind.GetBossController();
        const double passed = boss.Now() - attack.lastStart;
        if (attack.state == State::None && passed > delayBeforeAttacks) {
            Begin(boss);
            attack.lastStart = boss.Now();
            attack.state = State::Attack;
            attack.hasHit = false;
        } else if (attack.state == State::Attack) {
            Strike(boss, attack, passed);
        } else if (attack.state == State::PostAttack && passed > delayBeforeStop) {
            attack.damageIndex = 0;
            attack.state = stopType == StopType::OneCycle ? State::Stop : State::None;
        }
    }
    void Begin(BaseBossController& boss) const {
        if (attackAnimation) return boss.SetCustomAnimation(attackAnimation, true);
        if (!animationKeyName.empty()) boss.SetAnimationTrigger(animationKeyName);
    }
    void Strike(BaseBossController& boss, Attack& attack, double passed) const {
        if (attack.damageIndex < delaysBeforeDealDamage.size()) {
            if (passed <= delaysBeforeDealDamage[attack.damageIndex]) return;
            if (attack.damageIndex++ == 0) Show(boss);
            if (!attack.hasHit || !hitsOnce) attack.hasHit = boss.AOEAttack(aoeBounds);
            if (attack.hasHit && stopType == StopType::HitPlayer) {
                attack.state = State::Stop;
                return;
            }
        }
        if (attack.damageIndex >= delaysBeforeDealDamage.size()) attack.state = State::PostAttack;
    }
    void Show(const BaseBossController& boss) const {
        const Vec3 place = boss.Presenter().Pose().ToWorld().Point({aoeBounds.center.x, 0, aoeBounds.center.z});
        boss.Around().soundManager.Play(sound, place);
        SizedExplosionParametrs parameters(effect);
        parameters.Set(place, Max(aoeBounds.half.x, aoeBounds.half.z));
        boss.Around().vfxManager.PlayEffect(parameters);
        constexpr float Felt = 15;  // m
        if (effect != "None" && Distance(boss.Around().playerManager.GetPlayerPosition(), place) < Felt) {
            boss.Around().cameraManager.StartCameraEffect(CameraEffect::Hit);
        }
    }
    void OnExitFromState(Mind& mind) const override { mind.GetBossController().SetCustomAnimation({}); }
    bool IsCurrentActionsOver(Mind& mind) const override { return mind.NotesOf<Attack>(*this).state == State::Stop; }
};

struct AttackPlayerAction final : BossAction {
    RECORD()
    int FIELD(weaponIndex);
    void DoAction(Mind& mind) const override {
        BaseBossController& boss = mind.GetBossController();
        Object* const player = boss.Around().playerManager.GetNPCTargetTransform();
        if (player) {
            boss.StartUseWeapon(*player, boss.Around().currentActorProcessor.GetNPCTargetOffset(), weaponIndex);
        }
    }
};

struct CancelAttackAction final : BossAction {
    RECORD()
    void OnEnterInState(Mind& mind) const override { mind.GetBossController().CancelUseWeapon(); }
};

struct PeriodicAttackAction final : BossAction {
    RECORD()
    int FIELD(weaponIndex);
    float FIELD(attackPeriod, 1, "s");
    float FIELD(delayBetweenAttacks, 1, "s");
    float FIELD(delayBetweenPeriodsTime, 1, "s");
    Asset<AnimationClip> FIELD(attackAnimation);
    Asset<AnimationClip> FIELD(idleAnimation);

    static constexpr double Unset = -1;
    struct Period {
        double start = Unset, lastAttack = Unset;  // s
    };
    void OnEnterInState(Mind& mind) const override { mind.NotesOf<Period>(*this) = {}; }
    void DoAction(Mind& mind) const override {
        Period& period = mind.NotesOf<Period>(*this);
        BaseBossController& boss = mind.GetBossController();
        const double now = boss.Now();
        if (period.start == Unset) period.start = now;
        if (now - period.start < attackPeriod) {
            boss.SetCustomAnimation(attackAnimation);
            if (now - period.lastAttack >= delayBetweenAttacks) {
                period.lastAttack = now;
                Attack(boss);
            }
        } else if (now - period.lastAttack >= delayBetweenPeriodsTime) {
            period.start = Unset;
        } else {
            boss.SetCustomAnimation(idleAnimation);
        }
    }
    void Attack(BaseBossController& boss) const {
        const Object* const player = boss.Around().playerManager.GetNPCTargetTransform();
        if (!player) return;
        boss.AttackWithWeapon(weaponIndex, *player, boss.Around().currentActorProcessor.GetNPCTargetOffset());
    }
    void OnExitFromState(Mind& mind) const override { mind.GetBossController().SetCustomAnimation({}); }
};

struct SpawnNPCAction final : BossAction {
    RECORD()
    int FIELD(spawnSetIndex);

    struct Helpers {
        std::vector<int> ids;  // who live
    };
    void OnEnterInState(Mind& mind) const override {
        const BaseBossController& boss = mind.GetBossController();
        const NPCSpawnSet* const set = boss.GetNPCSpawnSetByIndex(spawnSetIndex);
        if (!set) return;
        for (const QwestNPCSpawn& spawn : set->spawns) {
            mind.NotesOf<Helpers>(*this).ids.push_back(boss.Around().npcManager.SpawnQuestNPC(spawn));
        }
    }
    void DoAction(Mind& mind) const override {
        const BaseBossController::Surroundings& around = mind.GetBossController().Around();
        std::erase_if(mind.NotesOf<Helpers>(*this).ids, [&](int id) {
            const bool fights = around.npcManager.IsNPCAllRight(id);
            Vec3 headOffset;
            const Vec3 position = around.npcManager.GetNPCPosition(id, headOffset);
            if (fights) around.targetMarkManager.SetTarget("EnemyTarget", id, position, headOffset);
            if (!fights) around.targetMarkManager.RemoveTargetMark(id);
            return !fights;
        });
    }
    /// They forget the boss.
    void OnExitFromState(Mind& mind) const override {
        const BaseBossController::Surroundings& around = mind.GetBossController().Around();
        for (const int id : mind.NotesOf<Helpers>(*this).ids) {
            if (around.npcManager.IsNPCAllRight(id)) {
                around.npcSettings.SetNPCBehaviour(id, NPC::NPCBehaviourType::Running);
            }
            around.npcSettings.SetMapIconForNPC(id, MapIconType::None);
            around.npcSettings.SetNPCRemovableInactiveSector(id, true);
        }
    }
    bool IsCurrentActionsOver(Mind& mind) const override { return mind.NotesOf<Helpers>(*this).ids.empty(); }
};

struct TakeWeaponInHandAction final : BossAction {
    RECORD()
    int FIELD(weaponIndex);  ///< -1: none
    void OnEnterInState(Mind& mind) const override { mind.GetBossController().PlaceWeaponModelInHand(weaponIndex); }
};

}  // namespace Vontra::Zan::Mission::Boss::BossBehaviour::Actions
