#pragma once

#include "engine/animation/AnimationClip.h"
#include "services/content/IInfo.h"

namespace Vontra::Zan::Mission::Player {

/// How someone flinches when he is hit.
struct HitAnimationInfo final : IInfo {
    RECORD()
    Asset<AnimationClip> FIELD(HitAnim);
    float FIELD(From, 0, "degrees to the right of him", {0, 360});  ///< where the blow comes from
};

}  // namespace Vontra::Zan::Mission::Player

namespace Vontra {
using namespace Zan::Mission::Player;
}
