#include "engine/ui/cards/CardView.h"

#include "engine/objects/Time.h"
#include "engine/ui/controls/Button.h"

namespace engine {

void CardView::Show(const Card& card, Cards::Pressed whenPressed) {
    pressed = std::move(whenPressed);
    deafUntil = GetTime().UnscaledNow() + DeafTime;
    refusal = card.refusal;
    title->SetText(card.title);
    text->SetText(card.text);
    choices->Show<Text>(card.choices, [&](Text& row, const Card::Choice& choice) {
        row.Owner().SetName(choice.text);
        row.SetText(choice.text);
        toggles.emplace_back(FindComponentBelow<Toggle>(row.Owner()));
        toggles.back()->SetOn(choice.on);
    });
    choiceList->SetActive(!toggles.empty());
    buttons->Show<Button>(card.buttons, [&](Button& button, const std::string& label, int index) {
        button.Owner().SetName(label);
        FindComponent<Text>(button.Owner())->SetText(label);
        button.clicked.Listen(*this, [this, index] { Press(index); });
    });
}

void CardView::Press(int button) const {
    if (GetTime().UnscaledNow() < deafUntil) return;
    std::vector<bool> chosen;
    for (const Ref<Toggle>& toggle : toggles) chosen.push_back(toggle->IsOn());
    pressed(button, chosen);
}

}  // namespace engine
