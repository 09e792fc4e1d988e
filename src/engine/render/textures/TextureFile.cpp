/*
 * Reads a small pattern from a data file and makes a texture of it, one pixel a letter. The file
 * is first read into a TextureFile, then its letters are looked up among its colours. Mistakes are
 * noted on the way and thrown together at the end, so the loops must cope with wrong input.
 */
#include "engine/render/textures/TextureFile.h"

#include <algorithm>

#include "engine/data/Files.h"
#include "engine/data/Value.h"
#include "engine/math/Color.h"
#include "engine/render/models/ModelView.h"
#include "engine/render/textures/Texture.h"

namespace engine {

namespace {

struct TextureFile {
    ModelPaints FIELD(colors);
    std::vector<std::string> FIELD(rows);
};

}  // namespace

std::shared_ptr<const Texture> ReadTexture(const Files& files, const std::string& name) {
    const std::string path = "textures/" + name + ".json5";
    const Value value = files.Read(path);
    Reader reader(path);
    TextureFile file;
    TypeIo<TextureFile>::Read(value, file, reader);

    Picture picture;
    picture.height = static_cast<int>(file.rows.size());
    // The first row sets the width that the others are held to; without rows there is none to ask.
    picture.width = picture.height > 0 ? static_cast<int>(file.rows[0].size()) : 0;
    if (picture.width == 0) reader.Mistake(value, "a texture needs rows of letters");
    const std::vector<Paint>& colors = file.colors.paints;
    for (const std::string& row : file.rows) {
        if (row.size() != file.rows[0].size()) reader.Mistake(value, "all rows must be equally long");
        for (const char letter : row) {
            const auto isIt = [&](const Paint& color) { return color.letter == letter; };
            // If a letter is given twice, the first colour counts.
            const auto color = std::find_if(colors.begin(), colors.end(), isIt);
            if (color == colors.end()) reader.Mistake(value, std::string("there is no colour \"") + letter + "\"");
            // After a mistake any colour will do, but end must not be dereferenced.
            const Color shown = color == colors.end() ? Color() : color->color;
            // The order of bytes that Texture uploads: rows "ggbb" and "gbbg" give 4 by 2 pixels,
            // 32 bytes.
            for (const float part : {shown.r, shown.g, shown.b, shown.a}) {
                picture.pixels.push_back(static_cast<uint8_t>(part * 255 + 0.5f));
            }
        }
    }
    // Must come before the picture is used: with rows of unequal length its pixels wouldn't match
    // width times height.
    reader.ThrowMistakes();
    return std::make_shared<const Texture>(std::move(picture));
}

}  // namespace engine
