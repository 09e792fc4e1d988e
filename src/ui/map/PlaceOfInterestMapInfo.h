#pragma once

#include "world/map/IBaseMapInfo.h"

namespace Vontra::Zan::Global::Map {

/// A place that is of use to him.
struct PlaceOfInterestMapInfo : IBaseMapInfo {};

}  // namespace Vontra::Zan::Global::Map
