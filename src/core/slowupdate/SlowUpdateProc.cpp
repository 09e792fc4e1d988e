#include "core/slowupdate/SlowUpdateProc.h"

#include <cmath>

namespace Vontra::Zan::Common::SlowUpdate {

void SlowUpdateProc::ProceedOnFixedUpdate(float deltaTime) {
    // Fifty steps of 0.02 s are a hair less than a second; that must neither cost a step nor add up over an hour.
    if (std::fabs(updateCurrentTime) <= 1e-6) updateCurrentTime = 0;
    if (updateCurrentTime <= 0) {
        slowUpdate();
        updateCurrentTime += updateTime;
    }
    updateCurrentTime -= deltaTime;
}

void SlowUpdateProc::CallTickAndReset() {
    slowUpdate();
    updateCurrentTime = updateTime;
}

}  // namespace Vontra::Zan::Common::SlowUpdate
