#pragma once

#include "vehicles/vehicle/IVehiclePresenter.h"

namespace Vontra::Zan::Mission::Vehicle {

class HelicopterVehicleParent;

class IHelicopterPresenter : public virtual IPhysicsVehiclePresenter {
public:
    virtual HelicopterVehicleParent& GetHelicopterVehicle() const = 0;
    virtual const std::vector<Ref<Object>>& GetSmallBlades() const = 0;
    virtual const std::vector<Ref<Object>>& GetBigBlades() const = 0;
};
class IComplexHelicopterPresenter : public virtual IHelicopterPresenter {};
class IDummyPhysicsHelicopterPresenter : public virtual IHelicopterPresenter {};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
