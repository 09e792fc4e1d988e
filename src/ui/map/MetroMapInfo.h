#pragma once

#include "world/map/IBaseMapInfo.h"

namespace Vontra::Zan::Global::Map {

/// A station.
struct MetroMapInfo : IBaseMapInfo {};

}  // namespace Vontra::Zan::Global::Map
