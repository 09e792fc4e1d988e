#pragma once

#include "world/city/CityLayout.h"
#include "world/city/scenery/CityProp.h"
#include "world/city/scenery/Footprint.h"

namespace Vontra::Zan::Mission::City {

/// The stalls and tables of a market, row by row.
std::vector<CityProp> StallsIn(const CityBlock& block, const CityLayout& layout);
/// All that grows, lies or stands in a block besides its houses, which have `taken` their room.
std::vector<CityProp> PropsIn(const CityBlock& block, const CityLayout& layout, const std::vector<Footprint>& taken);

}  // namespace Vontra::Zan::Mission::City
