#pragma once

#include <algorithm>

#include "engine/math/Bounds.h"
#include "engine/physics/Collider.h"
#include "world/locationlimiter/LocationLimiter.h"

namespace Vontra::Zan::Mission::LocationLimiter {

/// A part of the city that comes and goes, with what stands for it while it isn't there.
struct LocationAreaStuff {
    std::string SubLocationSceneName;
    std::vector<Bounds> Ground;          ///< what belongs to it, inside its walls
    std::vector<Bounds> LocationBounds;  ///< it is there while the player is in one of them, which reach farther
    std::vector<Ref<LocationLimiter>> Limiters;
    std::vector<Ref<Object>> FarLods;  ///< plain copies of its houses
    std::vector<Ref<Collider>> LodsColliders;

    bool IsContainsPoint(Vec3 point) const { return AnyContains(LocationBounds, point); }
    bool IsGround(Vec3 point) const { return AnyContains(Ground, point); }

private:
    static bool AnyContains(const std::vector<Bounds>& boxes, Vec3 point) {
        return std::ranges::any_of(boxes, [&](const Bounds& each) { return each.Contains(point); });
    }
};

}  // namespace Vontra::Zan::Mission::LocationLimiter
