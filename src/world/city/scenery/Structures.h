#pragma once

#include "engine/render/scenery/Scenery.h"
#include "engine/render/scenery/StreetLook.h"
#include "world/city/CityLayout.h"

namespace engine {
class Models;
}

namespace Vontra::Zan::Mission::City {

/// What stands on pillars, and the surf: piers, the railway without trains.
Scenery BuildStructures(const CityLayout& layout, Models& models);
/// A flat roof to drive on, open below.
Model BuildDeck(const CityBlock& block, const CityLayout& layout);
/// The houses and vans of a quarter that somebody can own.
Scenery BuildShops(const CityLayout& layout, const Quarter& quarter, Models& models);

}  // namespace Vontra::Zan::Mission::City
