#include "engine/ui/graphics/Panel.h"

#include <utility>

#include "engine/math/Scalar.h"
#include "engine/objects/Search.h"
#include "engine/paint/Painter.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/graphics/Styles.h"
#include "engine/ui/graphics/Text.h"

namespace engine {

DEFINE_COMPONENT(Panel)

namespace {

constexpr float HoverTime = 0.08f, PressTime = 0.06f;  // s
constexpr float PressShare = 0.22f;                    // of the way to ink
constexpr float PushLength = 2;                        // canvas units

const PanelLook unstyled;

float EaseOut(float share) { return 1 - (1 - share) * (1 - share) * (1 - share); }

Corners CornersTowards(Vec2 middle, Vec2 from, float width) {
    const bool isBelow = from.y < middle.y;
    const Corners left = isBelow ? Corners::TopLeft : Corners::BottomLeft,
                  right = isBelow ? Corners::TopRight : Corners::BottomRight;
    const float away = middle.x - from.x;
    return std::fabs(away) < width / 8 ? left | right : away > 0 ? right : left;
}

}  // namespace

Panel::Panel() : look(&unstyled) {}

void Panel::OnEnabled() {
    hover = hovered;
    press = pressed;
    Graphic::OnEnabled();
}

void Panel::FindNames() {
    Graphic::FindNames();
    const Styles& styles = GetWidgets().GetStyles();
    look = style.empty() ? &unstyled : &styles.GetPanel(style);
    const std::string& other = disabled ? look->disabled : chosen ? look->chosen : std::string();
    if (!other.empty()) look = &styles.GetPanel(other);
    LookChanged();
    if (Text* const text = FindComponent<Text>(Owner())) text->FindNames();
}

void Panel::SetStyle(const std::string& name) {
    if (style == name) return;
    style = name;
    FindNames();
}

void Panel::SetChosen(bool value) {
    if (std::exchange(chosen, value) != value) FindNames();
}
void Panel::SetDisabled(bool value) {
    if (std::exchange(disabled, value) != value) FindNames();
}
void Panel::SetHovered(bool value) {
    if (std::exchange(hovered, value) != value) Animate();
}
void Panel::SetPressed(bool value) {
    if (std::exchange(pressed, value) != value) Animate();
}

bool Panel::Advance(float delta) {
    hover = MoveTowards(hover, hovered, delta / HoverTime);
    press = MoveTowards(press, pressed, delta / PressTime);
    LookChanged();
    return hover != hovered || press != pressed;
}

Ground Panel::GetGround() const { return {look->content, look->second, look->hasHues}; }

float Panel::Push() const { return PushLength * EaseOut(press); }

Color Panel::ColorOn(const Ground&) const { return look->ground.WithAlpha(look->ground.a * look->opacity); }

Plate Panel::Shape(Vec2 size) const {
    Corners corners = Corners::None;
    if (look->corners == CutCorners::BottomRight) corners = Corners::BottomRight;
    if (look->corners == CutCorners::Minimap) corners = Corners::TopRight | Corners::BottomLeft;
    if (look->corners == CutCorners::Inwards) {
        const Canvas& canvas = *GetRect().GetCanvas();
        const auto places = GetRect().WorldCorners();
        const Vec2 screen = canvas.PixelSize();
        corners = CornersTowards(screen / 2, canvas.WorldToScreen((places[0] + places[2]) / 2), screen.x);
    }
    const Rect area{0, 0, size.x, size.y};
    return look->cut > 0 ? Plate(area, corners, look->cut) : Plate(area, corners);
}

void Panel::Paint(Painter& painter, Vec2 size, const Ground& below) {
    const Styles& styles = GetWidgets().GetStyles();
    const Color ground = ColorNow(below);
    const auto shaded = [&](const Color& color) {
        const Color hovering = Lerp(color, look->hover, look->hoverShare * EaseOut(hover));
        const float opacity = Min(1, color.a + look->hoverOpacity * EaseOut(hover));
        return Lerp(hovering, styles.Ink(), PressShare * EaseOut(press)).WithAlpha(opacity);
    };
    const Plate plate = Shape(size);
    painter.Shape(plate, [&]() -> Fill {
        const Color color = shaded(ground);
        if (look->fades == ShadeEnd::Below) return Fill::Down(color, color.WithAlpha(0));
        if (look->fades == ShadeEnd::Right) return Fill::Across(color, color.WithAlpha(0));
        if (look->groundBelow.a > 0) return Fill::Down(color, shaded(look->groundBelow.WithAlpha(ground.a)));
        return color;
    }());
    if (look->borderWidth > 0) painter.Border(plate, look->borderWidth, look->border);
}

}  // namespace engine
