/*
 * Declares how the current vehicle control type is read and set, together with a change event that
 * carries the new type. The virtual bases let an implementation that reaches them by several paths
 * hold one copy of each.
 */
#pragma once

#include "core/container/Bean.h"
#include "core/events/IEventController.h"
#include "vehicles/physics/UIVehicleControlType.h"

namespace Vontra::Zan::Mission::Vehicle {

struct VehicleControllChangeEvent : BaseEvent {};
struct VehicleControllChangeEventParametrs {
    UIVehicleControlType NewType{};
};

class IVehicleGlobalControlManager
    : public virtual IBean,
      public virtual IEventController<VehicleControllChangeEvent, VehicleControllChangeEventParametrs> {
public:
    virtual void SetVehicleControlType(UIVehicleControlType controlType) = 0;
    virtual UIVehicleControlType GetCurrentControlType() const = 0;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
