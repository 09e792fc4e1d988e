#include "engine/ui/graphics/Graphic.h"

#include <algorithm>

#include "engine/paint/Drawing.h"
#include "engine/paint/Painter.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Widgets.h"

namespace engine {

void Graphic::FindNames() {
    if (!color.empty() && color != "second" && !own) own = GetWidgets().GetStyles().GetColor(color);
}

Color Graphic::ColorNow(const Ground& ground) const {
    if (own) return *own;
    const Color color = ColorOn(ground);
    return color.WithAlpha(color.a * alpha);
}

Color Graphic::ColorOf(const Drawing& drawing, const Ground& ground) const {
    if (own || color == "second") return ColorNow(ground);
    const auto isColored = [](const Drawing::Polygon& polygon) { return polygon.color != Color(); };
    if (std::any_of(drawing.polygons.begin(), drawing.polygons.end(), isColored)) return Color().WithAlpha(alpha);
    const Color* const hue = ground.hasHues ? GetWidgets().GetStyles().HueOf(drawing) : nullptr;
    return hue ? hue->WithAlpha(hue->a * alpha) : ColorNow(ground);
}

Color Graphic::GetColor() const { return ColorNow(GetRect().GroundAt()); }

void Graphic::SetColor(const Color& value) {
    if (own && *own == value) return;
    own = value;
    LookChanged();
}

void Graphic::ResetColor() {
    if (!own) return;
    own.reset();
    LookChanged();
}

void Graphic::SetAlpha(float value) {
    float& current = own ? own->a : alpha;
    if (current == value) return;
    current = value;
    LookChanged();
}

void Graphic::LookChanged() {
    paintedFor = 0;
    if (IsRunning()) GetWidgets().Changed();
}

const DrawList& Graphic::Painted(const Ground& ground, const Painting& painting) {
    const bool isPlacedAlike = paintedRest.x == painting.rest.x && paintedRest.y == painting.rest.y;
    if (paintedFor == painting.edition && isPlacedAlike && paintedOn == ground) return painted;
    paintedRest = painting.rest;
    paintedFor = painting.edition;
    paintedOn = ground;
    painted.Clear();
    Painter painter(painted, painting.stamps, painting.scale, painting.rest);
    const Vec2 size = GetRect().Size();
    if (size.x > 0 && size.y > 0) Paint(painter, size, ground);
    return painted;
}

}  // namespace engine
