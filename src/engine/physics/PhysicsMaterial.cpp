/*
 * Combines the friction and bounciness of two touching surfaces into one value each, with the same
 * result whichever surface comes first.
 */
#include "engine/physics/PhysicsMaterial.h"

#include "engine/math/Scalar.h"

namespace engine {

DEFINE_ASSET(PhysicsMaterial)

float PhysicsMaterial::Friction(const PhysicsMaterial& a, const PhysicsMaterial& b) {
    // The later mix in the enum wins: Average with 0.6 against Multiply with 0.5 gives 0.3.
    switch (a.mix > b.mix ? a.mix : b.mix) {
        case FrictionMix::Average:
            break;
        case FrictionMix::Minimum:
            return Min(a.friction, b.friction);
        case FrictionMix::Multiply:
            return a.friction * b.friction;
        case FrictionMix::Maximum:
            return Max(a.friction, b.friction);
    }
    return (a.friction + b.friction) / 2;
}

float PhysicsMaterial::Bounciness(const PhysicsMaterial& a, const PhysicsMaterial& b) {
    return (a.bounciness + b.bounciness) / 2;
}

}  // namespace engine
