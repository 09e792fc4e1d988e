#pragma once

#include "core/Names.h"
#include "engine/objects/Object.h"

namespace Vontra::Zan::Mission::Player {

/// What someone holds on to and looks for with elbows and knees. Each may be missing.
struct HumanoidIKFollowTargets {
    Ref<Object> LeftHand, RightHand, LeftFoot, RightFoot;
    Ref<Object> LeftKnee, RightKnee, LeftElbow, RightElbow;
};

}  // namespace Vontra::Zan::Mission::Player

namespace Vontra {
using namespace Zan::Mission::Player;
}
