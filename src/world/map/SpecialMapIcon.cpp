#include "world/map/SpecialMapIcon.h"

namespace Vontra::Zan::Mission::Map {

namespace {

void Toggle(const Ref<Object>& part, bool status) {
    if (part && part->IsActive() != status) part->SetActive(status);
}

}  // namespace

void SpecialMapIcon::Decorate(const SpecialMapIconInfo& info, bool isHighlighted) {
    Toggle(sticker, info.StickerEnable && !isHighlighted);
    Toggle(highlightning, info.HighlightningEnable && !isHighlighted);
    if (info.BackColor.a > 0 && !isHighlighted) SetColor(info.BackColor);
    const int shown = info.Stars + shownAtLevel0;
    for (int i = 0; i < static_cast<int>(levels.size()); ++i) Toggle(levels[i], i < shown);
}

}  // namespace Vontra::Zan::Mission::Map
