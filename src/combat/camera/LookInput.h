#pragma once

#include "core/Names.h"
#include "engine/math/Vec2.h"

namespace Vontra::Zan::Mission::Camera {

/// Collects what the hands do until the camera moves: the same way of the mouse makes the same turn, however often
/// frames and physics steps come.
class LookInput {
public:
    void SetX(float value) { now.x = value; }
    void SetY(float value) { now.y = value; }
    void Collect(float frameTime) { sum += now * frameTime; }
    /// What came since the last time, as one input that lasts for the time of this step.
    Vec2 Take(float stepTime) {
        const Vec2 input = sum / stepTime;
        sum = {};
        return input;
    }

private:
    Vec2 now, sum;
};

}  // namespace Vontra::Zan::Mission::Camera
