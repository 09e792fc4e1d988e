#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/paint/FreeType.h"

namespace engine {

class Font;
class Value;

/// The fonts of the game by name. Texts and what is painted with them point into it, so it outlives them.
class FontSet {
public:
    /// `data` lists the fonts, see FontSetData. Throws a DataError with all its mistakes.
    FontSet(const Value& data, const std::string& file);
    ~FontSet();
    FontSet(const FontSet&) = delete;

    /// Throws a DataError when there is none of that name.
    const Font& Get(std::string_view name) const;

private:
    const FreeType library;
    std::vector<std::unique_ptr<Font>> fonts;
};

}  // namespace engine
