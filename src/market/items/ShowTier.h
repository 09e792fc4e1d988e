#pragma once

#include "engine/ui/graphics/Text.h"

namespace Vontra::Zan::Global::Market {

/// The tier of an item, if it has one; red as long as its seller hasn't got that far.
inline void ShowTier(Text& text, int tier, bool isReached) {
    text.SetText(tier > 0 ? "T" + std::to_string(tier) : "");
    isReached ? text.ResetColor() : text.SetColor(Color::Hex(0xff4a45));
}

}  // namespace Vontra::Zan::Global::Market
