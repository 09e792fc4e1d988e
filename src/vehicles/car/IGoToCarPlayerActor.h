#pragma once

#include "core/container/Bean.h"

namespace Vontra::Zan::Mission::Vehicle {

/// The player walks to a car, throws out who sits in it, and gets in.
class IGoToCarPlayerActor : public virtual IBean {
public:
    /// `forceTeleportInside`: without the walk.
    virtual void Play(int vehicleId, bool forceTeleportInside) = 0;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
