#include <doctest/doctest.h>

#include <algorithm>

#include "engine/data/Value.h"
#include "engine/paint/Font.h"
#include "engine/paint/FontSet.h"
#include "engine/paint/Shaper.h"
#include "engine/paint/TextLayout.h"

using namespace engine;

namespace {

const FontSet& Fonts() {
    static const FontSet fonts(Value::ParseFile(GAME_DATA "/fonts.json5"), "fonts.json5");
    return fonts;
}

TextStyle Body(float wrapWidth = 0, int maxLines = 0) {
    return {.font = &Fonts().Get("body"), .size = 16, .lineHeight = 22, .wrapWidth = wrapWidth, .maxLines = maxLines};
}

float Width(std::string_view text, const TextStyle& style) { return TextLayout(text, style).Size().x; }

size_t GlyphsInLine(const TextLayout& text, int line) {
    const auto isThere = [&](const TextLayout::Glyph& glyph) { return static_cast<int>(glyph.y / 22) == line; };
    return static_cast<size_t>(std::count_if(text.Glyphs().begin(), text.Glyphs().end(), isThere));
}

}  // namespace

TEST_CASE("lines are as full as their width allows and lose nothing but the spaces between them") {
    const char* const text = "The van leaves at six. Be on the roof before it does";
    const float whole = Width(text, Body());
    for (const float width : {60.0f, 150.0f, 300.0f, whole}) {
        CAPTURE(width);
        const TextLayout layout(text, Body(width));
        CHECK(layout.Size().x <= width);
        CHECK(layout.LineCount() >= whole / width);
        CHECK(layout.Size().y == 22 * layout.LineCount());
        CHECK(layout.Glyphs().size() == 52 - static_cast<size_t>(layout.LineCount() - 1));
    }
    CHECK(TextLayout("one\ntwo\n", Body()).LineCount() == 3);
    CHECK(TextLayout("", Body()).Size().y == 22);
}

TEST_CASE("lines are broken where a reader expects it") {
    struct {
        const char *text, *firstLine;
    } const cases[] = {{"Drive to Bergen-Nord", "Drive to Bergen-"},
                       {"Offers up to -35% today", "Offers up to"},
                       {"Donaudampfschifffahrt", "Donaudampfschi"},
                       {"快上車！快上車！快上車！", "快上車！快"},
                       {"快上車快上！車快上車！", "快上車快"}};
    for (const auto& each : cases) {
        CAPTURE(each.text);
        const TextLayout layout(each.text, Body(Width(each.firstLine, Body()) + 7));
        CHECK(GlyphsInLine(layout, 0) == TextLayout(each.firstLine, Body()).Glyphs().size());
    }
    CHECK(GlyphsInLine(TextLayout("最後のモーテル", Body(Width("最後のモーテ", Body()))), 1) == 2);
}

TEST_CASE("what is too long ends in three dots") {
    const TextLayout oneLine("Defend the depot", Body(90, 1));
    CHECK(oneLine.LineCount() == 1);
    CHECK(oneLine.Size().x <= 90);
    CHECK(oneLine.Size().x > 80);
    const uint32_t dot = TextLayout(".", Body()).Glyphs()[0].index;
    for (size_t i = 1; i <= 3; ++i) CHECK(oneLine.Glyphs()[oneLine.Glyphs().size() - i].index == dot);

    CHECK(TextLayout("Defend the depot", Body(90, 2)).LineCount() == 2);
    CHECK(GlyphsInLine(TextLayout("one\ntwo\nthree", Body(0, 2)), 1) == 6);  // "two..."
    CHECK(TextLayout("Defend", Body(3, 1)).Glyphs().size() == 3);
    CHECK(TextLayout("Defend the depot", Body(1000, 1)).Glyphs().size() == 16);
}

TEST_CASE("a running clock keeps its width") {
    TextStyle clock{.font = &Fonts().Get("display"), .size = 28};
    CHECK(Width("11:11", clock) < Width("00:00", clock));
    clock.digits = DigitWidths::Equal;
    for (const char* time : {"11:11", "17:41", "20:54"})
        CHECK(Width(time, clock) == doctest::Approx(Width("00:00", clock)));
}

