#include "combat/camera/behaviour/ThirdPersonCameraBehaviour.h"

namespace Vontra::Zan::Mission::Camera::Behaviour {

/// Of a swimmer.
class SwimmingCameraBehaviour final : public ThirdPersonCameraBehaviour {
    COMPONENT()
    std::string GetName() const override { return CameraBehaviourNames::SwimmingCameraName; }
};

}  // namespace Vontra::Zan::Mission::Camera::Behaviour
