#pragma once

#include <memory>

#include "core/container/Bean.h"

namespace Vontra::Zan::Mission::Vehicle {

struct CarStatus;
class IComplexCarPresenter;

/// The player drives a car, a motorbike or a bicycle.
class ICarPlayerActor : public virtual IBean {
public:
    virtual void Play(std::unique_ptr<CarStatus> status, IComplexCarPresenter& presenter) = 0;
    /// Whether he is driving that one.
    virtual bool IsCarIDPlayer(int id) const = 0;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
