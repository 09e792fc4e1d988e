/*
 * Wraps a FreeType face for two uses that need different sizes: a fixed one for measuring and
 * shaping, and one that Draw sets anew each time. Both share one face and one glyph slot, so the
 * const methods still change state: the right size must be activated before use, and a glyph be
 * copied before the next is loaded.
 */
#include "engine/paint/FontFace.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include FT_SIZES_H

#include <cstring>
#include <stdexcept>

#include "engine/paint/FontData.h"

namespace engine {

namespace {

Coverage CopyOf(FT_GlyphSlot slot) {
    const FT_Bitmap& bitmap = slot->bitmap;
    // FreeType counts the top upwards from the baseline, hence the minus.
    Coverage result{
        slot->bitmap_left, -slot->bitmap_top, static_cast<int>(bitmap.width), static_cast<int>(bitmap.rows), {}};
    result.pixels.resize(bitmap.width * bitmap.rows);
    for (unsigned y = 0; y < bitmap.rows; ++y) {
        // Rows in the slot may be padded, or stored upwards with a negative pitch, so the offset
        // is signed; the copy has no gaps.
        std::memcpy(&result.pixels[y * bitmap.width], bitmap.buffer + static_cast<int>(y) * bitmap.pitch, bitmap.width);
    }
    return result;
}

}  // namespace

FontFace::FontFace(FT_Library library, const FontFaceData& data, unsigned number)
    : number(number), embolden(data.embolden), end(static_cast<char32_t>(data.end)) {
    if (FT_New_Face(library, data.file.c_str(), data.index, &face) != 0) {
        throw std::runtime_error("the font " + data.file + " can't be opened");
    }
    if (!FT_IS_SCALABLE(face)) {
        // The destructor doesn't run when the constructor throws, so the face is closed by hand.
        FT_Done_Face(face);
        throw std::runtime_error("the font " + data.file + " has no outlines");
    }
    // The sizes belong to the face and go with it in FT_Done_Face.
    FT_New_Size(face, &shapingSize);
    FT_New_Size(face, &drawingSize);
    FT_Activate_Size(shapingSize);
    // In 1/64 px: a face of 2048 units is set to 2048 px, which makes one unit one pixel.
    FT_Set_Char_Size(face, 0, face->units_per_EM * 64, 0, 0);
}

FontFace::~FontFace() { FT_Done_Face(face); }

// From `end` on the face claims to have nothing, which sends Font on to the next one.
unsigned FontFace::GlyphOf(char32_t letter) const { return letter < end ? FT_Get_Char_Index(face, letter) : 0; }

float FontFace::Advance(char32_t letter) const {
    // Unscaled, so it doesn't matter which size is active: 1024 of 2048 units are 0.5.
    FT_Load_Glyph(face, GlyphOf(letter), FT_LOAD_NO_SCALE);
    return static_cast<float>(face->glyph->metrics.horiAdvance) / UnitsPerSize();
}

FT_Face FontFace::ForShaping() const {
    // Draw may have left its own size active.
    FT_Activate_Size(shapingSize);
    return face;
}

float FontFace::UnitsPerSize() const { return face->units_per_EM; }

Coverage FontFace::Draw(unsigned glyph, int size, int shift) const {
    FT_Activate_Size(drawingSize);
    FT_Set_Char_Size(face, 0, size, 0, 0);
    if (FT_Load_Glyph(face, glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0) return {};
    FT_Outline& outline = face->glyph->outline;
    if (embolden > 0) {
        const FT_Pos strength = static_cast<FT_Pos>(static_cast<float>(size) * embolden);
        FT_Outline_Embolden(&outline, strength);
        // Thickening grows the outline to the right and upwards; moving it back by half spreads
        // that evenly. At size 1024 (16 px) and 0.125 the strength is 128, and the move 64, one
        // pixel.
        FT_Outline_Translate(&outline, -strength / 2, -strength / 2);
    }
    FT_Outline_Translate(&outline, shift, 0);
    if (FT_Render_Glyph(face->glyph, FT_RENDER_MODE_NORMAL) != 0) return {};
    return CopyOf(face->glyph);
}

}  // namespace engine
