#include "combat/camera/behaviour/ThirdPersonCameraBehaviour.h"

namespace Vontra::Zan::Mission::Camera::Behaviour {

/// Of someone who climbs.
class WallClimbingCameraBehaviour final : public ThirdPersonCameraBehaviour {
    COMPONENT()
    std::string GetName() const override { return CameraBehaviourNames::WallClimbingCameraName; }
};

}  // namespace Vontra::Zan::Mission::Camera::Behaviour
