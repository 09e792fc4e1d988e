#pragma once

#include "services/content/IInfo.h"
#include "vehicles/vehicle/VehiclePalette.h"

namespace Vontra::Zan::Global::Market::Customization {

/// A paint that vehicles can have.
struct VehicleColorsInfo : IInfo {
    RECORD()
    VehiclePalette FIELD(palette);
};

}  // namespace Vontra::Zan::Global::Market::Customization

namespace Vontra {
using namespace Zan::Global::Market::Customization;
}
