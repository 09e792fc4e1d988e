// Paints whole screens out of the painter's primitives, and sheets of all drawings and scripts, to be looked at:
// PaintSheets [FOLDER [BACKDROP.png]]

#include <epoxy/gl.h>
#include <stb/stb_image.h>
#include <stb/stb_image_write.h>

#include <cstdio>
#include <filesystem>
#include <string>
#include <vector>

#include "engine/data/Files.h"
#include "engine/data/Value.h"
#include "engine/paint/DrawingSet.h"
#include "engine/paint/FontSet.h"
#include "engine/paint/PaintDevice.h"
#include "engine/paint/Painter.h"
#include "engine/paint/StampSet.h"
#include "engine/paint/TextLayout.h"
#include "engine/window/Window.h"

using namespace engine;

namespace {

constexpr Color Ink = Color::Hex(0x0F131C), Ink2 = Color::Hex(0x1B2130), Ink3 = Color::Hex(0x2C3549),
                Locked = Color::Hex(0x4A5670), Mute = Color::Hex(0xA8B1C3), Paper = Color::Hex(0xF5F2EA),
                Vis = Color::Hex(0xD2FF3C), Red = Color::Hex(0xFF4A45), Blue = Color::Hex(0x4DB3FF),
                Amber = Color::Hex(0xFFA22E), Violet = Color::Hex(0xB18CFF), Mint = Color::Hex(0x3EE0A0),
                Pink = Color::Hex(0xFF72BC);

class Screen {
public:
    Screen(Painter& painter, const FontSet& fonts, const DrawingSet& drawings, Vec2 size, uint32_t map)
        : painter(painter), fonts(fonts), drawings(drawings), size(size), map(map) {}

    void Hud();
    void Market();
    void Drawings();
    void Texts();

private:
    Rect Write(const char* font, float points, Vec2 at, const std::string& text, const Color& color,
               TextAlign align = TextAlign::Start, DigitWidths digits = DigitWidths::Own, float wrap = 0,
               float line = 0) {
        TextStyle style{&fonts.Get(font), points, line, wrap};
        style.align = align;
        style.digits = digits;
        const TextLayout layout(text, style);
        const Rect box{at.x, at.y, 0, 0};
        painter.Write(layout, box, color);
        const Vec2 corner = layout.PlaceIn(box);
        return {corner.x, corner.y, layout.Size().x, layout.Size().y};
    }
    Rect Name(float points, Vec2 at, const std::string& text, const Color& color, TextAlign align = TextAlign::Start) {
        return Write("display", points, at, text, color, align);
    }
    void Icon(const std::string& name, Vec2 center, float side, const Color& color) {
        painter.Draw(*drawings.Find("icons/" + name), {center.x - side / 2, center.y - side / 2, side, side}, color);
    }
    void Button(const Rect& rect, const std::string& text, float points, const Color& ground, const Color& ink) {
        painter.Shape(Plate(rect), ground);
        Name(points, rect.Center(), text, ink, TextAlign::Center);
    }
    void KeyCap(Vec2 corner, const std::string& key) {
        painter.Shape(Plate({corner.x, corner.y, 20, 20}), Paper);
        Write("body", 12, {corner.x + 10, corner.y + 10}, key, Ink, TextAlign::Center);
    }
    void Bar(const Rect& rect, float share, const Color& color) {
        painter.Rectangle(rect, Color(0, 0, 0, 0.45f));
        painter.Rectangle({rect.x, rect.y, rect.width * share, rect.height}, color);
    }
    void Mark(Vec2 point, float side, const std::string& icon, const Color& color, const std::string& distance) {
        const float left = point.x - side / 2, top = point.y - side * 1.25f;
        const Vec2 corners[] = {
            {left, top}, {left + side, top}, {left + side, top + side * 0.8f}, point, {left, top + side * 0.8f}};
        painter.Shape(corners, color);
        Icon(icon, {point.x, top + side * 0.45f}, side * 0.72f, Ink);
        if (distance.empty()) return;
        const float width = 22 + 6.5f * static_cast<float>(distance.size());
        painter.Shape(Plate({point.x - width / 2, top - 25, width, 22}, Corners::BottomRight, 4), Ink.WithAlpha(0.88f));
        Name(18, {point.x, top - 14}, distance, Paper, TextAlign::Center);
    }
    void MenuFrame(const std::string& title);
    void Card(Vec2 corner, const std::string& drawing, const std::string& tier, bool reached, const std::string& name);
    void Price(Vec2 corner, const std::string& icon, const Color& hue, const std::string& price);
    void Level(Vec2 corner, int level);

