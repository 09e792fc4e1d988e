#pragma once

#include "core/Names.h"
#include "engine/animation/AnimationClip.h"
#include "engine/animation/HumanBone.h"
#include "engine/data/Assets.h"

namespace Vontra::Zan::Mission::Player {

/// One blow: data/fightmoves/<name>.json5
struct MeleeFightMoveInfo {
    DECLARE_ASSET("fightmoves")

    Asset<AnimationClip> FIELD(hitAnimation);
    Asset<AnimationClip> FIELD(idleAnimation);                         ///< how one stands between two such blows
    float FIELD(hitTimePercent, 0.5f, "lengths of the blow", {0, 1});  ///< when it lands
    float FIELD(animationTimePercent, 0.9f, "lengths of the blow", {0, 1});
    float FIELD(moveShift, 0, "m", {0, 20});  ///< how far it reaches
    HumanBone FIELD(attackBone, HumanBone::Hips);
    Vec3 FIELD(attackBoneOffset, {}, "m");

    float GetHitTime() const { return hitAnimation->Length() * hitTimePercent; }
    float GetAnimationEndTime() const { return hitAnimation->Length() * animationTimePercent; }
};

}  // namespace Vontra::Zan::Mission::Player

namespace Vontra {
using Zan::Mission::Player::MeleeFightMoveInfo;
}
