#include "engine/ui/graphics/Text.h"

#include "engine/math/Scalar.h"
#include "engine/objects/Search.h"
#include "engine/paint/Painter.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/graphics/Panel.h"
#include "engine/ui/graphics/Styles.h"

namespace engine {

DEFINE_COMPONENT(Text)

namespace {

// Canvas units:
constexpr float Tolerance = 0.5f;  // that a text may be too long by
constexpr float NarrowestMargin = 4;

float IconSide(const TextStyle& style) { return style.size * (style.size < 28 ? 1 : 0.8f); }
float IconGap(const TextStyle& style) { return 4 + 0.2f * style.size; }

}  // namespace

TextStyle Text::FindStyle() const {
    const Styles& styles = GetWidgets().GetStyles();
    const PanelLook* const look = panel ? &panel->Look() : nullptr;
    const std::string& name = style.empty() && look ? look->text : style;
    const bool byHeight = name.empty() && look;
    TextStyle result = (byHeight ? styles.TextForHeight(GetRect().Size().y) : styles.GetText(name)).style;
    result.verticalAlign = verticalAlign;
    result.digits = isClock ? DigitWidths::Equal : DigitWidths::Own;
    if (align != TextPlace::AsPanel) {
        result.align = static_cast<TextAlign>(align);
    } else if (look) {
        result.align = look->align;
    }
    return result;
}

void Text::FindNames() {
    Graphic::FindNames();
    panel = FindComponent<Panel>(Owner());
    const bool hasMargins = margins.left != 0 || margins.top != 0 || margins.right != 0 || margins.bottom != 0;
    space = hasMargins || !panel ? margins : panel->Look().padding;
    if (!inOneLine.font) inOneLine = GetWidgets().GetStyles().GetText("").style;  // stays when there is no such style
    inOneLine = FindStyle();
    drawing = icon.empty() ? nullptr : &GetWidgets().GetStyles().GetDrawing(icon);
    Changed();  // last: whoever asks for a size before has all laid out as it was
}

void Text::Changed() {
    isSet = false;
    LayoutChanged();
    LookChanged();
}

void Text::SetText(std::string value) {
    if (text == value) return;
    text = std::move(value);
    Changed();
}

void Text::SetIcon(std::string value) {
    if (icon == value) return;
    icon = std::move(value);
    FindNames();
}

void Text::SetStyle(std::string value) {
    if (style == value) return;
    style = std::move(value);
    FindNames();
}

void Text::SetAlign(TextPlace value) {
    if (std::exchange(align, value) != value) FindNames();
}

void Text::OnResized() {
    if (panel && style.empty() && FindStyle() != inOneLine) FindNames();
    LookChanged();
}

float Text::IconRoom() const {
    if (!drawing) return 0;
    return IconSide(inOneLine) + (text.empty() ? 0 : IconGap(inOneLine));
}

float Text::BoxWidth() const {
    // A panel of a fixed width may be filled by a text in its middle: the padding is for those that fit their text.
    const bool isCentered = inOneLine.align == TextAlign::Center;
    return GetRect().Size().x - (isCentered ? 2 * NarrowestMargin : space.left + space.right);
}

const TextLayout& Text::Layout() {
    const float width = BoxWidth() - IconRoom();
    const auto fits = [&](float into) { return into <= 0 || naturalWidth <= into + Tolerance; };
    if (isSet && (width == layoutWidth || (fits(layoutWidth) && fits(width)))) return layout;
    layout = TextLayout(text, inOneLine);
    naturalWidth = layout.Size().x;
    layoutWidth = width;
    isSet = true;
    if (fits(width)) return layout;
    TextStyle narrow = inOneLine;
    narrow.wrapWidth = width;
    narrow.maxLines = wraps ? maxLines : 1;
    return layout = TextLayout(text, narrow);
}

bool Text::Fits() {
    const TextLayout& letters = Layout();
    const float halfLine = letters.Size().y / static_cast<float>(2 * letters.LineCount());
    return !letters.IsShortened() && letters.Size().y - halfLine <= GetRect().Size().y;
}

void Text::Measure(Axis axis, Extent& extent) {
    const float height = Layout().Size().y;
    if (axis == Axis::Horizontal) {
        extent.preferred = Max(extent.preferred, naturalWidth + IconRoom() + space.left + space.right);
    } else {
        extent.preferred = Max(extent.preferred, height + space.top + space.bottom);
        extent.smallest = Max(extent.smallest, extent.preferred);
    }
}

void Text::Paint(Painter& painter, Vec2 size, const Ground& ground) {
    const TextLayout& letters = Layout();
    Rect box{space.left + (size.x - space.left - space.right - BoxWidth()) / 2, space.top, BoxWidth(),
             size.y - space.top - space.bottom};
    if (drawing) {
        const float side = IconSide(inOneLine), width = letters.Size().x;
        const float left =
            box.width - IconRoom() - width;  // less than 0 where a lone icon is wider than the padding leaves
        const float share = inOneLine.align == TextAlign::Start ? 0 : inOneLine.align == TextAlign::Center ? 0.5f : 1;
        box.x += left * share;
        painter.Draw(*drawing, {box.x, box.y + (box.height - side) / 2, side, side}, ColorOf(*drawing, ground));
        box = {box.x + IconRoom(), box.y, width, box.height};
    }
    painter.Write(letters, box, ColorNow(ground));
}

}  // namespace engine
