#pragma once

#include <string_view>
#include <vector>

#include "engine/render/models/Model.h"

namespace engine {

/// Part::paint holds the letter here.
struct PartText {
    /// Reads one line of a recipe, as data/models/paints.json5 describes it; one line can stand for many parts.
    /// Throws std::invalid_argument with what is wrong.
    static std::vector<Part> Read(std::string_view text);

    static Part MirroredInX(Part part);
    static Part MirroredInZ(Part part);
};

}  // namespace engine
