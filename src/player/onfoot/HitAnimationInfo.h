#pragma once

#include "engine/animation/AnimationClip.h"
#include "services/content/IInfo.h"

namespace Vontra::Zan::Mission::Player {

/// How someone flinches when he is hit.
struct HitAnimationInfo final : IInfo {
    RECORD()
    Asset<AnimationClip> FIELD(HitAnim);
};

}  // namespace Vontra::Zan::Mission::Player

namespace Vontra {
using namespace Zan::Mission::Player;
}
