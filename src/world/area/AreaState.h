#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Mission::Area {

/// Who holds a district. The numbers are places on curves.
ENUM(AreaState,
     Red = 0,          // a gang, which attacks the player
     Gray = 10,        // a gang that can be driven out
     LightGreen = 20,  // being taken over
     Green = 30)       // the player

}  // namespace Vontra::Zan::Mission::Area

namespace Vontra {
using namespace Zan::Mission::Area;
}