TEST_CASE("colour tags colour letters and take no room") {
    const TextLayout text("12 <color=#FF0000FF>x<color=#00FF0080>2</color></color>!", Body());
    CHECK(text.Size().x == doctest::Approx(Width("12 x2!", Body())).epsilon(0.02));
    REQUIRE(text.Glyphs().size() == 6);
    const auto colorOf = [&](size_t letter) { return text.Colors()[text.Glyphs()[letter].color]; };
    CHECK(text.Glyphs()[0].color == 0);
    CHECK(colorOf(3) == Color(1, 0, 0));
    CHECK(colorOf(4) == Color(0, 1, 0, 128 / 255.0f));
    CHECK(text.Glyphs()[5].color == 0);
    for (const char* plain : {"<color=#FF00>", "<color=#GG0000>", "</color>", "a < b"}) {
        CHECK(TextLayout(plain, Body()).Glyphs().size() == std::string_view(plain).size());
    }
}

TEST_CASE("letters join and run to the left where their script does") {
    const TextLayout joined("ببب", Body()), apart("ب ب ب", Body());
    REQUIRE(joined.Glyphs().size() >= 3);
    CHECK(joined.Glyphs()[0].index != joined.Glyphs().back().index);
    CHECK(joined.Size().x < apart.Size().x);

    const TextLayout paragraph("گاڑی <color=#FF0000>24</color>", Body());
    CHECK(paragraph.Glyphs()[0].color == 1);  // the number is read last and stands at the left
    CHECK(paragraph.PlaceIn({0, 0, 500, 22}).x == 0);  // as in all languages, or it would lie under its neighbours
    const TextLayout lines("گاڑی\nگاڑی 24", Body());
    CHECK(lines.Glyphs().front().x > lines.Size().x / 4);  // the short one begins on the right, too
    CHECK(TextLayout("Car 24", Body()).PlaceIn({0, 0, 500, 22}).x == 0);
}

TEST_CASE("no line begins with a sign or a small letter that belongs to the one before it") {
    for (const char* text : {"ええと。", "ええファ", "パーティ", "絕對安—"}) {
        CAPTURE(text);
        CHECK(GlyphsInLine(TextLayout(text, Body(3 * Width("え", Body()))), 0) == 2);
    }
}

TEST_CASE("the names of a menu are all set in one face") {
    for (const auto& [one, other] : {std::pair(U"成就", U"選項"), std::pair(U"プレイ", U"続ける")}) {
        const Font& font = Fonts().Get("display");
        CHECK(font.FacesFor(one).front() == font.FacesFor(other).front());
    }
}

TEST_CASE("damaged text shows as signs of damage") {
    for (const char* text : {"a\xFFz", "a\xC3z", "a\xE2\x82z", "a\xC0\x80z", "a\xED\xA0\x80z"}) {
        const TextLayout layout(text, Body());
        const TextLayout expected("a\uFFFDz", Body());
        CHECK(layout.Glyphs().front().index == expected.Glyphs().front().index);
        CHECK(layout.Glyphs().back().index == expected.Glyphs().back().index);
        CHECK(layout.Glyphs()[1].index == expected.Glyphs()[1].index);
    }
}

TEST_CASE("a font without its first file is refused") {
    const Value data = Value::Parse("{fonts: [{name: 'display', faces: [{file: '/none.ttf'}]}]}", "fonts.json5");
    CHECK_THROWS_WITH(FontSet(data, "fonts.json5"), "the font /none.ttf can't be opened");
}

TEST_CASE("simple letters stand where the shaping library puts them") {
    for (const char* name : {"display", "body"}) {
        const Font& font = Fonts().Get(name);
        for (const std::u32string text :
             {U"12/48 AVATAR To fly: Vulture AR", U"efficient office, fjord (1,5 km) \"Ty.\"", U"Übergrößenträger çığ",
              U"Здесь был Иван, ТАТУ", U"9:05 - 1170.7"}) {
            const std::vector<const FontFace*> faces = font.FacesFor(text);
            const auto quick = Shape(text, faces.data(), ReadingDirection::LeftToRight);
            const auto full = ShapeFully(text, faces.data(), ReadingDirection::LeftToRight);
            REQUIRE(quick.size() == full.size());
            for (size_t i = 0; i < full.size(); ++i) {
                CAPTURE(i);
                CHECK(quick[i].index == full[i].index);
                CHECK(quick[i].advance == full[i].advance);
            }
        }
    }
}
