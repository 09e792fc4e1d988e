#pragma once

#include "engine/objects/Template.h"
#include "world/city/CityPlan.h"
#include "world/metro/MetroStation.h"

namespace Vontra::Zan::Mission::Metro {

/// The stations of a location, where the city's plan has them.
class MetroStationsHelper final : public Component {
    COMPONENT()
    Asset<CityPlan> FIELD(plan);
    Template FIELD(station);

public:
    const std::vector<Ref<MetroStation>>& MetroStations() const { return metroStations; }

private:
    void OnCreated() override;

    std::vector<Ref<MetroStation>> metroStations;
};

}  // namespace Vontra::Zan::Mission::Metro
