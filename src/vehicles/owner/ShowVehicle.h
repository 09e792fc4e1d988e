#pragma once

#include "core/pool/IPoolManager.h"
#include "vehicles/vehicle/IVehiclePresenter.h"

namespace Vontra::Zan::Mission::Vehicle {

struct VehicleStatus;

/// Lends a presenter that shows that vehicle, or its wreck, as it is. Null: it can't, the log says why, and nothing is
/// left of the attempt.
IVehiclePresenter* ShowVehicle(IPoolManager& poolManager, const Template& presenter, const VehicleStatus& status,
                               const Template& model);
IVehiclePresenter* ShowVehicle(IPoolManager& poolManager, const Template& presenter, const VehicleStatus& status);

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
