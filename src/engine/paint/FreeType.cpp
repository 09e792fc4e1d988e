/*
 * Starts FreeType and hands it over together with the function that ends it, or throws.
 */
#include "engine/paint/FreeType.h"

#include <ft2build.h>
#include FT_FREETYPE_H

#include <stdexcept>

namespace engine {

FreeType StartFreeType() {
    FT_Library library = nullptr;
    if (FT_Init_FreeType(&library) != 0) throw std::runtime_error("FreeType can't be started");
    return {library, FT_Done_FreeType};
}

}  // namespace engine
