#pragma once

#include "core/container/Bean.h"

namespace Vontra::Zan::Mission::Vehicle {

/// The player flies a helicopter.
class IHelicopterPlayerActor : public virtual IBean {
public:
    virtual void Play(int vehicleId) = 0;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
