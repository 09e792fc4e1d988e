/*
 * Reads the list of fonts, checks all of it and only then opens them, since a Font needs its first
 * face.
 */
#include "engine/paint/FontSet.h"

#include "engine/data/Value.h"
#include "engine/paint/Font.h"

namespace engine {

FontSet::FontSet(const Value& data, const std::string& file) : library(StartFreeType()) {
    FontSetData read;
    Reader reader(file);
    TypeIo<FontSetData>::Read(data, read, reader);
    for (const FontData& font : read.fonts) {
        if (font.faces.empty()) reader.Mistake(data, "the font \"" + font.name + "\" has no faces");
    }
    reader.ThrowMistakes();

    unsigned number = 0;
    for (const FontData& font : read.fonts) {
        fonts.push_back(std::make_unique<Font>(library.get(), font, number));
        // Numbers run on across fonts: with 3 and 2 faces they are 0 to 2 and 3 to 4.
        number += font.faces.size();
    }
}

// Fonts are declared after the library, so they go first.
FontSet::~FontSet() = default;

const Font& FontSet::Get(std::string_view name) const {
    for (const auto& font : fonts) {
        if (font->Data().name == name) return *font;
    }
    throw DataError("there is no font \"" + std::string(name) + "\"");
}

}  // namespace engine
