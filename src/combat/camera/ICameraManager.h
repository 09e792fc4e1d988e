#pragma once

#include "core/container/Bean.h"

namespace Vontra::Zan::Mission::Camera {

/// The eyes and ears of the player in a mission.
class ICameraManager : public virtual IBean {
public:
    virtual void SetCameraState(bool state) = 0;
};

}  // namespace Vontra::Zan::Mission::Camera

namespace Vontra {
using Zan::Mission::Camera::ICameraManager;
}
