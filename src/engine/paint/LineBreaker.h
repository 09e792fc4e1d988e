#pragma once

#include <cstddef>
#include <string_view>
#include <vector>

namespace engine {

/// Letters from `begin` up to but without `end`; the spaces at which a line was broken belong to neither line.
struct LineRange {
    size_t begin = 0, end = 0;
};

/// Fills lines with whole words. `letterWidths` holds one width a letter, in the unit of `width`; a word that is wider
/// than a line is broken anywhere. In a script without spaces no letter is left alone on the last line.
std::vector<LineRange> BreakLines(std::u32string_view text, const std::vector<float>& letterWidths, float width);

}  // namespace engine
