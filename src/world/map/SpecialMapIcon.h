#pragma once

#include "world/map/MapIcon.h"
#include "world/map/SpecialMapIconInfo.h"

namespace Vontra::Zan::Mission::Map {

/// An icon that also says how much there is to its mark, and whether the player has looked at it yet.
class SpecialMapIcon final : public MapIcon {
    COMPONENT()
    Ref<Object> FIELD(sticker);              // it is new
    Ref<Object> FIELD(highlightning);        // something waits there
    std::vector<Ref<Object>> FIELD(levels);  // one more for each level
    int FIELD(shownAtLevel0, 0);             // how many of them

public:
    /// The selected one is large enough without a sticker and a badge.
    void Decorate(const SpecialMapIconInfo& info, bool isHighlighted);
};

}  // namespace Vontra::Zan::Mission::Map
