#pragma once

#include "engine/data/Enum.h"

namespace Vontra::Zan::Mission::Police {

// clang-format off
/// What the police don't like.
ENUM(Criminal, MeleeHitNPC = 0, MeleeHitCar = 10, RangeHitNPC = 20, RangeHitCar = 30, RangeHitEmpty = 31,
     KnockNPCOnCar = 40, KnockCarOnCar = 50, KillNPC = 60, KillCar = 70, EjectNPCFromVehicle = 80, ATMHacking = 90,
     TryAccidentWithNPC = 100)
// clang-format on

}  // namespace Vontra::Zan::Mission::Police

namespace Vontra {
using namespace Zan::Mission::Police;
}
