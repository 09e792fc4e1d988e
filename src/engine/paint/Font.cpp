/*
 * Chooses a face for every letter of a text. The first face is opened at once and the others when
 * a search first reaches them, which is why const methods change `faces` and `missing`. FacesFor
 * first looks for one face that covers the whole text and falls back to a search for each letter.
 */
#include "engine/paint/Font.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/Log.h"
#include "engine/math/Scalar.h"
#include "engine/paint/FontFace.h"

namespace engine {

namespace {

constexpr char32_t LastPlain = '~';

/// Spaces, signs, marks, joiners: they look like what stands before them.
bool GoesWithItsNeighbour(char32_t letter) {
    const bool isPlainSign = letter < 'A' && !(letter >= '0' && letter <= '9');
    const bool isMark = letter >= 0x300 && letter < 0x370;
    const bool isPunctuation = letter >= 0x2000 && letter < 0x2070;
    const bool isVariation = letter >= 0xFE00 && letter < 0xFE10;
    return isPlainSign || isMark || isPunctuation || isVariation;
}

}  // namespace

Font::Font(FT_LibraryRec_* library, const FontData& data, unsigned firstNumber)
    : library(library), data(data), firstNumber(firstNumber), faces(data.faces.size()), missing(data.faces.size()) {
    // Not caught here, unlike in Open: the other methods rely on the first face being there.
    faces[0] = std::make_unique<FontFace>(library, data.faces[0], firstNumber);
    for (char32_t digit = '0'; digit <= '9'; ++digit) widestDigit = Max(widestDigit, faces[0]->Advance(digit));
}

// Stands here because the unique_ptrs need the complete FontFace to delete it.
Font::~Font() = default;

const FontFace* Font::Open(size_t index) const {
    if (!faces[index] && !missing[index]) {
        try {
            // The number depends on the place in the row alone, so a missing file doesn't shift
            // those behind it.
            faces[index] = std::make_unique<FontFace>(library, data.faces[index], firstNumber + index);
        } catch (const std::runtime_error& failure) {
            // Remembered, so that the file is tried and the warning given just once.
            missing[index] = true;
            LogWarning(std::string(failure.what()) + ": some letters will be missing");
        }
    }
    return faces[index].get();
}

const FontFace* Font::FirstWith(char32_t letter) const {
    for (size_t i = 0; i < faces.size(); ++i) {
        const FontFace* const face = Open(i);
        if (face && face->GlyphOf(letter)) return face;
    }
    // No face has the letter; the first one then gives glyph 0, the sign for a missing letter.
    return faces[0].get();
}

const FontFace* Font::FirstWithAll(std::u32string_view text) const {
    for (size_t i = 0; i < faces.size(); ++i) {
        const FontFace* const face = Open(i);
        const auto has = [&](char32_t letter) {
            // Plain letters and neighbours don't count, as one absent sign would otherwise rule
            // out a face that has all the rest.
            return letter <= LastPlain || GoesWithItsNeighbour(letter) || (face && face->GlyphOf(letter));
        };
        if (std::all_of(text.begin(), text.end(), has)) return face;
    }
    return nullptr;
}

std::vector<const FontFace*> Font::FacesFor(std::u32string_view text) const {
    const FontFace* const common = FirstWithAll(text);
    std::vector<const FontFace*> result;
    result.reserve(text.size());
    for (char32_t letter : text) {
        // A joiner or mark stays with the letter before it, if that face has it.
        if (!result.empty() && GoesWithItsNeighbour(letter) && result.back()->GlyphOf(letter)) {
            result.push_back(result.back());
        } else {
            // Plain letters skip the common face and come from the first face that has them, even
            // amid another script.
            result.push_back(common && letter > LastPlain && common->GlyphOf(letter) ? common : FirstWith(letter));
        }
    }
    return result;
}

}  // namespace engine
