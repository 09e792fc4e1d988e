#include "engine/objects/Time.h"

#include "engine/math/Scalar.h"

namespace engine {

void Time::BeginFrame(float realDelta) {
    ++frame;
    unscaledDelta = realDelta;
    unscaledNow += realDelta;
    delta = realDelta * scale;
    now += delta;
    smoothDelta = frame == 1 ? delta : Lerp(smoothDelta, delta, 0.2f);
}

bool Time::BeginStep() {
    if (scale == 0 || stepNow + Step > now + 1e-6) return false;  // the sum of deltas may end a hair too early
    stepNow += Step;
    ++steps;
    inStep = true;
    return true;
}

}  // namespace engine
