#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Mission::Aerostat {

/// What the player can do with the balloon that he looks at: tie it to himself, or let it go.
ENUM(AerostatButtonType, None = 0, Bind = 10, Unbind = 20)

}  // namespace Vontra::Zan::Mission::Aerostat

namespace Vontra {
using namespace Zan::Mission::Aerostat;
}
