#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Mission::VoidZone {

/// What lies on the ground and hurts.
ENUM(VoidZoneType, None = 0, Acid = 1, BeachBoss = 2)

}  // namespace Vontra::Zan::Mission::VoidZone

namespace Vontra {
using Zan::Mission::VoidZone::VoidZoneType;
}
