#pragma once

#include <memory>

#include "core/container/Bean.h"

namespace engine {
class Object;
}

namespace Vontra::Zan::Mission::Vehicle {

struct VehicleStatus;

/// Leaves wrecks behind.
class IDestroyedVehiclesManager : public virtual IBean {
public:
    /// Puts an exploding wreck in the vehicle's place, and returns its root. Null: it has none that can be shown.
    virtual engine::Object* DestroyVehicle(std::unique_ptr<VehicleStatus> status) = 0;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
