#pragma once

#include <string>

#include "core/container/Bean.h"

namespace Vontra::Zan::Mission::Vehicle {

struct VehicleInfo;

/// Drops vehicles that the player has ordered beside him.
class IVehicleDeliveryManager : public virtual IBean {
public:
    /// None while a quest forbids it. He keeps two: a third one needs a parked one that can go. Ask before you order.
    virtual bool IsCanOderVehicle() const = 0;
    /// One of these has been ordered, and is still in the air.
    virtual bool IsOnItsWay(const VehicleInfo& info) const = 0;
    virtual void OrderVehicle(const std::string& vehicleName) = 0;
    virtual void OrderVehicle(const VehicleInfo& info) = 0;
    /// Whether that one has ever come this way.
    virtual bool IsOrderedVehicle(int id) const = 0;
    /// Those that are still in the air.
    virtual void RemoveVehiclesInDelviery() = 0;
    /// In the air, under him, or parked near him.
    virtual bool IsHaveVehiclesInDelivery() const = 0;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
