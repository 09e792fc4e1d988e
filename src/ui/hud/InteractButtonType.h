#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Mission::Hud {

/// What the player can take or get into where he stands.
ENUM(InteractButtonType, None = 0, Car = 10, SkateBoard = 20)

}  // namespace Vontra::Zan::Mission::Hud

namespace Vontra {
using namespace Zan::Mission::Hud;
}
