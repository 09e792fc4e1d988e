#pragma once

#include "engine/math/Vec3.h"

namespace engine {

/// Keeps a foot where it stands, whatever mixture of clips carries the body over it. Once the body has gone too far, or
/// stands elsewhere, it takes a step of its own.
class PlantedFoot {
public:
    struct Moment {
        Vec3 heel, toe;         ///< where the clips have them in this frame
        float ground = 0;       ///< m, height
        bool isOnFeet = false;  ///< not falling, swimming ...
        bool mayStep = false;   ///< the body rests, on the other foot if need be
    };
    /// m, how far the foot has to be from where the clips have it.
    Vec3 Follow(const Moment& moment, float delta);
    bool IsStepping() const { return step >= 0; }

private:
    Vec3 Step(Vec3 slide, float delta);

    Vec3 heelBefore, toeBefore;
    Vec3 shift;               // m, on the ground
    Vec3 stepStart, stepEnd;  // m, what the shift was, and what it will be
    float step = -1;          // 0 to 1 while it takes one
};

}  // namespace engine
