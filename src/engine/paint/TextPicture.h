#pragma once

#include "engine/base/Picture.h"

namespace engine {

class StampSet;
class TextLayout;

/// A text in white on nothing, with so many pixels a canvas unit: for surfaces of the world.
Picture PictureOf(const TextLayout& text, StampSet& stamps, float scale);

}  // namespace engine
