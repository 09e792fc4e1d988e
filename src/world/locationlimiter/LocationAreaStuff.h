#pragma once

#include "engine/math/Bounds.h"
#include "engine/physics/Collider.h"
#include "world/locationlimiter/LocationLimiter.h"

namespace Vontra::Zan::Mission::LocationLimiter {

/// A part of the city that comes and goes, with what stands for it while it isn't there.
struct LocationAreaStuff {
    std::string SubLocationSceneName;
    std::vector<Bounds> LocationBounds;  ///< it is there while the player is in one of them
    std::vector<Ref<LocationLimiter>> Limiters;
    std::vector<Ref<Object>> FarLods;  ///< plain copies of its houses
    std::vector<Ref<Collider>> LodsColliders;

    bool IsContainsPoint(Vec3 point) const {
        for (const Bounds& box : LocationBounds) {
            if (box.Contains(point)) return true;
        }
        return false;
    }
};

}  // namespace Vontra::Zan::Mission::LocationLimiter
