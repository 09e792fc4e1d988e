#pragma once

#include <limits>

#include "combat/universaldialing/DamageType.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::UniversalDialing::HitReceiver {

/// The last one that someone took.
struct LastHit {
    float Damage = 0;
    float Time = std::numeric_limits<float>::lowest();  ///< s of game time; lowest: he never was
    Vec3 HitPosition, HitDirection;
    HitReceiver::DamageType DamageType{};
    int ID = 0;  ///< of who did it
};

}  // namespace Vontra::Zan::Mission::UniversalDialing::HitReceiver

namespace Vontra {
using namespace Zan::Mission::UniversalDialing::HitReceiver;
}
