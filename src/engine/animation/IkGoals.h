#pragma once

#include "engine/math/Quat.h"

namespace engine {

class Animator;
class HumanFigure;

enum class Limb { LeftHand, RightHand, LeftFoot, RightFoot };

/// Where a hand or foot shall be, in the world. All weights go from 0, as the clips say, to 1.
struct LimbGoal {
    Vec3 position;
    float positionWeight = 0;
    Quat rotation;
    float rotationWeight = 0;
    Vec3 hint;  ///< the elbow or knee points there
    float hintWeight = 0;
};

struct LookGoal {
    Vec3 position;
    float weight = 0;
    float bodyWeight = 0;  ///< how far the upper body turns along
};

/// What leads a figure away from its clips.
struct IkGoals {
    LimbGoal limbs[4];
    LookGoal look;

    LimbGoal& At(Limb limb) { return limbs[static_cast<int>(limb)]; }
    void Apply(const HumanFigure& figure) const;
};

/// A component beside an animator that leads the figure: called for each layer with `ik`, once it has its pose.
class IkReceiver {
public:
    virtual ~IkReceiver() = default;
    /// Sets animator.Goals(), which are empty.
    virtual void OnAnimatorIk(Animator& animator, int layer) = 0;
};

}  // namespace engine
