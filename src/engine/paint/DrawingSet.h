#pragma once

#include <string_view>
#include <vector>

#include "engine/paint/Drawing.h"

namespace engine {

class Files;

/// All drawings of the game, by name. Painted lists point into it, so it outlives them.
class DrawingSet {
public:
    /// Reads data/drawings; "icons/heart" is the drawing "heart" of icons.json5, which explains the format.
    /// Throws a DataError with all mistakes of a file.
    explicit DrawingSet(const Files& files);

    /// Null when there is none.
    const Drawing* Find(std::string_view name) const;
    const std::vector<Drawing>& All() const { return drawings; }

private:
    void ReadFile(const Files& files, const std::string& name);

    std::vector<Drawing> drawings;
};

}  // namespace engine
