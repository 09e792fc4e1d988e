#pragma once

#include "world/city/CityLayout.h"
#include "world/city/scenery/CityProp.h"

namespace Vontra::Zan::Mission::City {

/// Lamps, trees, benches and what else stands along a street between two junctions.
std::vector<CityProp> PropsAlong(const StreetRun& run, const CityLayout& layout);

}  // namespace Vontra::Zan::Mission::City
