// Paints sheets of all drawings and of texts in many scripts, to be looked at: PaintSheets [FOLDER]
#include <filesystem>
#include <string>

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

constexpr Color Ground = Color::Hex(0x1B2130), Mute = Color::Hex(0xA8B1C3), Paper = Color::Hex(0xF5F2EA);

class Sheet {
public:
    Sheet(Painter& painter, const Files& files)
        : painter(painter), fonts(files.Read("fonts.json5"), "fonts.json5"), drawings(files) {
        painter.Rectangle({0, 0, 1280, 720}, Ground);
    }

    void Drawings() {
        Vec2 at{16, 12};
        for (const Drawing& drawing : drawings.All()) {
            const float width = drawing.size.x * 2.5f;
            if (at.x + width > 1280) at = {16, at.y + 80};
            painter.Draw(drawing, {at.x, at.y, width, 60}, drawing.name.starts_with("icons") ? Paper : Color());
            Write("body", 9, {at.x, at.y + 68}, drawing.name.substr(drawing.name.find('/') + 1), Mute);
            at.x += width + 12;
        }
    }

    void Texts() {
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
            Write("display", 28, {24, y}, text, Paper, 590);
            Write("body", 16, {640, y}, text, Mute, 280);
            y += 72;
        }
    }

private:
    void Write(const char* font, float size, Vec2 at, const std::string& text, const Color& color, float wrap = 0) {
        painter.Write(TextLayout(text, {.font = &fonts.Get(font), .size = size, .wrapWidth = wrap}),
                      {at.x, at.y, wrap, 0}, color);
    }

    Painter& painter;
    const FontSet fonts;
    const DrawingSet drawings;
};

void Save(const std::string& file, int height, void (Sheet::*paint)()) {
    Window window("sheet", {.width = height * 16 / 9, .height = height}, Window::Display::None);
    const Files files("data");
    StampSet stamps;
    DrawList list;
    Painter painter(list, stamps, static_cast<float>(height) / 720);
    Sheet sheet(painter, files);
    (sheet.*paint)();
    PaintDevice(stamps.Pixels()).Draw(list, window.Width(), window.Height());
    window.TakePicture().WritePng(file);
}

}  // namespace

int main(int count, char** arguments) {
    const std::string folder = count > 1 ? arguments[1] : "/tmp/zan-sheets";
    std::filesystem::create_directories(folder);
    for (const int height : {720, 1080}) {
        Save(folder + "/drawings-" + std::to_string(height) + ".png", height, &Sheet::Drawings);
        Save(folder + "/texts-" + std::to_string(height) + ".png", height, &Sheet::Texts);
    }
}
