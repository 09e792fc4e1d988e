#pragma once

#include <vector>

#include "engine/data/Describe.h"

namespace engine {

/// What the game calls its layers: data/layers/Game.json5. Masks may use these names.
struct LayerNames {
    static constexpr const char* folder = "layers";
    struct Entry {
        std::string FIELD(name);
        int FIELD(layer, 0, nullptr, {0, 31});
    };
    std::vector<Entry> FIELD(layers);
};

}  // namespace engine
