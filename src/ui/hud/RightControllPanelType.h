#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Mission::Hud {

/// The controls at the player's right hand, by how he moves.
ENUM(RightControllPanelType, Walking, Swimming, Ragdoll, Fly)

}  // namespace Vontra::Zan::Mission::Hud

namespace Vontra {
using namespace Zan::Mission::Hud;
}
