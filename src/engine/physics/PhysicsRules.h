#pragma once

#include "engine/physics/PhysicsSettings.h"

namespace engine {

/// What the settings say about any two things that meet.
class PhysicsRules {
public:
    explicit PhysicsRules(PhysicsSettings settings);

    Vec3 Gravity() const { return settings.gravity; }
    bool Collide(int layer, int otherLayer) const { return collides[layer & 31].Has(otherLayer); }
    /// An unknown name is logged and gives the usual material, as no name does.
    const PhysicsMaterial& Material(const std::string& name) const;
    static float Friction(const PhysicsMaterial& a, const PhysicsMaterial& b);
    static float Bounciness(const PhysicsMaterial& a, const PhysicsMaterial& b);

private:
    const PhysicsSettings settings;
    const PhysicsMaterial usual;
    LayerMask collides[32];
};

}  // namespace engine
