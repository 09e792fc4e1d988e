#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Mission::VoidZone {

/// The form of an area that hurts.
ENUM(VoidZonePlacementType, Round, Box)

}  // namespace Vontra::Zan::Mission::VoidZone

namespace Vontra {
using Zan::Mission::VoidZone::VoidZonePlacementType;
}
