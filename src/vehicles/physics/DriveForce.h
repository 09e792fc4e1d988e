#pragma once

#include "core/Names.h"

namespace engine {
class Curve;
}

namespace Vontra::Zan::Mission::Vehicle {

/// What one part of the drive tells the next, and what that reports back.
struct DriveForce {
    float rpm = 0;                         ///< that the next part shall reach
    float torque = 0;                      ///< share of the engine's power
    const engine::Curve* curve = nullptr;  ///< the engine's torque, by thousands of revolutions
    float feedbackRPM = 0;                 ///< that the next part turns at
    bool active = true;                    ///< gears pass over the others

    void SetDrive(const DriveForce& from, float torqueFactor = 1) {
        rpm = from.rpm;
        torque = from.torque * torqueFactor;
        curve = from.curve;
    }
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
