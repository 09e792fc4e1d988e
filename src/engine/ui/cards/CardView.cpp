#include "engine/ui/cards/CardView.h"

#include "engine/ui/controls/Button.h"

namespace engine {

void CardView::Show(const Card& card, Cards::Pressed whenPressed) {
    pressed = std::move(whenPressed);
    title->SetText(card.title);
    text->SetText(card.text);
    for (const Card::Choice& choice : card.choices) {
        Object& row = choiceRow.Copy(*choices);
        row.SetName(choice.text);
        FindComponentBelow<Text>(row)->SetText(choice.text);
        toggles.emplace_back(FindComponentBelow<Toggle>(row));
        toggles.back()->SetOn(choice.on);
    }
    choiceList->SetActive(!toggles.empty());
    for (size_t i = 0; i < card.buttons.size(); ++i) {
        Object& button = buttonTemplate.Copy(*buttons);
        button.SetName(card.buttons[i]);
        FindComponent<Text>(button)->SetText(card.buttons[i]);
        FindComponent<Button>(button)->clicked.Listen(*this, [this, i] { Press(static_cast<int>(i)); });
    }
}

void CardView::Press(int button) const {
    std::vector<bool> chosen;
    for (const Ref<Toggle>& toggle : toggles) chosen.push_back(toggle->IsOn());
    pressed(button, chosen);
}

}  // namespace engine
