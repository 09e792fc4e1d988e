#pragma once

#include "core/Names.h"
#include "engine/data/Type.h"
#include "engine/math/Quat.h"

namespace Vontra::Zan::Mission::QuestManager {

/// Where something of a quest stands: in data [x, z, heading, height], as on the plan of the city. Heading and height
/// may be missing.
struct Spot {
    Vec3 position;
    Quat rotation;
};

}  // namespace Vontra::Zan::Mission::QuestManager

namespace Vontra {
using namespace Zan::Mission::QuestManager;
}

namespace engine {
DECLARE_TYPE_READ(Vontra::Spot)
}
