#pragma once

#include <utility>

#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::Player {

/// Notices when the player is put somewhere else: he gets out of the metro, or wakes up after his death.
class ArrivalWatch {
public:
    /// To be told each frame where he is. True in the first one at another place.
    bool HasArrived(Vec3 player) {
        constexpr float FartherThanAnyStep = 60;  // m
        return Distance(std::exchange(last, player), player) > FartherThanAnyStep;
    }

private:
    Vec3 last;
};

}  // namespace Vontra::Zan::Mission::Player

namespace Vontra {
using Zan::Mission::Player::ArrivalWatch;
}
