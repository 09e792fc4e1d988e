#pragma once

#include "engine/objects/Component.h"
#include "world/city/CityPlan.h"

namespace Vontra::Zan::Mission::SpecialVehicle {

/// Tells a location's special vehicles where they stand: where the city's plan has them.
class SpecialVehiclePlaces final : public Component {
    COMPONENT()
    Asset<CityPlan> FIELD(plan);

public:
    const CityPlan& GetPlan() const { return *plan; }
};

}  // namespace Vontra::Zan::Mission::SpecialVehicle
