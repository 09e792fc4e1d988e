#pragma once

#include "combat/universaldialing/DamageType.h"
#include "engine/animation/AnimatorController.h"
#include "engine/animation/Avatar.h"
#include "engine/animation/HumanBone.h"
#include "engine/objects/Template.h"
#include "npc/boss/mind/BossBehaviourGraph.h"
#include "npc/shoot/NPCWeaponConfig.h"
#include "services/content/IInfo.h"

namespace Vontra::Zan::Mission::Boss {

struct DamageResist {
    DamageType FIELD_AS(Type, "DamageType");
    float FIELD(Resist);  ///< the share that does nothing
};

struct BossWeaponSettings {
    std::string FIELD(WeaponName, "", "NPCWeapon");
    Asset<AnimationClip> FIELD(AttackClip);
    float FIELD(ActionMoment, 0.5f, "share of the clip", {0, 1});  ///< when it goes off
    float FIELD(ActionAnimSpeed, 1, nullptr, {0.01, 100});
    HumanBone FIELD(PerformBone, HumanBone::RightHand);  ///< where it goes off without a muzzle
    bool FIELD(UseMuzzleIfPossible);
    Vec3 FIELD(PositionOffset, {}, "m");  ///< of its model in the boss's hand
    Quat FIELD(RotationOffset);
};

struct BossInfo final : IInfo {
    RECORD()
    Template FIELD(modelPrefab);
    Asset<Avatar> FIELD(animatorAvatar);
    AnimatorController FIELD(animator);
    Asset<BossBehaviour::BossBehaviourGraph> FIELD(behaviourGraph);
    float FIELD(maxHealth, 100, nullptr, {1, 1e9});
    std::vector<DamageResist> FIELD(damageResists);
    std::vector<BossWeaponSettings> FIELD(usedWeapons);  ///< his mind calls them by their numbers
    Vec3 FIELD(markOffset, {}, "m");
};

struct BossStatus {
    int BossID = 0;
    const Boss::BossInfo* BossInfo = nullptr;
    float CurrentHP = 0;
    bool IsDead = false;
    double DieTime = 0;  ///< s
    bool Invulnerability = false;

    float HealthShare() const { return CurrentHP / BossInfo->maxHealth; }
};

struct BossWeaponConfig : NPC::NPCWeaponConfig {
    const Boss::BossWeaponSettings* BossWeaponSettings;

    BossWeaponConfig(const IWeapon& weapon, const Boss::BossWeaponSettings& settings)
        : NPCWeaponConfig(&weapon), BossWeaponSettings(&settings) {
        PositionOffset = settings.PositionOffset;
        RotationOffset = settings.RotationOffset;
    }
};

}  // namespace Vontra::Zan::Mission::Boss

namespace Vontra {
using namespace Zan::Mission::Boss;
}
