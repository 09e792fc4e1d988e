#pragma once

#include "core/Names.h"
#include "engine/base/Action.h"
#include "engine/objects/ObjectReader.h"
#include "engine/render/surfaces/LineView.h"

namespace Vontra::Zan::Mission::Ability::Rope {

ENUM(RopeState, Disabled = 0, Increasing = 1, Decreasing = 2, Holding = 3)

/// A rope that shoots out, and then comes back or holds.
class RopeVisualController final : public Component {
    COMPONENT()
public:
    static constexpr float IncreasingTime = 0.3f;  ///< s, out and back

    /// It meets nothing.
    void ShootRopeFailed(Object& source, Vec3 point);
    /// `targetOffset`: from the target's place to where the rope is fixed. The target is told once the rope is there.
    void ShootRopeDrag(Object& source, Object& target, Vec3 targetOffset, Action<void()> onTargetReached);
    /// The same, but it stays there until it is disabled.
    void ShootRopeFly(Object& source, Object& target, Vec3 targetOffset, Action<void()> onTargetReached);
    /// Holds on to something else from now on; null: nothing.
    void SetTarget(Object* newTarget);
    void Disable();

private:
    void Shoot(Object& newSource, bool holds, Action<void()> whenThere);
    void OnStep() override;
    void OnAfterFrame() override;
    Vec3 EndPoint() const;

    Ref<LineView> PART(line);
    Ref<Object> PART(hook);  // at its end

    RopeState state = RopeState::Disabled;
    double startTime = 0;  // s
    float progress = 0;    // the share of its length that is out
    Ref<Object> source, target;
    bool hasTarget = false;  // else it ends at the point
    Vec3 point, targetOffset;
    bool ropeFly = false;  // it holds
    Action<void()> onTargetReached;
};

}  // namespace Vontra::Zan::Mission::Ability::Rope
