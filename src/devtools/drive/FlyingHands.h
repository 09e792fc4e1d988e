#pragma once

#include "devtools/drive/DrivingHands.h"

namespace Vontra::Zan::Mission::Duel {

/// Someone who flies on the usual keys. In a plane he takes off straight ahead, climbs, and then turns to where he wants;
/// in a helicopter he rises above the roofs first, and comes down where he wants to be.
class FlyingHands {
public:
    explicit FlyingHands(const DrivingHands::Surroundings& surroundings) : around(surroundings) {}

    /// Each frame.
    void FlyTo(engine::Vec3 goal);    ///< in a plane
    void HoverTo(engine::Vec3 goal);  ///< in a helicopter
    bool Land();                      ///< the helicopter, straight down; true once it stands
    void LetGo();

private:
    const DrivingHands::Surroundings around;
    engine::HeldKeys held;
    double lastFlight = 0;  // s
};

}  // namespace Vontra::Zan::Mission::Duel
