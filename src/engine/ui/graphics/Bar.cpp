#include "engine/ui/graphics/Bar.h"

#include "engine/math/Scalar.h"
#include "engine/objects/Search.h"
#include "engine/paint/Painter.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/graphics/Level.h"

namespace engine {

DEFINE_COMPONENT(Bar)

namespace {

// Canvas units:
constexpr float SliderHeight = 12, ThumbWidth = 20, ThumbHeight = 36, NotchWidth = 2;
constexpr Color track(0, 0, 0, 0.45f);

}  // namespace

void Bar::OnEnabled() {
    Graphic::OnEnabled();
    level = FindComponent<Level>(Owner());
    if (!hasThumb) SetTakesPointer(false);  // it is only looked at
}

void Bar::SetShare(float value) {
    if (share == value) return;
    share = value;
    LookChanged();
}

void Bar::SetGain(float value) {
    if (gain == value) return;
    gain = value;
    LookChanged();
}

void Bar::SetNotches(int value) {
    if (notches == value) return;
    notches = value;
    LookChanged();
}

Color Bar::ColorOn(const Ground& ground) const {
    return hasThumb ? GetWidgets().GetStyles().Accent() : Graphic::ColorOn(ground);
}

void Bar::Paint(Painter& painter, Vec2 size, const Ground& ground) {
    const Styles& styles = GetWidgets().GetStyles();
    const float height = hasThumb ? SliderHeight : size.y, top = (size.y - height) / 2;
    const float now = Clamp01(level ? level->Share() : share);
    const auto part = [&](float from, float to) { return Rect{size.x * from, top, size.x * (to - from), height}; };
    painter.Rectangle(part(0, 1), track);
    if (gain > 0) painter.Rectangle(part(now, Min(1, now + gain)), styles.Accent());
    painter.Rectangle(part(0, now), ColorNow(ground));
    if (gain < 0) painter.Rectangle(part(Max(0, now + gain), now), styles.Loss());
    for (int i = 1; i < notches; ++i) {
        const float at = size.x * static_cast<float>(i) / static_cast<float>(notches);
        painter.Rectangle({at - NotchWidth / 2, top, NotchWidth, height}, styles.Ink());
    }
    if (!hasThumb) return;
    painter.Shape(Plate({now * (size.x - ThumbWidth), (size.y - ThumbHeight) / 2, ThumbWidth, ThumbHeight}),
                  styles.Paper());
}

}  // namespace engine
