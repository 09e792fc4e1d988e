#pragma once

#include "core/Names.h"
#include "engine/objects/Component.h"

namespace Vontra::Zan::Mission::Vehicle {

/// A part that turns with the steering, such as a handlebar.
class RotationPart final : public Component {
    COMPONENT()
public:
    float FIELD(steerRangeMin, 0, "degrees");
    float FIELD(steerRangeMax, 0, "degrees");
    float FIELD(steerFactor, 1);
    float steerAngle = 0;  ///< -1 to 1, written by the steering

    /// As it is turned now is its rest.
    void SetInitialParams() { initialRotation = Pose().LocalRotation(); }
    void Rotate();

private:
    Quat initialRotation;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
