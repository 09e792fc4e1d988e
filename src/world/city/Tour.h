#pragma once

#include <vector>

#include "world/roads/RoadPoint.h"

namespace Vontra::Zan::Mission::City {

/// A drive along every street with traffic, lane by lane where they lie apart. It begins at the first point and turns
/// only where cars may.
std::vector<Vec3> TourOf(const std::vector<RoadPoint>& roads);

}  // namespace Vontra::Zan::Mission::City
