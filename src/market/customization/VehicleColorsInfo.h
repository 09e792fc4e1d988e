#pragma once

#include "services/content/IInfo.h"
#include "vehicles/vehicle/VehiclePalette.h"

namespace Vontra::Zan::Global::Market::Customization {

/// Two colours that go together on a vehicle.
struct VehicleColorsInfo final : IInfo {
    RECORD()
    VehiclePalette FIELD(palette);
};

}  // namespace Vontra::Zan::Global::Market::Customization

namespace Vontra {
using namespace Zan::Global::Market::Customization;
}
