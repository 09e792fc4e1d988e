#include "world/map/MapPlacesHelper.h"

#include <stdexcept>

namespace Vontra::Zan::Mission::Map {

const Object& MapPlacesHelper::GetMapPlacePoint(Map::PlaceType type) const {
    for (const MapPlace& place : places) {
        if (place.PlaceType == type && place.PlacePoint) return *place.PlacePoint;
    }
    throw std::runtime_error("Not found map place for type '" + ToText(type) + "'.");
}

}  // namespace Vontra::Zan::Mission::Map
