#pragma once

#include "core/Names.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::Battlefield {

struct FightSphere {
    Vec3 Center;
    float Radius = 0;  ///< m

    /// Whether they overlap or touch.
    bool Reaches(const FightSphere& other) const { return Distance(Center, other.Center) <= Radius + other.Radius; }
    /// The smallest round both when they touch; of two apart, the other one.
    FightSphere With(const FightSphere& other) const;
};

}  // namespace Vontra::Zan::Mission::Battlefield
