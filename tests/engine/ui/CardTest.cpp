#include <doctest/doctest.h>

#include "engine/ui/cards/WidgetCards.h"
#include "engine/ui/testing/ScreenProbe.h"
#include "tests/engine/ui/UiFixture.h"

using namespace engine;

TEST_CASE_FIXTURE(UiFixture, "a card shows what an outside service says, and hands back what the player chose") {
    WidgetCards cards(world);
    ScreenProbe screen(world);
    const auto click = [&](const char* path) {
        screen.Click(path);
        world.RunFrame(1 / 60.0f);
    };
    Card card{.title = "Your data", .text = "What may be done with it?", .buttons = {"All", "My choice"}};
    for (int i = 1; i <= 12; ++i) card.choices.push_back({"Purpose " + std::to_string(i), i == 2});
    std::string news;
    std::unique_ptr<ShownCard> shown = cards.Show(card, [&](int button, const std::vector<bool>& choices) {
        news += std::to_string(button) + ":";
        for (const bool each : choices) news += each ? '1' : '0';
    });
    world.RunFrame(1 / 60.0f);
    CHECK(screen.Text("Title") == "Your data");
    CHECK(screen.Text("Purpose 12") == "Purpose 12");
    click("Purpose 1/Switch");
    click("Purpose 2/Switch");
    click("Purpose 3/Switch");
    click("My choice");
    CHECK(news == "");  // it has only just come
    for (int i = 0; i < 30; ++i) world.RunFrame(1 / 60.0f);
    click("My choice");
    CHECK(news == "1:101000000000");
    shown->SetText("Thank you");
    CHECK(screen.Text("Plate/Text") == "Thank you");

    const auto banner = cards.Show({.title = "An advert", .place = {100, 20, 320, 50}}, {});
    shown.reset();
    CHECK_FALSE(screen.IsShown("Your data"));
    CHECK(screen.Text("Strip") == "An advert");
    CHECK(screen.Pixels("Strip") == Rect{100, 20, 320, 50});
}
