#pragma once

#include "engine/data/Describe.h"

namespace engine {

/// One font file and how its letters are drawn.
struct FontFaceData {
    std::string FIELD(file);
    int FIELD(index, 0);                                ///< of the face in a collection (.ttc)
    float FIELD(embolden, 0, "of the size", {0, 0.2});  ///< thickens every stroke; advances stay
    int FIELD(end, 0x110000);                           ///< letters from this one on are left to the next faces
};

/// What texts are set in: a letter is drawn by the first face that has it.
struct FontData {
    std::string FIELD(name);
    float FIELD(capitalsCenter, 0.36f, "of the size");  ///< from the baseline up to the middle of "H"
    float FIELD(lineHeight, 1.375f, "of the size");     ///< where a style names none
    float FIELD(smallSize, 0, "canvas units");          ///< below this size ...
    float FIELD(smallSpacing, 0, "canvas units");       ///< ... letters stand this much further apart
    std::vector<FontFaceData> FIELD(faces);
};

struct FontSetData {
    std::vector<FontData> FIELD(fonts);
};

}  // namespace engine
