/*
 * Fits a tree of widgets to the screen, either in pixels around the world's origin or on a plane
 * before a camera. Only the topmost canvas is fitted, so conversions between screen and world go
 * through the pose of Root. An enabled canvas stands in the list of Widgets, which also gives the
 * screen's size and scale.
 */
#include "engine/ui/Canvas.h"

#include "engine/objects/Search.h"
#include "engine/render/camera/Camera.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Widgets.h"

namespace engine {

DEFINE_COMPONENT(Canvas)

const Canvas& Canvas::Root() const {
    const Canvas* root = this;
    for (const Object* each = Owner().Parent(); each; each = each->Parent()) {
        // Goes on to the very top, since canvases can be nested more than once.
        if (const Canvas* above = FindComponent<Canvas>(*each)) root = above;
    }
    return *root;
}

bool Canvas::IsShown() const {
    for (const Object* each = &Owner(); each; each = each->Parent()) {
        const Canvas* const canvas = FindComponent<Canvas>(*each);
        if (canvas && !canvas->IsRunning()) return false;
    }
    return true;
}

void Canvas::SetSortingOrder(int value) {
    sortingOrder = value;
    // One that isn't running isn't in the list; OnEnabled will add it with the new order.
    if (!IsRunning()) return;
    GetWidgets().Remove(*this);
    GetWidgets().Add(*this);
}

float Canvas::ScaleFactor() const { return GetWidgets().ScaleFactor(); }

Vec2 Canvas::PixelSize() const { return GetWidgets().ScreenSize(); }

Vec3 Canvas::ScreenToWorld(Vec2 pixels) const {
    // On a screen of 1920 by 1080 with a factor of 1.5, the pixel (1260, 540) is 300 px right of
    // the middle, so 200 units.
    const Vec2 fromCenter = (pixels - PixelSize() / 2) / ScaleFactor();
    return Root().Pose().ToWorld().Point({fromCenter.x, fromCenter.y, 0});
}

Vec2 Canvas::WorldToScreen(Vec3 point) const {
    // The depth is dropped, so a point off the plane is moved onto it straight along the canvas's
    // z, not towards the camera.
    const Vec3 fromCenter = Root().Pose().PointToLocal(point);
    return Vec2(fromCenter.x, fromCenter.y) * ScaleFactor() + PixelSize() / 2;
}

Camera* Canvas::GetCamera() const {
    const Object* const object = Root().camera.Get();
    return object ? FindComponent<Camera>(*object) : nullptr;
}

void Canvas::SetCamera(Camera& value) {
    camera = &value.Owner();
    Fit();
}

void Canvas::Fit() {
    if (!IsRoot()) return;
    const Vec2 screen = GetWidgets().ScreenSize(), size = screen / ScaleFactor();
    GetRect().SetPivot({0.5f, 0.5f});
    GetRect().SetSizeDelta(size);
    // Without a camera the middle lies at half the screen, which puts the lower left corner at the
    // origin.
    Vec3 position(screen.x / 2, screen.y / 2, 0);
    Quat rotation;
    float scale = ScaleFactor();
    if (const Camera* const before = GetCamera()) {
        View view = before->GetView();
        view.width = screen.x;
        view.height = screen.y;
        position = view.ViewportToWorld({0.5f, 0.5f, distance});
        rotation = view.rotation;
        // The height seen at that distance, shared among the canvas units: 10 m for 720 units
        // makes about 0.014 m each.
        scale = 2 * view.HalfExtent(distance).y / size.y;
    }
    const Transform& pose = Pose();
    const Quat turn = pose.LocalRotation();
    const bool isTurned = turn.x != rotation.x || turn.y != rotation.y || turn.z != rotation.z || turn.w != rotation.w;
    // Fit may be called when nothing has changed; the pose is then left alone.
    if (isTurned || pose.LocalPosition() != position || pose.LocalScale().x != scale) {
        Pose().SetLocal(position, rotation, {scale, scale, scale});
    }
}

void Canvas::OnEnabled() {
    WidgetPart::OnEnabled();
    GetWidgets().Add(*this);
    // Size and place may be out of date, as the screen can have changed while it was off.
    Fit();
}

void Canvas::OnDisabled() {
    WidgetPart::OnDisabled();
    GetWidgets().Remove(*this);
}

}  // namespace engine
