#pragma once

#include "engine/platform/Cards.h"

/// Shows nothing and lets a test press the buttons. Holds one card and remembers how often one was taken away.
class FakeCards final : public engine::Cards {
public:
    std::unique_ptr<engine::ShownCard> Show(const engine::Card& shown, Pressed whenPressed) override {
        card = shown;
        pressed = std::move(whenPressed);
        ++onScreen;
        return std::make_unique<Fake>(*this);
    }
    void Press(int button, const std::vector<bool>& choices = {}) { pressed(button, choices); }

    engine::Card card;
    int onScreen = 0;

private:
    struct Fake final : engine::ShownCard {
        explicit Fake(FakeCards& cards) : cards(cards) {}
        ~Fake() override { --cards.onScreen; }
        void SetText(const std::string& text) override { cards.card.text = text; }
        FakeCards& cards;
    };

    Pressed pressed;
};
