#pragma once

#include "world/city/CityLayout.h"
#include "world/city/scenery/CityProp.h"

namespace Vontra::Zan::Mission::City {

/// A straight way of people on foot over a market or through a park, free of all that stands there.
struct SquareWay {
    Vec2 from, to;
    bool leadsToSight = false;  ///< where they stop and look at something
};

/// Between its pavements and past its stalls, so that each place is reached from a pavement.
std::vector<SquareWay> WaysOver(const CityBlock& block, const CityLayout& layout, const std::vector<CityProp>& things,
                                const std::vector<Vec2>& pavements);

}  // namespace Vontra::Zan::Mission::City
