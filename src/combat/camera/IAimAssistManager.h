#pragma once

#include "core/container/Bean.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::Camera {

/// Helps whoever plays on a touch screen to keep the crosshair on an enemy.
class IAimAssistManager : public virtual IBean {
public:
    /// The player has tapped there, in pixels: the camera turns to the person who is seen there.
    virtual void ClickedOnScreen(Vec3 screenPoint) = 0;
};

}  // namespace Vontra::Zan::Mission::Camera

namespace Vontra {
using namespace Zan::Mission::Camera;
}
