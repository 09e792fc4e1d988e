#pragma once

#include "engine/data/Assets.h"
#include "engine/data/Describe.h"
#include "engine/data/Enum.h"

namespace engine {

/// How the frictions of two surfaces become one. Where two materials differ in this, the later one here counts.
ENUM(FrictionMix, Average, Minimum, Multiply, Maximum)

/// How a surface feels: data/surfaces/<name>.json5
struct PhysicsMaterial {
    DECLARE_ASSET("surfaces")

    float FIELD(friction, 0.6f, nullptr, {0, 10});
    float FIELD(bounciness, 0, nullptr, {0, 1});
    FrictionMix FIELD(mix);

    static float Friction(const PhysicsMaterial& a, const PhysicsMaterial& b);
    static float Bounciness(const PhysicsMaterial& a, const PhysicsMaterial& b);
};

}  // namespace engine