    Painter& painter;
    const FontSet& fonts;
    const DrawingSet& drawings;
    const Vec2 size;
    const uint32_t map;
};

void Screen::Hud() {
    const Color plate = Ink.WithAlpha(0.88f);
    // quest
    painter.Shape(Plate({24, 24, 336, 80}), plate);
    painter.Rectangle({24, 24, 12, 80}, Ink);
    painter.Stripes({24, 24, 12, 80}, 8, Vis);
    Name(28, {52, 49.5f}, "Defend the depot", Paper);
    Write("display", 28, {346, 50}, "02:05", Vis, TextAlign::Right, DigitWidths::Equal);
    Write("body", 13, {52, 80}, "Stop the raiders: 6 left", Mute);
    for (int i = 0; i < 3; ++i) Icon("star", {295.0f + 20 * i, 80}, 18, i < 2 ? Vis : Ink3);

    // wanted stars, notice, small buttons
    const float right = size.x;
    for (int i = 0; i < 3; ++i) {
        const float x = right - 64 - 44 * i;
        painter.Shape(Plate({x, 24, 40, 40}, Corners::BottomLeft), Red);
        Icon("star", {x + 20, 44}, 26, Ink);
    }
    painter.Shape(Plate({right - 344, 80, 320, 56}, Corners::BottomLeft), plate);
    painter.Rectangle({right - 344, 136, 208, 3}, Vis);
    Icon("cash", {right - 314, 108}, 28, Mint);
    Write("body", 13, {right - 288, 109}, "Fish market: income is ready", Paper, TextAlign::Start, DigitWidths::Own,
          160, 18);
    Button({right - 118, 91, 84, 34}, "COLLECT", 18, Paper, Ink);
    const struct {
        const char *icon, *key;
        Color hue;
    } small[] = {{"up", "L", Violet}, {"bag", "B", Paper}, {"video", "N", Amber}};
    for (int i = 0; i < 3; ++i) {
        const float x = right - 72 - 56 * i;
        painter.Shape(Plate({x, 160, 48, 48}, Corners::BottomLeft), plate);
        Icon(small[i].icon, {x + 24, 185}, 27, small[i].hue);
        KeyCap({x + 14, 200}, small[i].key);
    }
    painter.Shape(Plate({right - 96, 152, 24, 24}), Red);
    Name(18, {right - 84, 164}, "3", Ink, TextAlign::Center);

    // minimap, kits, vitals
    const float down = size.y - 720;
    painter.Shape(Plate({24, down + 520, 176, 176}, Corners::TopRight | Corners::BottomLeft, 24), plate);
    painter.Shape(Plate({28, down + 524, 168, 168}, Corners::TopRight | Corners::BottomLeft, 21.7f),
                  Fill::Texture(map, {0, 1, 1, -1}));
    painter.Shape(Plate({34, down + 532, 18, 18}), Red);
    painter.Shape(Plate({84, down + 566, 12, 12}), Red);
    painter.Shape(Plate({166, down + 546, 22, 22}), Vis);
    Icon("flag", {177, down + 557}, 15, Ink);
    Icon("nav", {112, down + 628}, 24, Paper);
    const struct { const char *icon, *key, *count; } kits[] = {{"med", "H", "3"}, {"shield", "J", "1"}};
    for (int i = 0; i < 2; ++i) {
        const float x = 216.0f + 72 * i;
        painter.Shape(Plate({x, down + 560, 64, 48}, Corners::TopRight), plate);
        Icon(kits[i].icon, {x + 20, down + 584}, 24, Paper);
        Name(22, {x + 53, down + 586}, kits[i].count, Paper, TextAlign::Right);
        KeyCap({x + 22, down + 550}, kits[i].key);
    }
    painter.Shape(Plate({216, down + 616, 248, 80}, Corners::TopRight), plate);
    const struct {
        const char* icon;
        float y, height, share, side;
        Color hue;
    } vitals[] = {{"heart", 12, 20, 0.76f, 21, Red},
                  {"shield", 38, 8, 0.4f, 15, Blue},
                  {"bolt", 52, 8, 0.86f, 14, Amber},
                  {"star", 66, 4, 0.6f, 11, Violet}};
    for (const auto& each : vitals) {
        const float y = down + 616 + each.y;
        Bar({256, y, 192, each.height}, each.share, each.hue);
        Icon(each.icon, {236, y + each.height / 2}, each.side, each.hue);
    }

    // weapon, abilities
    painter.Shape(Plate({right - 288, down + 616, 264, 80}, Corners::TopLeft), plate);
    painter.Draw(*drawings.Find("items/pistol"), {right - 276, down + 628, 112, 56}, Color());
    Name(48, {right - 40, down + 656}, "12/48", Paper, TextAlign::Right);
    const char* const abilities[] = {"boot", "jet", "hand"};
    for (int i = 0; i < 3; ++i) {
        const float x = right - 464 + 56 * i;
        painter.Shape(Plate({x, down + 648, 48, 48}, Corners::TopLeft), plate);
        Icon(abilities[i], {x + 24, down + 673}, 27, Paper);
        KeyCap({x + 14, down + 638}, std::to_string(i + 1));
    }

    // middle
    const Vec2 middle = size / 2;
    painter.Shape(Plate({middle.x + 96, middle.y + 120, 152, 48}), plate);
    KeyCap({middle.x + 108, middle.y + 134}, "E");
    Icon("car", {middle.x + 152, middle.y + 144}, 28, Paper);
    Name(22, {middle.x + 174, middle.y + 144}, "Get in", Paper);
    painter.Shape(Plate({middle.x + 96, middle.y + 11, 78, 30}), Ink.WithAlpha(0.5f));
    Icon("star", {middle.x + 114, middle.y + 35}, 17, Violet.WithAlpha(0.8f));
    Name(22, {middle.x + 132, middle.y + 35}, "+40", Violet.WithAlpha(0.8f));
    painter.Shape(Plate({middle.x + 96, middle.y + 56, 88, 30}), plate);
    Icon("cash", {middle.x + 114, middle.y + 71}, 20, Mint);
    Name(22, {middle.x + 132, middle.y + 71}, "+250", Mint);
    Mark({452, 310}, 26, "skull", Red, "34 M");
    Mark({1010, 262}, 32, "flag", Vis, "120 M");
    Mark({647, 299}, 30, "skull", Red, "");
    Bar({611, 316, 73, 8}, 0.45f, Red);
    for (const Rect& line :
         {Rect{-1.5f, -20, 3, 12}, Rect{-1.5f, 8, 3, 12}, Rect{-20, -1.5f, 12, 3}, Rect{8, -1.5f, 12, 3}}) {
        const Rect at{middle.x + 7 + line.x, middle.y - 8 + line.y, line.width, line.height};
        painter.Rectangle({at.x - 1, at.y - 1, at.width + 2, at.height + 2}, Ink);
        painter.Rectangle(at, Paper);
    }
}

void Screen::MenuFrame(const std::string& title) {
    painter.Rectangle({0, 0, size.x, 96}, Fill::Down(Ink.WithAlpha(0.95f), Ink.WithAlpha(0)));
    for (float x : {32.0f, 88.0f}) painter.Shape(Plate({x, 20, 48, 48}), Ink3);
    Icon("back", {55, 44}, 24, Paper);
    for (int i = 0; i < 3; ++i) painter.Rectangle({101, 36.0f + 7 * i, 22, 3}, Paper);
    Name(48, {156, 44}, title, Paper);
    const Plate play({size.x - 144, 20, 112, 48});
    painter.Shape(play, Ink);
    painter.Border(play, 2, Vis);
    Icon("play", {size.x - 118, 44}, 18, Vis);
    Name(28, {size.x - 103, 44}, "PLAY", Vis);
    const struct {
        const char *icon, *text;
        float x, textX, plusX;
        Color hue;
    } counts[] = {{"gem", "340", 1036, 1053, 1096, Pink},
                  {"cash", "12.35K", 894, 912, 974, Mint},
                  {"up", "4", 824, 841, 0, Violet}};
    for (const auto& each : counts) {
        const float by = size.x - 1280;
        Icon(each.icon, {by + each.x, 44}, 22, each.hue);
        Name(22, {by + each.textX, 44}, each.text, Paper);
        if (each.plusX == 0) continue;
        painter.Shape(Plate({by + each.plusX, 32, 24, 24}), Ink3);
        Icon("plus", {by + each.plusX + 12, 44}, 15, Paper);
    }
}

void Screen::Card(Vec2 at, const std::string& drawing, const std::string& tier, bool reached, const std::string& name) {
    painter.Shape(Plate({at.x, at.y, 200, 260}), Fill::Down(Color::Hex(0x2F394F), Ink2));
    Name(28, {at.x + 16, at.y + 26}, tier, reached ? Vis : Red);
    painter.Shape(Plate({at.x + 156, at.y + 12, 32, 28}), Color::Hex(0xE4572E));
    Icon("rifle", {at.x + 172, at.y + 26}, 24, Ink);
    painter.Draw(*drawings.Find("items/" + drawing), {at.x + 14, at.y + 52, 172, 88}, Color());
    Name(28, {at.x + 16, at.y + 176}, name, Paper);
}

void Screen::Price(Vec2 at, const std::string& icon, const Color& hue, const std::string& price) {
    painter.Shape(Plate({at.x, at.y + 204, 200, 56}, Corners::BottomRight, 16), Ink);
    Icon(icon, {at.x + 28, at.y + 232}, 24, hue);
    Name(28, {at.x + 48, at.y + 232}, price, Paper);
}

void Screen::Level(Vec2 at, int level) {
    painter.Rectangle({at.x + 16, at.y + 204, 128, 12}, Color(0, 0, 0, 0.45f));
    for (int i = 0; i < level; ++i) painter.Rectangle({at.x + 16 + 12.8f * i, at.y + 204, 11, 12}, Vis);
    Icon("up", {at.x + 170, at.y + 210}, 24, Vis);
}

void Screen::Market() {
    painter.Rectangle({0, 0, size.x, size.y}, Color::Hex(0x262A3A, 0.85f));
    painter.Rectangle({0, 96, 96, size.y - 96}, Ink.WithAlpha(0.95f));
    const struct {
        const char *face, *count;
        unsigned hue;
    } sellers[] = {{"longHair", "3", 0xE4572E},
                   {"beard", "2", 0x3C7DD9},
                   {"sunglasses", "4", 0xE8B21F},
                   {"bob", "1", 0xD84C9A},
                   {"cap", "2", 0x4C9A6A}};
    painter.Shape(Plate({16, 104, 64, 64}), Ink2);
    Icon("star", {48, 136}, 30, Mute);
    for (int i = 0; i < 5; ++i) {
        const bool chosen = i == 0;
        const float y = 176.0f + 76 * i, side = chosen ? 72 : 56;
        if (chosen) painter.Shape(Plate({0, y, 96, 80}), Paper);
        const Rect face{chosen ? 12.0f : 20.0f, y + (chosen ? 4 : 12), side, side};
        const Plate plate(face, Corners::BottomRight, 12);
        painter.Shape(plate, Color::Hex(sellers[i].hue));
        painter.Draw(*drawings.Find(std::string("portraits/") + sellers[i].face), face, Color());
        const Rect badge{68, face.y + side - (chosen ? 22 : 14), 20, 20};
        painter.Shape(Plate(badge), chosen ? Ink : Paper);
        Name(18, badge.Center(), sellers[i].count, chosen ? Paper : Ink, TextAlign::Center);
    }
    for (float y : {564.0f, 640.0f}) {
        painter.Shape(Plate({16, y, 64, 64}), Ink2);
        Icon("lock", {48, y + 32}, 24, Locked);
    }

    const struct {
        const char *icon, *text;
        float x, width;
    } tabs[] = {{"cards", "All", 120, 80},      {"pistol", "Pistols", 208, 111}, {"ammo", "SMG", 327, 96},
                {"rifle", "Rifles", 431, 103},  {"bat", "Melee", 542, 107},      {"nade", "Heavy", 658, 109},
                {"shield", "Armour", 775, 118}, {"tick", "Owned", 901, 116}};
    for (const auto& tab : tabs) {
        const bool chosen = tab.x == 431;
        painter.Shape(Plate({tab.x, 104, tab.width, 44}), chosen ? Fill(Paper) : Fill(Ink2));
        Icon(tab.icon, {tab.x + 25, 126}, 22, chosen ? Ink : Mute);
        Name(22, {tab.x + 44, 126}, tab.text, chosen ? Ink : Paper);
    }

    const Vec2 step{208, 268}, first{120, 164};
    const auto at = [&](float column, float row) { return first + Vec2(column, row) * step; };
    const Plate card({first.x, first.y, 200, 260});
    painter.Shape(card.Grown(6), Paper);
    painter.Shape(card.Grown(3), Ink);
    Card(at(0, 0), "rifle", "T3", true, "Vulture AR");
    painter.Rectangle({120, 298, 64, 24}, Red);
    painter.Rectangle({184, 298, 80, 24}, Ink);
    Name(18, {152, 310}, "-35%", Ink, TextAlign::Center);
    Write("body", 13, {224, 310}, "05:12:44", Paper, TextAlign::Center, DigitWidths::Equal);
    painter.Shape(Plate({120, 368, 200, 56}, Corners::BottomRight, 16), Vis);
    Icon("cash", {148, 396}, 24, Ink);
    Name(28, {168, 396}, "3412", Ink);
    const Rect old = Write("body", 13, {226, 397}, "5250", Ink.WithAlpha(0.75f));
    painter.Rectangle({old.x - 4, 396, old.width + 8, 2}, Ink);

    Card(at(1, 0), "bullpup", "T3", true, "Halberd");
    Price(at(1, 0), "cash", Mint, "4800");
    Card(at(2, 0), "rifle", "T2", true, "Ranger 5");
    Level(at(2, 0), 6);
    painter.Shape(Plate({552, 390, 96, 24}), Paper);
    Icon("tick", {566, 402}, 14, Ink);
    Name(18, {578, 402}, "Equipped", Ink);
    Card(at(3, 0), "sniper", "T4", false, "Longview");
    Price(at(3, 0), "cash", Mint, "12.35K");
    Card(at(0, 1), "machinegun", "T4", false, "Anvil");
    Price(at(0, 1), "gem", Pink, "340");
    Card(at(1, 1), "smg", "T1", true, "Hornet");
    Level(at(1, 1), 3);
    Card(at(2, 1), "bullpup", "T2", true, "Pike");
    Price(at(2, 1), "cash", Mint, "2640");
    Card(at(3, 1), "shotgun", "T2", true, "Kestrel");
    Price(at(3, 1), "cash", Mint, "FREE");
    MenuFrame("Market");
}

void Screen::Drawings() {
    painter.Rectangle({0, 0, size.x, size.y}, Ink2);
    Vec2 at{16, 12};
    for (const Drawing& drawing : drawings.All()) {
        const float width = drawing.size.x * 2.5f;
        if (at.x + width > size.x) at = {16, at.y + 80};
        painter.Draw(drawing, {at.x, at.y, width, 60}, drawing.name.starts_with("icons") ? Paper : Color());
        Write("body", 9, {at.x, at.y + 68}, drawing.name.substr(drawing.name.find('/') + 1), Mute);
        at.x += width + 12;
    }
}

void Screen::Texts() {
    painter.Rectangle({0, 0, size.x, size.y}, Ink2);
    const char* const texts[] = {"The van leaves at six, 12/48 — “Übergrößenträger”",
                                 "Здесь был Иван, съешь ещё этих мягких булок",
                                 "İstanbul'da ığdır çöğür şişe",
                                 "আমার সোনার বাংলা, আমি তোমায় ভালোবাসি",
                                 "漢語：這輛車太慢了。快上車！",
                                 "日本語の文章も、カタカナも書けます。",
                                 "우리말로 된 문장입니다. 빨리 타세요!",
                                 "بہت تیز گاڑی 24 اور <color=#D2FF3C>پولیس</color> پیچھے",
                                 "AVATAR To fly <color=#FF4A45>red</color> <b>"};
    float y = 30;
    for (const char* text : texts) {
        Write("display", 28, {24, y}, text, Paper);
        Write("body", 16, {640, y}, text, Mute, TextAlign::Start, DigitWidths::Own, 280, 22);
        y += 72;
    }
}

/// Streets, turned like the player's view.
void PaintMap(Painter& painter) {
    painter.Rectangle({0, 0, 168, 168}, Color::Hex(0x262B3D));
    const auto street = [&](Vec2 from, Vec2 to, float width, unsigned hue) {
        const Vec2 ends[] = {from, to};
        painter.Line(ends, width, Color::Hex(hue));
    };
    for (int i = -3; i < 8; ++i) {
        const Vec2 along = Vec2(0.94f, -0.34f) * 300, across = Vec2(0.34f, 0.94f) * 300, start{i * 44.0f, 60};
        street(start - across, start + across, i % 2 ? 7 : 10, 0x3F4A62);
        street(Vec2(60, i * 42.0f) - along, Vec2(60, i * 42.0f) + along, 9, 0x3F4A62);
    }
    street({-60, 145}, {240, 38}, 15, 0x5E6B88);
    street({30, -20}, {100, 190}, 15, 0x5E6B88);
    street({-20, 110}, {90, -20}, 22, 0x6A7899);
    const Vec2 route[] = {{84, 100}, {72, 68}, {136, 44}, {118, -6}};
    painter.Line(route, 7, Vis);
}

uint32_t MakeTexture(int width, int height, const unsigned char* pixels) {
    GLuint name = 0;
    glGenTextures(1, &name);
    glBindTexture(GL_TEXTURE_2D, name);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    return name;
}

/// Draws a list into a texture of its own.
uint32_t Render(PaintDevice& device, const DrawList& list, int side) {
    const uint32_t texture = MakeTexture(side, side, nullptr);
    GLuint frame = 0;
    glGenFramebuffers(1, &frame);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
    device.Draw(list, side, side);
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glDeleteFramebuffers(1, &frame);
    return texture;
}

/// Paints one sheet and saves it.
void Save(const std::string& name, const std::string& file, int width, int height, const char* backdrop) {
    const float scale = Min(static_cast<float>(width) / 1280, static_cast<float>(height) / 720);
    const Vec2 size{static_cast<float>(width) / scale, static_cast<float>(height) / scale};
    WindowSettings settings;
    settings.width = width;
    settings.height = height;
    const Window window("sheet", settings, Window::Display::None);

    const Files files("data");
    const FontSet fonts(files.Read("fonts.json5"), "fonts.json5");
    const DrawingSet drawings(files);
    StampSet stamps;
    PaintDevice device(stamps.Pixels());
    DrawList mapList, list;
    Painter mapPainter(mapList, stamps, scale), painter(list, stamps, scale);
    PaintMap(mapPainter);
    const uint32_t map = Render(device, mapList, static_cast<int>(168 * scale));
    int backWidth = 0, backHeight = 0, channels = 0;
    if (unsigned char* pixels = backdrop ? stbi_load(backdrop, &backWidth, &backHeight, &channels, 4) : nullptr) {
        painter.Rectangle({0, 0, size.x, size.y}, Fill::Texture(MakeTexture(backWidth, backHeight, pixels)));
        stbi_image_free(pixels);
    }

    Screen screen(painter, fonts, drawings, size, map);
    name == "hud"      ? screen.Hud()
    : name == "market" ? screen.Market()
    : name == "texts"  ? screen.Texts()
                       : screen.Drawings();
    device.Draw(list, width, height);
    std::vector<unsigned char> pixels(static_cast<size_t>(width) * static_cast<size_t>(height) * 4);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    for (size_t i = 3; i < pixels.size(); i += 4) pixels[i] = 255;
    stbi_flip_vertically_on_write(1);
    stbi_write_png(file.c_str(), width, height, 4, pixels.data(), width * 4);
    std::printf("%s: %zu shapes in %zu calls\n", file.c_str(), list.Quads().size(), list.Batches().size());
}

}  // namespace

int main(int count, char** arguments) {
    const std::string folder = count > 1 ? arguments[1] : "/tmp/zan-sheets";
    std::filesystem::create_directories(folder);
    for (const char* name : {"hud", "market", "drawings", "texts"}) {
        for (const int height : {720, 1080}) {
            const std::string file = folder + "/" + name + "-" + std::to_string(height) + ".png";
            Save(name, file, height * 16 / 9, height, count > 2 ? arguments[2] : nullptr);
        }
    }
}
