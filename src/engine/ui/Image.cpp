/*
 * Draws a texture, a named picture or a plain rectangle, in this order of preference. FindNames
 * turns the name into a picture of the styles, which Paint then uses; until the image runs,
 * SetPicture just stores the name.
 */
#include "engine/ui/Image.h"

#include "engine/math/Scalar.h"
#include "engine/paint/Painter.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Widgets.h"

namespace engine {

void Image::FindNames() {
    Graphic::FindNames();
    LookChanged();
    // Cleared first, so that an empty name leaves no earlier picture behind.
    found = nullptr;
    if (!picture.empty()) found = &GetWidgets().GetStyles().GetPicture(picture);
}

void Image::SetPicture(std::string name) {
    if (picture == name) return;
    picture = std::move(name);
    if (IsRunning()) FindNames();
}

void Image::SetTexture(unsigned value) {
    texture = value;  // what it shows may be new even if the name is not
    LookChanged();
}

void Image::SetFillAmount(float value) {
    if (fillAmount == value) return;
    fillAmount = value;
    LookChanged();
}

void Image::Paint(Painter& painter, Vec2 size, const Ground& ground) {
    const Rect box{0, 0, size.x, size.y};
    if (texture) {
        // The texture is read from 1 down to 0 vertically, which turns it over.
        painter.Rectangle(box, Fill::Texture(texture, {0, 1, 1, -1}, ColorNow(ground)));
    } else if (found) {
        // Indexed by fillFrom, so the order must match that of FillFrom.
        static constexpr Shown::From from[] = {Shown::From::Left, Shown::From::Right, Shown::From::Bottom,
                                               Shown::From::Top, Shown::From::Clockwise};
        painter.Draw(*found, box, ColorOf(*found, ground), {Clamp01(fillAmount), from[static_cast<int>(fillFrom)]});
    } else if (picture.empty()) {
        // A picture that is named but not found yet draws nothing rather than a plain box.
        painter.Rectangle(box, ColorNow(ground));
    }
}

}  // namespace engine
