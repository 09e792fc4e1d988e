#pragma once

namespace Vontra::Zan::Mission::Vehicle {

/// How a wheel stands in its strut.
struct WheelPose {
    float travel = 1;      ///< 0: pressed in, 1: it hangs
    float spin = 0;        ///< degrees about its axle
    float steerAngle = 0;  ///< -1 to 1
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
