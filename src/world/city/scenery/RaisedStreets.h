#pragma once

#include "engine/render/scenery/Scenery.h"
#include "world/city/CityLayout.h"

namespace Vontra::Zan::Mission::City {

/// What stands on pillars: piers, and the railway without trains.
Scenery BuildRaisedStreets(const CityLayout& layout);
/// A flat roof to drive on, open below.
Model BuildDeck(const CityBlock& block, const CityLayout& layout);

}  // namespace Vontra::Zan::Mission::City
