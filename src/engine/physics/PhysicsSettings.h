#pragma once

#include "engine/data/Describe.h"
#include "engine/math/Vec3.h"
#include "engine/physics/LayerMask.h"

namespace engine {

/// Layers that pass through each other.
struct LayersApart {
    LayerMask FIELD(these);
    LayerMask FIELD(those);
};

/// data/physics/<name>.json5
struct PhysicsSettings {
    static constexpr const char* Folder = "physics";

    Vec3 FIELD(gravity, Vec3(0, -9.81f, 0), "m/s²");
    std::vector<LayersApart> FIELD(apart);
};

}  // namespace engine
