#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/paint/FontData.h"

struct FT_LibraryRec_;

namespace engine {

class FontFace;

/// A row of faces that stand in for each other: what the first one can't write, the next one does.
class Font {
public:
    /// The first face must open; `firstNumber` and the numbers after it go to the faces.
    Font(FT_LibraryRec_* library, const FontData& data, unsigned firstNumber);
    ~Font();

    const FontData& Data() const { return data; }

    /// The face that writes each letter of a text. What is not plain Latin comes from a single one where that is
    /// possible: a sentence doesn't change its hand because a sign is missing.
    std::vector<const FontFace*> FacesFor(std::u32string_view text) const;
    /// The one that others stand in for.
    const FontFace& MainFace() const { return *faces[0]; }
    /// Of the digits 0 to 9, in sizes.
    float WidestDigit() const { return widestDigit; }

private:
    /// Opens the face when it is first needed; null when its file is missing.
    const FontFace* Open(size_t index) const;
    const FontFace* FirstWithAll(std::u32string_view text) const;
    const FontFace* FirstWith(char32_t letter) const;

    FT_LibraryRec_* const library;
    const FontData data;
    const unsigned firstNumber;
    float widestDigit = 0;
    mutable std::vector<std::unique_ptr<FontFace>> faces;
    mutable std::vector<bool> missing;
};

}  // namespace engine
