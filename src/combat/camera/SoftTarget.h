#pragma once

#include <cmath>
#include <utility>

#include "core/Names.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::Camera {

/// Where a camera with some weight sees its target: it keeps up with what moves evenly, and catches up gently when that
/// starts, stops, takes a step up or is put beside a door.
class SoftTarget {
public:
    void Reset(Vec3 place) { lastPlace = place, velocity = offset = offsetSpeed = {}; }

    Vec3 Follow(Vec3 place, float frameTime) {
        if (Distance(place, lastPlace) > Leap) Reset(place);
        const Vec3 way = place - std::exchange(lastPlace, place);
        if (frameTime <= 0) return place + offset;
        const Vec3 last = std::exchange(velocity, way / frameTime);
        offsetSpeed += last - velocity;  // it goes on as it did
        const Vec3 pull = (offsetSpeed + offset * Stiffness) * frameTime;
        const float rest = std::exp(-Stiffness * frameTime);
        offset = (offset + pull) * rest;
        offsetSpeed = (offsetSpeed - pull * Stiffness) * rest;
        return place + offset;
    }

private:
    static constexpr float Stiffness = 14;  // 1/s
    static constexpr float Leap = 2.5f;     // m in a frame: it is somewhere else

    Vec3 lastPlace, velocity;  // m, m/s
    Vec3 offset, offsetSpeed;  // of what is seen from the target
};

}  // namespace Vontra::Zan::Mission::Camera
