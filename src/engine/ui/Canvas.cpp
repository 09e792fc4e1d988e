#include "engine/ui/Canvas.h"

#include "engine/objects/Search.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Widgets.h"

namespace engine {

const Canvas& Canvas::Root() const {
    const Canvas* root = this;
    for (const Object* each = Owner().Parent(); each; each = each->Parent()) {
        if (const Canvas* above = FindComponent<Canvas>(*each)) root = above;
    }
    return *root;
}

void Canvas::SetSortingOrder(int value) {
    sortingOrder = value;
    if (!IsRunning()) return;
    GetWidgets().Remove(*this);
    GetWidgets().Add(*this);
}

float Canvas::ScaleFactor() const { return GetWidgets().ScaleFactor(); }

Vec2 Canvas::PixelSize() const { return GetWidgets().ScreenSize(); }

Vec3 Canvas::ScreenToWorld(Vec2 pixels) const {
    const Vec2 fromCenter = (pixels - PixelSize() / 2) / ScaleFactor();
    return Root().Pose().ToWorld().Point({fromCenter.x, fromCenter.y, 0});
}

Vec2 Canvas::WorldToScreen(Vec3 point) const {
    const Vec3 fromCenter = Root().Pose().PointToLocal(point);
    return Vec2(fromCenter.x, fromCenter.y) * ScaleFactor() + PixelSize() / 2;
}

void Canvas::FitToScreen() {
    if (!IsRoot()) return;
    const Vec2 screen = GetWidgets().ScreenSize();
    const float scale = ScaleFactor();
    RectTransform& rect = GetRect();
    rect.SetPivot({0.5f, 0.5f});
    rect.SetSizeDelta(screen / scale);
    Pose().SetLocal({screen.x / 2, screen.y / 2, 0}, {}, {scale, scale, scale});
}

void Canvas::OnEnabled() {
    WidgetPart::OnEnabled();
    GetWidgets().Add(*this);
    FitToScreen();
}

void Canvas::OnDisabled() {
    WidgetPart::OnDisabled();
    GetWidgets().Remove(*this);
}

}  // namespace engine
