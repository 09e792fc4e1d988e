#pragma once

#include "core/Names.h"
#include "engine/data/Describe.h"
#include "engine/math/Color.h"

namespace Vontra::Zan::Global::Market::Customization {

/// Paint for the parts of a vehicle that can have any colour.
struct VehiclePalette {
    Color FIELD(ColorRedChannel, Color(0, 0, 0, 0));    ///< the main colour
    Color FIELD(ColorGreenChannel, Color(0, 0, 0, 0));  ///< and the other one
};

}  // namespace Vontra::Zan::Global::Market::Customization

namespace Vontra {
using namespace Zan::Global::Market::Customization;
}
