#include <doctest/doctest.h>

#include "engine/ui/graphics/Text.h"
#include "tests/engine/ui/UiFixture.h"

using namespace engine;

TEST_CASE_FIXTURE(UiFixture, "badges and hints say what is printed on his keys, also after a change of the keyboard") {
    const Text& badge = *FindComponentBelow<Text>(Make("{Shortcut: 'Yes', children: [{Text: {}, KeyCap: {}}]}"));
    const Text& hint = *FindComponent<Text>(Make("{Text: {text: '[NextWeapon] [Move]'}, KeyNames: {}}"));
    const struct {
        const char* name;
        std::u32string_view letters;  // on the keys that are A to Z on an American one
        const char *badge, *hint;
    } keyboards[] = {{"German", U"abcdefghijklmnopqrstuvwxzy", "Z", "Q WASD"},
                     {"French", U"qbcdefghijkl,noparstuvzxyw", "Y", "A ZQSD"},
                     {"Bepo", U"akxipe,cdtsrq'ljbouèv.éy^à", "^", "B ÉAUI"},
                     {"Latvian", U"špīsjildzateāoēčūrumnkgbvņ", "V", "Ū GŠUS"},
                     {"Greek", U"αβψδεφγηιξκλμνοπ;ρστθωςχυζ", "Y", "Q WASD"},
                     {"none", {}, "Y", "Q WASD"}};
    for (const auto& keyboard : keyboards) {
        CAPTURE(keyboard.name);
        widgets.SetKeyLabels(LabelsOf([&](Key key) {
            const auto place = static_cast<size_t>(key) - static_cast<size_t>(Key::A);
            return place < keyboard.letters.size() ? keyboard.letters[place] : 0;
        }));
        world.RunFrame(1 / 60.0f);
        CHECK(badge.GetText() == keyboard.badge);
        CHECK(hint.GetText() == keyboard.hint);
    }
}

TEST_CASE_FIXTURE(UiFixture, "where a gamepad has no button for something, hints name those that lead there") {
    const Text& hint = *FindComponent<Text>(Make("{Text: {text: '[NextWeapon|Jump > Shoot]'}, KeyNames: {}}"));
    CHECK(hint.GetText() == "Q");
    input.Push({.kind = InputEvent::Kind::KeyDown, .key = Key::PadA});
    world.RunFrame(1 / 60.0f);
    CHECK(hint.GetText() == "A > RT");
}
