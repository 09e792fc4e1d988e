#pragma once

#include <cstdint>
#include <vector>

#include "engine/paint/LetterPairs.h"

struct FT_FaceRec_;
struct FT_LibraryRec_;
struct FT_SizeRec_;

namespace engine {

struct FontFaceData;

/// How much of each pixel something covers, row by row from the top.
struct Coverage {
    int left = 0, top = 0;  ///< px from the pen to the upper left corner; y points down
    int width = 0, height = 0;
    std::vector<uint8_t> pixels;
};

/// One open font file.
class FontFace {
public:
    /// Throws a std::runtime_error when the file is missing or damaged.
    FontFace(FT_LibraryRec_* library, const FontFaceData& data, unsigned number);
    ~FontFace();
    FontFace(const FontFace&) = delete;

    /// Tells the faces of a font set apart.
    unsigned Number() const { return number; }
    /// 0 when the face lacks the letter or leaves it to others.
    unsigned GlyphOf(char32_t letter) const;
    /// From one letter to the next, in sizes.
    float Advance(char32_t letter) const;

    /// The file as the shaping library wants it: one unit of the design is one pixel, so results hold for any size.
    FT_FaceRec_* ForShaping() const;
    float UnitsPerSize() const;
    LetterPairs& Pairs() const { return pairs; }

    /// `size` in 1/64 px; `shift` moves the shape to the right by less than a pixel, in 1/64 px.
    Coverage Draw(unsigned glyph, int size, int shift) const;

private:
    FT_FaceRec_* face = nullptr;
    FT_SizeRec_* shapingSize = nullptr;
    FT_SizeRec_* drawingSize = nullptr;
    const unsigned number;
    const float embolden;
    const char32_t end;
    mutable LetterPairs pairs;
};

}  // namespace engine
