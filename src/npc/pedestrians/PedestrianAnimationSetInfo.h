#pragma once

#include "engine/animation/AnimationClip.h"
#include "engine/data/Assets.h"
#include "services/content/IInfo.h"

namespace Vontra::Zan::Mission::Pedestrian {

/// How someone stands and walks for a while.
struct PedestrianAnimationSetInfo : IInfo {
    RECORD()

    Asset<AnimationClip> FIELD(idleClip);
    Asset<AnimationClip> FIELD(walkClip);
};

}  // namespace Vontra::Zan::Mission::Pedestrian

namespace Vontra {
using namespace Zan::Mission::Pedestrian;
}
