#include "movement/rope/RopeVisualController.h"

#include <utility>

#include "engine/math/Scalar.h"
#include "engine/objects/Time.h"

namespace Vontra::Zan::Mission::Ability::Rope {

void RopeVisualController::ShootRopeFailed(Object& newSource, Vec3 newPoint) {
    hasTarget = false;
    point = newPoint;
    Shoot(newSource, false, {});
}

void RopeVisualController::ShootRopeDrag(Object& newSource, Object& newTarget, Vec3 offset, Action<void()> whenThere) {
    SetTarget(&newTarget);
    targetOffset = offset;
    Shoot(newSource, false, std::move(whenThere));
}

void RopeVisualController::ShootRopeFly(Object& newSource, Object& newTarget, Vec3 offset, Action<void()> whenThere) {
    SetTarget(&newTarget);
    targetOffset = offset;
    Shoot(newSource, true, std::move(whenThere));
}

void RopeVisualController::SetTarget(Object* newTarget) {
    target = newTarget;
    hasTarget = true;
}

void RopeVisualController::Shoot(Object& newSource, bool holds, Action<void()> whenThere) {
    source = &newSource;
    ropeFly = holds;
    onTargetReached = std::move(whenThere);
    state = RopeState::Increasing;
    startTime = GetTime().Now();
    progress = 0;
}

void RopeVisualController::Disable() {
    state = RopeState::Disabled;
    onTargetReached = {};
    line->Owner().SetActive(false);
    hook->SetActive(false);
}

void RopeVisualController::OnStep() {
    if (state == RopeState::Disabled) return;
    if (!source || (hasTarget && !(target && target->IsActiveInHierarchy()))) {
        const Action<void()> whenThere = std::exchange(onTargetReached, {});  // who shot it waits for that
        Disable();
        return whenThere();
    }
    const float share = Clamp01(static_cast<float>(GetTime().Now() - startTime) / IncreasingTime);
    progress = state == RopeState::Increasing ? share : state == RopeState::Decreasing ? 1 - share : 1;
    if (share < 1 || state == RopeState::Holding) return;
    if (state == RopeState::Decreasing) return Disable();
    state = ropeFly ? RopeState::Holding : RopeState::Decreasing;
    startTime = GetTime().Now();
    const Action<void()> whenThere = std::exchange(onTargetReached, {});
    whenThere();
}

Vec3 RopeVisualController::EndPoint() const { return hasTarget ? target->Pose().Seen().origin + targetOffset : point; }

void RopeVisualController::OnAfterFrame() {
    if (state == RopeState::Disabled || !source || (hasTarget && !target)) return;
    const Vec3 start = source->Pose().Seen().origin, end = EndPoint();
    line->Owner().SetActive(true);
    line->SetPoints({start, end});
    line->Properties().SetFloat("_Progress", progress);
    hook->SetActive(true);
    hook->Pose().SetPose(Lerp(start, end, progress), Quat::Look(end - start));
}

}  // namespace Vontra::Zan::Mission::Ability::Rope
