#include "combat/camera/behaviour/ThirdPersonCarCameraBehaviour.h"

namespace Vontra::Zan::Mission::Camera::Behaviour {

/// Of a vehicle in the water.
class CarInWaterCameraBehaviour final : public ThirdPersonCarCameraBehaviour {
    COMPONENT()
    std::string GetName() const override { return CameraBehaviourNames::CarInWaterCameraName; }
};

}  // namespace Vontra::Zan::Mission::Camera::Behaviour
