#pragma once

#include <string>

#include "core/container/Bean.h"

namespace Vontra::Zan::Mission::Vehicle {

struct VehicleInfo;

/// Drops vehicles that the player has ordered beside him.
class IVehicleDeliveryManager : public virtual IBean {
public:
    /// Two at a time at most, and none while a quest forbids it. Ask before you order.
    virtual bool IsCanOderVehicle() const = 0;
    virtual void OrderVehicle(const std::string& vehicleName) = 0;
    virtual void OrderVehicle(const VehicleInfo& info) = 0;
    /// Whether that one has ever come this way.
    virtual bool IsOrderedVehicle(int id) const = 0;
    /// Those that are still in the air.
    virtual void RemoveVehiclesInDelviery() = 0;
    /// Also landed ones that he hasn't used yet.
    virtual bool IsHaveVehiclesInDelivery() const = 0;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
