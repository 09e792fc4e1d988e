#pragma once

#include "core/Names.h"
#include "engine/math/Vec3.h"

namespace engine {
class Random;
struct Collision;
}  // namespace engine

namespace Vontra::Zan::Mission::Common {

/// How heavy things count for one who may be knocked down.
struct ForceCheckParametrs {
    float BigMassForceMultipler = 1;
    float MinVelocityMagForBigMassMultipler = 0;  ///< m/s, of the heavy thing
};

struct Impact {
    float relativeSpeed = 0;  ///< m/s, with what makes it worse
    bool knocksDown = false;
};
/// What a bump does to someone who looks that way.
Impact IsEnoughForceForRagdoll(const Collision& collision, Vec3 sourceForward, const ForceCheckParametrs& parametrs);

/// Who stands there without moving by himself neither stops the car that knocks him down nor turns it.
void LetThrough(const Collision& collision);

/// Whether someone sees a car in time, and has luck.
bool IsCanJumpAsideFromCar(Vec3 targetForward, Vec3 carForward, Random& random);

}  // namespace Vontra::Zan::Mission::Common

namespace Vontra {
using namespace Zan::Mission::Common;
}
