#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Action.h"
#include "engine/math/Rect.h"

namespace engine {

/// What a stand-in for an outside service puts on the screen, above everything else.
struct Card {
    struct Choice {
        std::string text;
        bool on = false;
    };

    std::string title, text;
    std::vector<Choice> choices;       ///< switches for the player
    std::vector<std::string> buttons;  ///< from left to right
    int refusal = -1;                  ///< the button that the key for "back" means; -1: that key does nothing
    Rect place;                        ///< px, from the lower left corner; empty: a dialog in the middle
};

/// A card on the screen until this is destroyed.
class ShownCard {
public:
    virtual ~ShownCard() = default;
    virtual void SetText(const std::string& text) = 0;
};

/// Whoever can draw cards.
class Cards {
public:
    using Pressed = Action<void(int button, const std::vector<bool>& choices)>;

    virtual ~Cards() = default;
    /// `pressed` gets a button's number and the choices as the player left them. The card stays.
    virtual std::unique_ptr<ShownCard> Show(const Card& card, Pressed pressed) = 0;
};

}  // namespace engine
