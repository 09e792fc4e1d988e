#pragma once

#include "engine/render/scenery/Scenery.h"
#include "world/city/CityPlan.h"

namespace engine {
class Models;
}

namespace Vontra::Zan::Mission::City {

/// The houses and vans of a quarter that somebody can own.
Scenery BuildShops(const CityPlan& plan, const Quarter& quarter, Models& models);

}  // namespace Vontra::Zan::Mission::City
