#pragma once

#include "engine/math/Vec3.h"

namespace engine {

/// Moves its object as animations say: implemented by the component that has a say in where the object goes, such as a
/// body. Beside one, an animator runs with the physics steps; without one, it moves the object's transform itself.
class MotionTarget {
public:
    virtual ~MotionTarget() = default;

    /// How far the animation goes in the physics step that is running, 0 for one that stands still: a body makes this
    /// its speed over the ground. `movement` is in the world, m; it has a height only where the animation itself climbs
    /// or sinks, otherwise falling is left to the body. `turn` is to the right, degrees.
    virtual void MoveBy(Vec3 movement, float turn) = 0;
};

}  // namespace engine
