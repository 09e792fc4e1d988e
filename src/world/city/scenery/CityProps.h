#pragma once

#include <string>

#include "world/city/CityLayout.h"
#include "world/city/scenery/Footprint.h"

namespace Vontra::Zan::Mission::City {

/// A thing that stands in the city, by the name of its model.
struct CityProp {
    std::string model;
    Vec3 at;
    float heading = 0;  ///< degrees
};

/// Lamps, trees, benches and what else stands along a street between two junctions.
std::vector<CityProp> PropsAlong(const StreetRun& run, const CityLayout& layout);
/// The stalls and tables of a market, row by row.
std::vector<CityProp> StallsIn(const CityBlock& block, const CityLayout& layout);
/// What else grows, lies or stands in a block besides its houses.
std::vector<CityProp> PropsIn(const CityBlock& block, const CityLayout& layout, const std::vector<Footprint>& taken);

}  // namespace Vontra::Zan::Mission::City
