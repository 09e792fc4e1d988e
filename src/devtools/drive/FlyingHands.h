#pragma once

#include "devtools/drive/DrivingHands.h"

namespace Vontra::Zan::Mission::Duel {

/// Someone who flies a plane on the usual keys: he takes off straight ahead, climbs, and then turns to where he wants.
class FlyingHands {
public:
    explicit FlyingHands(const DrivingHands::Surroundings& surroundings) : around(surroundings) {}

    /// Each frame.
    void FlyTo(engine::Vec3 goal);
    void LetGo();

private:
    const DrivingHands::Surroundings around;
    engine::HeldKeys held;
};

}  // namespace Vontra::Zan::Mission::Duel
