#pragma once

#include <string_view>
#include <vector>

#include "engine/paint/Picture.h"

namespace engine {

class Files;

/// All pictures of the game, by name. Painted lists point into it, so it outlives them.
class PictureSet {
public:
    /// Reads data/pictures; "icons/heart" is the picture "heart" of icons.json5, which explains the format.
    /// Throws a DataError with all mistakes of a file.
    explicit PictureSet(const Files& files);

    /// Null when there is none.
    const Picture* Find(std::string_view name) const;
    const std::vector<Picture>& All() const { return pictures; }

private:
    void ReadFile(const Files& files, const std::string& name);

    std::vector<Picture> pictures;
};

}  // namespace engine
