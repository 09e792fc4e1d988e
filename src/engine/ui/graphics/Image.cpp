#include "engine/ui/graphics/Image.h"

#include "engine/math/Scalar.h"
#include "engine/render/textures/Texture.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/graphics/Looks.h"
#include "engine/ui/graphics/Panel.h"

namespace engine {

DEFINE_COMPONENT(Image)

void Image::FindNames() {
    Graphic::FindNames();
    LookChanged();
    found = nullptr;
    if (!drawing.empty()) found = &GetWidgets().GetStyles().GetDrawing(drawing);
}

void Image::SetDrawing(std::string name) {
    if (drawing == name) return;
    drawing = std::move(name);
    if (IsRunning()) FindNames();
}

void Image::SetTexture(std::shared_ptr<const Texture> value) {
    texture = std::move(value);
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
        const Fill fill = Fill::Texture(texture->Name(), {0, 1, 1, -1}, ColorNow(ground));
        const Panel* const panel = GetRect().Parts().panel;
        panel ? painter.Shape(panel->Shape(size).Grown(-panel->Look().borderWidth), fill)
              : painter.Rectangle(box, fill);
    } else if (found) {
        painter.Draw(*found, box, ColorOf(*found, ground), {Clamp01(fillAmount), fillFrom});
    } else if (drawing.empty()) {
        painter.Rectangle(box, ColorNow(ground));
    }
}

}  // namespace engine
