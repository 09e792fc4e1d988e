/*
 * Turns the settings into quick answers about pairs: a table of masks says which layers collide,
 * and static functions mix two materials into one friction and one bounciness.
 */
#include "engine/physics/PhysicsRules.h"

#include "engine/base/Log.h"
#include "engine/math/Scalar.h"

namespace engine {

PhysicsRules::PhysicsRules(PhysicsSettings given) : settings(std::move(given)) {
    // All layers collide at first, and rules only take pairs away. Each pair is cleared from both
    // sides: if layer 3 passes 5, then 5 leaves the mask of 3 and 3 that of 5, so the order of the
    // question doesn't matter.
    for (LayerMask& each : collides) each = LayerMask::All();
    for (const LayerRule& rule : settings.layers) {
        for (int other = 0; other < 32; ++other) {
            if (!rule.passes.Has(other)) continue;
            collides[rule.layer & 31] = collides[rule.layer & 31] & ~LayerMask{other};
            collides[other] = collides[other] & ~LayerMask{rule.layer};
        }
    }
}

// The first material of that name wins. The reference points into this object and must not outlive
// it.
const PhysicsMaterial& PhysicsRules::Material(const std::string& name) const {
    for (const PhysicsMaterial& each : settings.materials) {
        if (each.name == name) return each;
    }
    if (!name.empty()) LogWarning("there is no physics material \"" + name + "\"");
    return usual;
}

float PhysicsRules::Friction(const PhysicsMaterial& a, const PhysicsMaterial& b) {
    switch (a.mix > b.mix ? a.mix : b.mix) {
        case FrictionMix::Average: break;
        case FrictionMix::Minimum: return Min(a.friction, b.friction);
        case FrictionMix::Multiply: return a.friction * b.friction;
        case FrictionMix::Maximum: return Max(a.friction, b.friction);
    }
    return (a.friction + b.friction) / 2;
}

float PhysicsRules::Bounciness(const PhysicsMaterial& a, const PhysicsMaterial& b) {
    return (a.bounciness + b.bounciness) / 2;
}

}  // namespace engine
