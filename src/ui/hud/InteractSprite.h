#pragma once

#include <stdexcept>
#include <string>
#include <vector>

#include "engine/data/Describe.h"
#include "ui/hud/InteractButtonType.h"

namespace Vontra::Zan::Mission::Hud {

/// What the button shows for something that can be used here.
struct InteractSprite {
    InteractButtonType FIELD_AS(ButtonType, "InteractButtonType");
    std::string FIELD(Sprite, "", "Drawing");
    std::string FIELD(Label, "", "Text");  ///< what he does with it
};

inline const InteractSprite& SpriteFor(InteractButtonType type, const std::vector<InteractSprite>& sprites) {
    for (const InteractSprite& each : sprites) {
        if (each.ButtonType == type) return each;
    }
    throw std::logic_error("Sprite for interact button with type '" + ToText(type) + "' not assigned.");
}

}  // namespace Vontra::Zan::Mission::Hud
