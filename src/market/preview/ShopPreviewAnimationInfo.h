#pragma once

#include "engine/animation/AnimationClip.h"
#include "engine/data/Assets.h"
#include "services/content/IInfo.h"

namespace Vontra::Zan::Global::Market {

ENUM(ShopPreviewAnimationType, IdleAfterFinish = 0, StayOnAnimation = 1)

/// How he shows what he looks at in a shop.
struct ShopPreviewAnimationInfo final : IInfo {
    RECORD()
    ShopPreviewAnimationType FIELD(animationType);
    Asset<AnimationClip> FIELD(animation);
};

}  // namespace Vontra::Zan::Global::Market

namespace Vontra {
using namespace Zan::Global::Market;
}
