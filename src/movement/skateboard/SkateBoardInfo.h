#pragma once

#include "engine/animation/AnimatorController.h"
#include "services/items/ClothesInfo.h"

namespace Vontra::Zan::Common::SkateBoard {

/// Worn on the back until he rides it. How well he does is the stat "Stat/Ability/SkateBoarding".
struct SkateBoardInfo final : Items::ClothesInfo {
    RECORD()
    AnimatorController FIELD(animatorController);  ///< of its model
};

}  // namespace Vontra::Zan::Common::SkateBoard

namespace Vontra {
using namespace Zan::Common::SkateBoard;
}
