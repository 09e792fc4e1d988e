#pragma once

#include "core/runtimeid/RuntimeID.h"

namespace Vontra::Zan::Mission::Camera {

/// A manager of people on whom the crosshair can be held.
class IAimAssistTargets : public virtual IBean, public virtual ICheckID {
public:
    /// Whether they matter less than someone who was tapped, as those do who only walk by.
    virtual bool GiveWayToTapped() const = 0;
};

}  // namespace Vontra::Zan::Mission::Camera

namespace Vontra {
using namespace Zan::Mission::Camera;
}
