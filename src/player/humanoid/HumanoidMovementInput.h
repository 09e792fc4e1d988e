#pragma once

#include "core/Names.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::NPC {

/// What someone on foot wants to do in one step.
struct HumanoidMovementInput {
    float ForwardInput = 0;  ///< along LookDirection, -1 to 1
    float SideInput = 0;     ///< to the right of it
    Vec3 LookDirection = Vec3::Forward();
    bool JumpInput = false;
    bool JumperMovement = false;  ///< a jump pad has thrown him: he turns slowly
    bool AimInput = false;        ///< he faces LookDirection and walks sideways
    bool SprintInput = false;
    bool JumpAsideInput = false;
};

}  // namespace Vontra::Zan::Mission::NPC

namespace Vontra {
using namespace Zan::Mission::NPC;
}
