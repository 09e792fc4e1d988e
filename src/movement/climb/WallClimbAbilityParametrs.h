#pragma once

#include "engine/physics/LayerMask.h"
#include "movement/ability/AbilityInfo.h"

namespace Vontra::Zan::Mission::Ability::WallClimb {

struct WallClimbAbilityParametrs final : BaseAbilityParametrs {
    RECORD()
    engine::LayerMask FIELD(LayerMask);                 ///< on which walls lie
    float FIELD(StartClimbDistance, 1, "m", {0, 10});   ///< how far he feels for them
    float FIELD(ClimbDistance, 0.42f, "m", {0.3, 10});  ///< that he keeps to the wall
    float FIELD(HorizontalSpeed, 2.5f, "m/s", {0, 100});
    float FIELD(VerticalSpeed, 3, "m/s", {0, 100});
    float FIELD(SprintVerticalSpeed, 5, "m/s", {0, 100});
    float FIELD(RotateSpeed, 10, "1/s", {0, 50});           ///< towards the wall
    float FIELD(BreakClimbOnJumpTime, 0.6f, "s", {0, 10});  ///< that he leaves walls alone after jumping off one
    float FIELD(JumpVelocity, 6.8f, "m/s", {0, 100});       ///< up from the last hold, on to the roof
};

}  // namespace Vontra::Zan::Mission::Ability::WallClimb
