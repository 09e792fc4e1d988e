#pragma once

#include <string_view>

#include "engine/render/scenery/ModelBuilder.h"

namespace engine {

/// Writes capitals made of boxes, as shop signs have them, to the right of the origin of `from` and above it. They are
/// read looking along its z axis.
void AddLetters(ModelBuilder& builder, std::string_view text, unsigned char paint, float height, const Matrix& from);
/// m, of a text of that height.
float LettersWidth(std::string_view text, float height);

}  // namespace engine
