#pragma once

#include <cstdint>
#include <optional>
#include <unordered_map>

namespace engine {

class FontFace;

/// How far the letters of one face stand from each other, asked of the shaping library once for each pair. Numbers and
/// names that change in every frame are set with this: it takes a tenth of the time.
class LetterPairs {
public:
    /// Latin and Cyrillic letters, digits and a few signs: no more than their neighbour decides on their place. Other
    /// signs look different between capitals or digits.
    static bool IsSimple(char32_t letter);

    static constexpr char32_t End = 0;  ///< in place of the second letter
    /// From the first letter to the second one, in sizes. Nothing where the two change their shapes beside each other.
    std::optional<float> Advance(const FontFace& face, char32_t first, char32_t second);

private:
    std::unordered_map<uint64_t, std::optional<float>> advances;
};

}  // namespace engine
