#pragma once

#include <string>

#include "vehicles/vehicle/IVehicleManager.h"

namespace engine {
class Object;
}

namespace Vontra::Zan::Mission::SpecialVehicle {

/// Tanks, helicopters and planes that stand about.
class ISpecialVehicleManager : public virtual IVehicleManager {
public:
    virtual bool IsSpecialVehicleName(const std::string& vehicleName) const = 0;
    /// Its id; -1 when something stands there.
    virtual int SpawnSpecialVehicle(const std::string& vehicleName, const engine::Object& spawnPoint) = 0;
    /// Null for those of other owners.
    virtual const Vehicle::VehicleStatus* GetSpecialVehicleStatus(int ID) const = 0;
};

}  // namespace Vontra::Zan::Mission::SpecialVehicle

namespace Vontra {
using namespace Zan::Mission::SpecialVehicle;
}
