#pragma once

#include "core/Names.h"
#include "engine/math/Scalar.h"
#include "engine/math/Vec2.h"

namespace Vontra::Zan::Mission::Camera {

/// Collects what the hands do until the camera moves: the same way of the mouse makes the same turn, however often
/// frames and physics steps come.
class LookInput {
public:
    void SetX(float value) { now.x = value; }
    void SetY(float value) { now.y = value; }
    void Collect(float frameTime) {
        sum += now * frameTime;
        time = Min(time + frameTime, LongestWait);
    }
    /// What came since the last time, as one input that lasts for the time of this step.
    Vec2 Take(float stepTime) { return TakeShare(1, stepTime); }
    /// The same for steps that come while frames go on: each takes no more than belongs to its time. Else the view
    /// would tremble, as now one and now two frames come between two steps.
    Vec2 TakeEvenly(float stepTime) { return TakeShare(time > stepTime ? stepTime / time : 1, stepTime); }

private:
    static constexpr float LongestWait = 0.05f;  // s

    Vec2 TakeShare(float share, float stepTime) {
        const Vec2 taken = sum * share;
        sum = sum - taken;
        time -= time * share;
        return taken / stepTime;
    }

    Vec2 now, sum;
    float time = 0;  // s, in which the sum came
};

}  // namespace Vontra::Zan::Mission::Camera
