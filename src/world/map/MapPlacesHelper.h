#pragma once

#include "core/Manager.h"
#include "world/map/MapIconType.h"

namespace Vontra::Zan::Mission::Map {

ENUM(PlaceType, None = 0, Home = 1, Hospital = 2, Police = 3, TutorialStart = 4, Port = 5, EliteHome = 6)

struct MapPlace {
    Map::PlaceType FIELD_AS(PlaceType, "PlaceType");
    MapIconType FIELD(IconType);  ///< None: it isn't on the map
    Ref<Object> FIELD(PlacePoint);
    std::string FIELD(DependentBuilding);  ///< it is there once he owns that
};

/// The places of a location where the player can find himself again.
class MapPlacesHelper final : public Component {
    COMPONENT()
    std::vector<MapPlace> FIELD(places);

public:
    const std::vector<MapPlace>& Places() const { return places; }
    /// The first one of that kind; throws when there is none.
    const Object& GetMapPlacePoint(PlaceType type) const;
};

}  // namespace Vontra::Zan::Mission::Map

namespace Vontra {
using namespace Zan::Mission::Map;
}
