#pragma once

#include "engine/render/scenery/Scenery.h"
#include "world/city/CityLayout.h"

namespace engine {
class Models;
}

namespace Vontra::Zan::Mission::City {

/// Where the land ends in sand, that goes on below the water, with foam where it comes out.
void AddBeaches(const CityLayout& layout, Models& models, Scenery& scenery);

}  // namespace Vontra::Zan::Mission::City
