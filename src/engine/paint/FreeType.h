#pragma once

#include <memory>

struct FT_LibraryRec_;

namespace engine {

/// A running FreeType; it ends with this.
using FreeType = std::unique_ptr<FT_LibraryRec_, int (*)(FT_LibraryRec_*)>;
FreeType StartFreeType();

}  // namespace engine
