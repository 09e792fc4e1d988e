#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/data/Describe.h"

namespace engine {

class Assets;

/// What the game calls its layers, and the masks that several parts of it share: data/layers/Game.json5.
struct LayerNames {
    static constexpr const char* Folder = "layers";
    struct Entry {
        std::string FIELD(name);
        int FIELD(layer, 0, nullptr, {0, 31});
    };
    struct Mask {
        std::string FIELD(name);
        std::vector<std::string> FIELD(layers);
    };
    std::vector<Entry> FIELD(layers);
    std::vector<Mask> FIELD(masks);
};

/// Throws a DataError when no layer is called that.
int LayerCalled(const std::string& name, Assets& assets);
/// One layer, from its number or name. After a mistake, nothing.
std::optional<int> ReadLayer(const Value& from, Reader& reader);
/// The same for what may also be the name of a mask: a bit for each of its layers.
std::optional<uint32_t> ReadLayers(const Value& from, Reader& reader);

}  // namespace engine
