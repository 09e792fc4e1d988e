#pragma once

#include "engine/data/Describe.h"
#include "engine/data/Enum.h"
#include "engine/math/Vec3.h"
#include "engine/physics/LayerMask.h"

namespace engine {

/// How the frictions of two surfaces become one. Where two materials differ in this, the later one here counts.
ENUM(FrictionMix, Average, Minimum, Multiply, Maximum)

/// How a surface feels. Colliders know it by its name.
struct PhysicsMaterial {
    std::string FIELD(name);
    float FIELD(friction, 0.6f, nullptr, {0, 10});
    float FIELD(bounciness, 0, nullptr, {0, 1});
    FrictionMix FIELD(mix);
};

struct LayerRule {
    int FIELD(layer, 0, nullptr, {0, 31});
    LayerMask FIELD(passes);  ///< does not collide with these; one side saying so is enough
};

/// data/physics.json5
struct PhysicsSettings {
    Vec3 FIELD(gravity, Vec3(0, -9.81f, 0), "m/s²");
    std::vector<LayerRule> FIELD(layers);
    std::vector<PhysicsMaterial> FIELD(materials);
};

}  // namespace engine
