#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Mission::NPC {

/// Where something stands in someone's way.
ENUM(CollisionSensorType, Front = 0, Right = 1, Left = 2)

}  // namespace Vontra::Zan::Mission::NPC

namespace Vontra {
using Zan::Mission::NPC::CollisionSensorType;
}
