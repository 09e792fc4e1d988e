#include "player/onfoot/Flinch.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Object.h"
#include "player/onfoot/HitAnimationInfo.h"

namespace Vontra::Zan::Mission::Player {

void Flinch::Play(Animator& animator, bool hasRangeWeapon, Vec3 hitDirection) {
    constexpr int HitInMeleeFightProbability = 50, HitInRangeFightProbability = 20;
    const int draw = random->Range(0, 100);
    if (draw > (hasRangeWeapon ? HitInRangeFightProbability : HitInMeleeFightProbability)) return;
    const Vec3 source = animator.Pose().DirectionToLocal(-hitDirection);
    const float from = std::atan2(source.x, source.z) * ToDegrees;
    const auto all = databaseManager->GetAllInfoByType<HitAnimationInfo>();
    const auto nearest = std::ranges::min_element(
        all, {}, [&](const HitAnimationInfo* each) { return std::abs(DeltaAngle(each->From, from)); });
    animator.Controller().SetClip("SimpleMeleeHit", (*nearest)->HitAnim);
    animator.SetTrigger("MeleeHit");
}

}  // namespace Vontra::Zan::Mission::Player
