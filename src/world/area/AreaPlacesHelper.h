#pragma once

#include <algorithm>

#include "core/Manager.h"

namespace Vontra::Zan::Mission::Area {

struct AreaPlace {
    std::string FIELD(AreaName, "None", "Areas");
    Ref<Object> FIELD(PlaceOnLocation);
};

/// Where a location's areas have their marks on the map.
class AreaPlacesHelper final : public Component {
    COMPONENT()
    std::vector<AreaPlace> FIELD(areaPlaces);

public:
    void Add(AreaPlace place) { areaPlaces.push_back(std::move(place)); }
    bool Knows(const std::string& area) const {
        return std::ranges::find(areaPlaces, area, &AreaPlace::AreaName) != areaPlaces.end();
    }
    const std::vector<AreaPlace>& GetAreaPlaces() const { return areaPlaces; }
};

}  // namespace Vontra::Zan::Mission::Area
