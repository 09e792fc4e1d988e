#pragma once

#include "engine/objects/ObjectReader.h"
#include "engine/objects/Template.h"
#include "engine/platform/Cards.h"
#include "engine/ui/Handler.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/graphics/Text.h"

namespace engine {

/// Shows a card as a dialog.
class CardView final : public Component {
    COMPONENT()

    Template FIELD(choiceRow);
    Template FIELD(buttonTemplate);
    Ref<Text> PART(title);
    Ref<Text> PART(text);
    Ref<Object> PART(choiceList);
    Ref<Object> PART(choices);
    Ref<Object> PART(buttons);

public:
    void Show(const Card& card, Cards::Pressed whenPressed);
    Text& ChangingText() const { return *text; }

private:
    void Press(int button) const;

    std::vector<Ref<Toggle>> toggles;
    Cards::Pressed pressed;
};

}  // namespace engine
