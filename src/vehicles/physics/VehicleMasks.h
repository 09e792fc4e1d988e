#pragma once

#include "core/Names.h"
#include "engine/physics/LayerMask.h"

namespace Vontra::Zan::Mission::Vehicle {

/// What the rays of all vehicles may meet. VehicleGlobalControlManager sets it.
struct VehicleMasks {
    static inline LayerMask wheelCast = LayerMask::Visible();  ///< what wheels roll on
    static inline LayerMask ground = LayerMask::Visible();     ///< what one can lie on
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
