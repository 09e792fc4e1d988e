#pragma once

#include "engine/platform/Cards.h"
#include "engine/ui/Handler.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/graphics/Text.h"
#include "engine/ui/layout/Rows.h"

namespace engine {

/// Shows a card as a dialog.
class CardView final : public Component {
    COMPONENT()

    Ref<Text> PART(title);
    Ref<Text> PART(text);
    Ref<Object> PART(choiceList);
    Ref<Rows> PART(choices);
    Ref<Rows> PART(buttons);

public:
    void Show(const Card& card, Cards::Pressed whenPressed);
    Text& ChangingText() const { return *text; }

private:
    void HANDLER(Refuse)() {
        if (refusal >= 0) Press(refusal);
    }
    /// A dialog comes unasked, and takes the focus: the press that was meant for what lay there before isn't its own.
    static constexpr float DeafTime = 0.5f;  // s

    void Press(int button) const;

    double deafUntil = 0;  // s, unscaled
    int refusal = -1;
    std::vector<Ref<Toggle>> toggles;
    Cards::Pressed pressed;
};

}  // namespace engine
