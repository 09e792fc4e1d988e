#pragma once

#include "core/Names.h"
#include "engine/data/Describe.h"
#include "engine/math/Quat.h"

namespace Vontra::Zan::Mission::PlayerShoot {

/// How far someone's arms can turn away from his body.
struct RotateLimiter {
    Quat FIELD(MiddleRotation);
    int FIELD(YLimit, 90, "degrees", {0, 180});

    struct Clamped {
        Quat rotation;
        bool isClampedY = false;  ///< so far to the side that the body has to follow
    };
    Clamped ClampRotation(Quat rootRotation, Quat rotation) const;
};

}  // namespace Vontra::Zan::Mission::PlayerShoot

namespace Vontra {
using namespace Zan::Mission::PlayerShoot;
}
