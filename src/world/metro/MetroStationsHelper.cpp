#include "world/metro/MetroStationsHelper.h"

#include "engine/objects/Search.h"

namespace Vontra::Zan::Mission::Metro {

void MetroStationsHelper::OnCreated() {
    for (const auto& [name, spot] : plan->metro) {
        Object& place = station.Copy(Owner(), OnGround(spot.at, spot.height), Quat::Euler(0, spot.heading, 0));
        place.SetName(name);
        metroStations.emplace_back(FindComponent<MetroStation>(place));
    }
}

}  // namespace Vontra::Zan::Mission::Metro
