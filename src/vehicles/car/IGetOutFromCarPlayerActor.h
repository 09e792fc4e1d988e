#pragma once

#include <memory>

#include "core/container/Bean.h"

namespace Vontra::Zan::Mission::Vehicle {

struct CarStatus;
class HumanoidInVehicleIKController;
class IComplexCarPresenter;

/// The player leaves a car, by the door or, from a fast one, with a leap.
class IGetOutFromCarPlayerActor : public virtual IBean {
public:
    virtual void Play(std::unique_ptr<CarStatus> status, IComplexCarPresenter& carPresenterInstance,
                      HumanoidInVehicleIKController& controller) = 0;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
