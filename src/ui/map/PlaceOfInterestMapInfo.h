#pragma once

#include "ui/map/IBaseMapInfo.h"
#include "world/map/MapIconType.h"

namespace Vontra::Zan::Global::Map {

/// A place that is of use to him.
struct PlaceOfInterestMapInfo : IBaseMapInfo {
    MapIconType IconType{};
};

}  // namespace Vontra::Zan::Global::Map
