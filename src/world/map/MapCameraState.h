#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Mission::Map {

/// How the map is looked at: from above, north up; or from behind the player, as he looks himself.
ENUM(MapCameraState, Ortho = 0, Perspective = 1)

/// How an icon lies: on the map, or upright before the camera.
ENUM(MapIconState, Flat = 0, LookOnCamera = 1)

}  // namespace Vontra::Zan::Mission::Map

namespace Vontra {
using Zan::Mission::Map::MapCameraState;
using Zan::Mission::Map::MapIconState;
}  // namespace Vontra
