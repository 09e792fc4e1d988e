#pragma once

#include "engine/math/Vec3.h"

namespace engine {

/// Where something sounds or hears.
struct SoundPlace {
    Vec3 position;
    Vec3 velocity;  ///< m/s; bends the pitch of what comes closer or goes away

    /// For what is put somewhere each frame: finds its velocity, unless it jumped.
    void MoveTo(Vec3 to, float frameTime);
};

}  // namespace engine
