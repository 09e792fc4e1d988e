#pragma once

#include "core/Names.h"
#include "engine/math/Color.h"

namespace Vontra::Zan::Mission::Map {

/// What a mark on the map has besides its icon.
struct SpecialMapIconInfo {
    int Stars = 0;
    bool StickerEnable = false;  ///< it is new
    bool HighlightningEnable = false;
    Color BackColor{0, 0, 0, 0};
};

}  // namespace Vontra::Zan::Mission::Map

namespace Vontra {
using Zan::Mission::Map::SpecialMapIconInfo;
}
