#include "player/onfoot/Flinch.h"

#include "engine/animation/Animator.h"
#include "player/onfoot/HitAnimationInfo.h"

namespace Vontra::Zan::Mission::Player {

void Flinch::Play(Animator& animator, bool hasRangeWeapon) {
    constexpr int HitInMeleeFightProbability = 50, HitInRangeFightProbability = 20;
    const int draw = random->Range(0, 100);
    if (draw > (hasRangeWeapon ? HitInRangeFightProbability : HitInMeleeFightProbability)) return;
    const auto all = databaseManager->GetAllInfoByType<HitAnimationInfo>();
    animator.Controller().SetClip("SimpleMeleeHit",
                                  all[static_cast<size_t>(random->Range(0, static_cast<int>(all.size())))]->HitAnim);
    animator.SetTrigger("MeleeHit");
}

}  // namespace Vontra::Zan::Mission::Player
