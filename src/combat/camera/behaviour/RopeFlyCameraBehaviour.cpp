#include "combat/camera/behaviour/ThirdPersonCameraBehaviour.h"

namespace Vontra::Zan::Mission::Camera::Behaviour {

/// Of someone who flies on a rope.
class RopeFlyCameraBehaviour final : public ThirdPersonCameraBehaviour {
    COMPONENT()
    std::string GetName() const override { return CameraBehaviourNames::RopeFlyCameraName; }
};

}  // namespace Vontra::Zan::Mission::Camera::Behaviour
