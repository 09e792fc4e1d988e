#pragma once

#include "world/map/IBaseMapInfo.h"

namespace Vontra::Zan::Global::Map {

/// Where a gang lives.
struct CampMapInfo : IBaseMapInfo {
    int DifficultValue = 0;  ///< 0 to 2
    std::string DifficultName;
};

}  // namespace Vontra::Zan::Global::Map
