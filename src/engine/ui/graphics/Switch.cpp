#include "engine/ui/graphics/Switch.h"

#include "engine/objects/Search.h"
#include "engine/paint/Painter.h"
#include "engine/paint/TextLayout.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/graphics/Level.h"

namespace engine {

namespace {

constexpr float Margin = 4, ThumbWidth = 52;  // canvas units

}  // namespace

void Switch::OnEnabled() {
    Graphic::OnEnabled();
    level = FindComponent<Level>(Owner());
}

void Switch::FindNames() {
    Graphic::FindNames();
    onDrawing = &GetWidgets().GetStyles().GetDrawing(onIcon);
    offDrawing = &GetWidgets().GetStyles().GetDrawing(offIcon);
}

void Switch::SetTexts(std::string newOn, std::string newOff) {
    on = std::move(newOn);
    off = std::move(newOff);
    LookChanged();
}

void Switch::Paint(Painter& painter, Vec2 size, const Ground&) {
    const Styles& styles = GetWidgets().GetStyles();
    const bool isOn = level && level->Share() >= 0.5f;
    const float height = size.y - 2 * Margin, left = isOn ? size.x - Margin - ThumbWidth : Margin;
    const Rect thumb{left, Margin, ThumbWidth, height};
    const Rect rest{isOn ? 0 : Margin + ThumbWidth, 0, size.x - ThumbWidth - Margin, size.y};
    const Color ground = isOn ? styles.Accent() : styles.Ink();
    const Color& content = isOn ? styles.Ink() : styles.Second();
    painter.Shape(Plate({0, 0, size.x, size.y}), ground);
    painter.Shape(Plate(thumb), isOn ? styles.Ink() : Lerp(styles.Ink(), styles.Second(), 0.2f));

    const float side = height * 0.6f;
    const Rect icon{thumb.x + (thumb.width - side) / 2, (size.y - side) / 2, side, side};
    const Drawing* const drawing = isOn ? onDrawing : offDrawing;
    if (drawing) painter.Draw(*drawing, icon, isOn ? styles.Accent() : styles.Paper());
    TextStyle style = styles.TextForHeight(size.y).style;
    style.align = TextAlign::Center;
    painter.Write(TextLayout(isOn ? on : off, style), rest, content);
}

}  // namespace engine
